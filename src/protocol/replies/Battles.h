#pragma once

#include "protocol/Reply.h"

// The fields of the replies about battles.

/// get_stage_info: the stages, and for each what the first victory brings.
namespace StageList {
enum : std::size_t { Stages = Protocol::kFirstPayloadField, Victories };
}

/// get_specific_hero_info, get_specific_monster_info, get_ordeal_hero_info
namespace Characters {
enum : std::size_t { Kinds = Protocol::kFirstPayloadField, Owned };
}

/// get_headhunt_stage_result, get_pvp_result, and the first six of get_stage_result: what was gained, and the totals
/// after it.
namespace BattleSpoils {
enum : std::size_t {
    Items = Protocol::kFirstPayloadField,
    Currencies,
    Experience,
    CurrencyTotals,
    ExperienceTotal,
    ItemTotals,
    Monsters,
    Heroes
};
}

/// What get_stage_result tells after them.
namespace StageSpoils {
enum : std::size_t { Traps = 9, Monsters };
}

/// get_online_Incremental_item
namespace IdleSpoils {
enum : std::size_t {
    Items = Protocol::kFirstPayloadField,
    Currencies,
    Experience,
    CurrencyTotals,
    ItemTotals,
    ExperienceTotal,
    Ruler
};
}

/// get_pvp_room_info
namespace RaidedDungeon {
enum : std::size_t { Rooms = Protocol::kFirstPayloadField, Places, Treasures = 6, Ruler, Monsters };
}

/// get_pvp_user_list
namespace OpponentList {
enum : std::size_t { Rulers = Protocol::kFirstPayloadField, ListsToday };
}

/// use_pvp_ticket
namespace RaidPrice {
enum : std::size_t { Items = Protocol::kFirstPayloadField, ItemTotals };
}

/// get_pvp_history: who came, and whether the prize for it is taken.
namespace RaidHistory {
enum : std::size_t { Raids = Protocol::kFirstPayloadField, IsPrizeTaken };
}

/// get_pvp_history_reward
namespace RaidPrize {
enum : std::size_t { Heroes = Protocol::kFirstPayloadField, HeroTotals };
}

/// get_ordeal_stage_info
namespace TrialState {
enum : std::size_t { Stages = Protocol::kFirstPayloadField, Victories, Chests, Today, OpenedChests };
}

/// set_ordeal_reward
namespace TrialReward {
enum : std::size_t {
    Currencies = Protocol::kFirstPayloadField,
    CurrencyTotals,
    Items,
    ItemTotals,
    Chests,
    Today,
    OpenedChests
};
}

/// get_ordeal_ranking: first a list for each difficulty.
namespace TrialRanking {
enum : std::size_t { Difficulties = Protocol::kFirstPayloadField, Day = Difficulties + 3, Own, Rewards };
}
