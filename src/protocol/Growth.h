#pragma once

#include <array>

#include "protocol/CharacterType.h"

/// What monsters grow with, beside the tables of levels: the game shows it, the server takes it and gives it back.
namespace Protocol {

inline constexpr int kExperienceStone = 13;

/// For the next level of a skill, by its level from 1.
inline constexpr std::array kShardsPerSkillLevel = {5, 5, 5, 10, 10, 10, 10, 15, 20};

inline constexpr int kHighestSkillLevel = static_cast<int>(kShardsPerSkillLevel.size()) + 1;
/// Which of a monster's three skills is its personality.
inline constexpr int kPersonality = 2;

/// The item with which a fighting style breaks through; 0 where there is none.
constexpr int TypeItem(CharacterType type) {
    constexpr std::array kItems = {14, 15, 16, 0, 17};
    return kItems[static_cast<std::size_t>(type)];
}

inline constexpr int kMergeCoins = 100;

/// Of the coins, stones and items that a monster has cost; its shards come back whole.
inline constexpr float kRefundedPart = 0.6f;
constexpr int Refunded(int invested) {
    return static_cast<int>(static_cast<float>(invested) * kRefundedPart);
}
inline constexpr int kShardsForLettingGo = 10;
/// Summons a monster of their kind.
inline constexpr int kShardsToSummon = 20;
inline constexpr int kHighestLevel = 100;
/// Levels between two break-throughs.
inline constexpr int kBand = 10;
/// In stars.
inline constexpr int kHighestRarity = 5;
/// What comes back beside the refund, by rarity from one star.
inline constexpr std::array kBonusStones = {5, 10, 25, 50, 100};
inline constexpr std::array kBonusTypeItems = {1, 1, 2, 4, 8};

/// A number of a monster as it is shown, and as it counts for its combat power. What is whole but for the last digits
/// of a sum counts as whole.
constexpr int ShownNumber(float number) {
    constexpr float kRounding = 0.002f;
    return static_cast<int>(number + kRounding);
}

}  // namespace Protocol
