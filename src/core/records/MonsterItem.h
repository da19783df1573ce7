#pragma once

#include <vector>

#include "platform/text/Dates.h"

/// One monster that the player owns.
struct MonsterItem {
    /// Its place in the bag; listed monsters begin at 1.
    int BagIndex = 0;
    int ObtainNo = 0;
    /// The kind; 0 stands for no monster.
    int MonsterNo = 0;
    int Level = 0;
    int LevelMaxLimit = 0;
    int RemainingSkillPoints = 0;
    /// The three skills, an entry each.
    std::vector<int> UpgradedSkillPoints;
    std::vector<int> SkillSerialNumbers;
    std::vector<int> SkillLevels;
    int PersonalNo = 0;
    /// The share of its health that is left; 1 is full.
    float HealthPointRate = 0;
    /// Seconds of rest that are left.
    float TimeRemaining = 0;
    DateTime RevivalDateTime = Dates::kMinimum;

    /// Whether both tell of one monster, whatever has become of it. A place in the bag can pass to another one.
    bool IsSameAs(const MonsterItem& other) const { return BagIndex == other.BagIndex && MonsterNo == other.MonsterNo; }

    friend bool operator==(const MonsterItem&, const MonsterItem&) = default;
};
