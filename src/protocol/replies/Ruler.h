/*
 * Numbers the fields of replies by position, as ServerReply's operator[] takes them, counting up
 * from kFirstPayloadField, which is 3. The order of the names is therefore the order in the reply:
 * a name put in between shifts those after it. The namespaces keep equal names apart.
 */
#pragma once

#include "protocol/Reply.h"

// The fields of the replies about the ruler and its account.

/// select_version_info
namespace NewestVersion {
enum : std::size_t { Number = Protocol::kFirstPayloadField, Page, Server };
}

/// login
namespace LoginState {
enum : std::size_t {
    Account = Protocol::kFirstPayloadField,
    PremiumPass,
    MainBattle,
    Challenges,
    Robberies,
    HeadHunts
};
}

/// get_user_info
namespace UserInfo {
enum : std::size_t { Name = Protocol::kFirstPayloadField, Level, Experience };
}

/// get_header_info, get_kinglevelup_info
namespace RulerHeader {
enum : std::size_t { Life = Protocol::kFirstPayloadField, CurrencyTotals, Ruler, Rewards, RewardTotals, Costume };
}

/// set_king_status
namespace Equipment {
// Costume is field 4 here but field 8 in RulerHeader, so one can't be used for the other.
enum : std::size_t { Treasures = Protocol::kFirstPayloadField, Costume };
}

/// life_info
namespace LifeChange {
enum : std::size_t { Life = Protocol::kFirstPayloadField, CurrencyTotals, Price, Items, ItemTotals, OffersLeft };
}

/// set_talent_info
namespace RisenTalent {
enum : std::size_t { Talent = Protocol::kFirstPayloadField, Levels, Items, ItemTotals };
}

/// get_bossbattle_room_info
namespace OwnRooms {
enum : std::size_t { Rooms = Protocol::kFirstPayloadField, Places, Treasures };
}
