#pragma once

/// The numbers of the items that game and server know by name.
namespace ItemNumbers {

/// Lives for the ruler, and a way back from its fall.
inline constexpr int kRulersDraught = 1;
inline constexpr int kFirstTrap = 4;
inline constexpr int kLastTrap = 12;
inline constexpr int kHuntingTicket = 24;
inline constexpr int kRaidTicket = 25;
inline constexpr int kCoinDrawTicket = 26;
inline constexpr int kDrawTicket = 27;
inline constexpr int kMonsterPotion = 33;
inline constexpr int kTalentStar = 34;

// What travels as an item and isn't kept as one. Lives won in a battle wait as an item until the game fetches them.
inline constexpr int kLives = 97;
inline constexpr int kCoins = 98;
inline constexpr int kDiamonds = 99;

// Room for more monsters: each pen can be built once, the extra one again and again.
inline constexpr int kFirstPen = 100;
inline constexpr int kLastPen = 104;
inline constexpr int kExtraPen = 111;

inline constexpr int kSecondFloor = 200;
inline constexpr int kThirdFloor = 201;
inline constexpr int kFirstHammer = 300;
inline constexpr int kLastHammer = 314;
/// The ruler's own clothes.
inline constexpr int kFirstCostume = 400;
inline constexpr int kLastCostume = 410;

// With the number of a treasure, a type of room or a kind of monster added, the item that stands for it.
inline constexpr int kTreasures = 500;
inline constexpr int kTreasureKinds = 32;
inline constexpr int kRoomTypes = 600;
inline constexpr int kShards = 5000;
inline constexpr int kLastShard = 5999;

/// Monsters are numbered from 1. From here on they are guests, whom nobody draws.
inline constexpr int kFirstGuest = 998;

/// So many shards in one gift are the monster itself.
inline constexpr int kShardsForMonster = 100;

/// The monster kind that a shard belongs to; 0 for any other item.
int MonsterOfShard(int item);

/// Missions and letters hand over the shards for a whole monster as that monster: its kind, or 0.
inline int WholeMonster(int item, int quantity) {
    return quantity == kShardsForMonster ? MonsterOfShard(item) : 0;
}

// The server remembers the player's steps as items, which nobody is to see: those that the game tells …
inline constexpr int kMonstersStep = 800000;  // the first ones have come
inline constexpr int kBattleStep = 800001;
inline constexpr int kLevellingStep = 800002;
inline constexpr int kOpeningStep = 800003;
inline constexpr int kSummoningStep = 800004;  // has read the summoner's notes
inline constexpr int kCommandStep = 800005;    // monsters can be led during a battle
inline constexpr int kFirstStep = kMonstersStep;
inline constexpr int kLastStep = kCommandStep;
// … and the features that it has opened itself.
inline constexpr int kFirstFeature = 900001;
inline constexpr int kLastFeature = 900013;

constexpr bool IsMarker(int item) {
    return (item >= 800000 && item <= 800004) || (item >= 900000 && item <= 900013);
}

}  // namespace ItemNumbers
