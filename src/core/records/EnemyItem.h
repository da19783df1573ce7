#pragma once

#include <vector>

/// One hero: owned by the player, or standing in a stage.
struct EnemyItem {
    int BagIndex = 0;
    int ObtainType = 0;
    /// The kind.
    int EnemyNo = 0;
    /// The monster that has brainwashed the hero; 0 for none.
    int BrainWashNo = 0;
    std::vector<int> SkillSerialNumbers;
    std::vector<int> SkillLevels;
    int Level = 0;

    EnemyItem() = default;
    EnemyItem(int enemyNo, int level, std::vector<int> skillSerialNumbers, std::vector<int> skillLevels);
    /// A hero of the player's with the skills of its kind.
    EnemyItem(int enemyNo, int level);
    EnemyItem(int bagIndex, int obtainType, int enemyNo, int brainWashNo, int level);

    /// The first free place in the bag behind the given one; 9999 when all are taken.
    static int GetNewBagIndex(int after = 0);

    friend bool operator==(const EnemyItem&, const EnemyItem&) = default;
};
