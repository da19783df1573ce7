#pragma once

#include "protocol/Reply.h"

// The fields of the replies about missions, letters and patrols.

/// get_mission_info
namespace AllMissions {
enum : std::size_t { LoginBonus = Protocol::kFirstPayloadField, Daily, Stars, PremiumStars, Achievements };
}

/// get_beginnermission_info
namespace BeginnerMissions {
enum : std::size_t { Missions = Protocol::kFirstPayloadField, Stars };
}

/// set_mission_info: the reward, and every list after it.
namespace ClaimedMission {
enum : std::size_t {
    Currencies = Protocol::kFirstPayloadField,
    CurrencyTotals,
    Rewards,
    RewardTotals,
    LoginBonus,
    Daily,
    Stars,
    PremiumStars,
    Achievements,
    Beginner,
    BeginnerStars,
    Main,
    Monsters,
    Life
};
}

/// set_notification
namespace LetterGifts {
enum : std::size_t {
    Currencies = Protocol::kFirstPayloadField,
    CurrencyTotals,
    Items,
    ItemTotals,
    Life,
    Monsters,
    PremiumPass
};
}

/// get_offline_Incremental_list
namespace PatrolState {
enum : std::size_t { Spoils = Protocol::kFirstPayloadField, CoinsPerHour, ExperiencePerHour, Start, Now };
}

/// get_offline_Incremental_list_static
namespace QuickPatrol {
enum : std::size_t { Spoils = Protocol::kFirstPayloadField, Left };
}

/// get_offline_Incremental_item, and the same of a quick patrol, which has the last two fields.
namespace PatrolSpoils {
enum : std::size_t {
    Items = Protocol::kFirstPayloadField,
    Heroes,
    Currencies,
    Experience,
    CurrencyTotals,
    ItemTotals = 9,
    ExperienceTotal = 11,
    HeroTotals,
    QuickPatrolsLeft,
    Life
};
}
