#pragma once

#include "protocol/ItemNumbers.h"

/// What the market of exchanges takes for one of its goods.
namespace Exchanges {

inline constexpr int kShardPrice = 30;
inline constexpr int kHammerPrice = 100;
inline constexpr int kHeroPrice = 10;
/// Shards of the monster that is called.
inline constexpr int kMonsterPrice = 200;

// Monsters whose shards nobody sells, or who can't be called.
inline constexpr int kNecromancer = ItemNumbers::kFirstGuest;
inline constexpr int kSpiderLich = kNecromancer + 1;
/// The hero that is never taken and never given.
inline constexpr int kDivineAvatar = 45;

// The hammers of the second and third grade.
inline constexpr int kFirstGoodHammer = 305;
inline constexpr int kFirstBestHammer = 313;

}  // namespace Exchanges
