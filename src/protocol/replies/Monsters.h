#pragma once

#include "protocol/Reply.h"

// The fields of the replies about monsters that grow, come and go.

/// set_monster_level
namespace LevelledMonster {
enum : std::size_t { Monster = Protocol::kFirstPayloadField, Items, Price, CurrencyTotals, ItemTotals };
}

/// set_skill_levelup, set_monster_hpfull, set_monster_item_composition: who has changed or come, and the items that it
/// took.
namespace MonstersForItems {
enum : std::size_t { Monsters = Protocol::kFirstPayloadField, Items, ItemTotals };
}

/// use_hammer_item
namespace HammeredMonster {
enum : std::size_t { Items = Protocol::kFirstPayloadField, ItemTotals, Monster };
}

/// discard_monster: what comes back.
namespace DiscardedMonsters {
enum : std::size_t { Items = Protocol::kFirstPayloadField, ItemTotals, Currencies, CurrencyTotals };
}

/// set_monster_merge
namespace MergedMonster {
enum : std::size_t { Monster = Protocol::kFirstPayloadField, Price, CurrencyTotals };
}

/// exchange_piece, exchange_hammer, exchange_monster; only the last one brings monsters.
namespace Exchanged {
enum : std::size_t { Items = Protocol::kFirstPayloadField, ItemTotals, Monsters };
}

/// exchange_hero
namespace ExchangedHeroes {
enum : std::size_t { Heroes = Protocol::kFirstPayloadField, HeroTotals = 5 };
}
