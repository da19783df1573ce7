#pragma once

#include <optional>

/// What the ruler recommends after a defeat.
struct LoseAdvice {
    /// 1 to 3: the one with that number; 4: one of the first two; 5: one of all three.
    int remark = 0;
    // Where the buttons stand; none hides one.
    std::optional<float> levelUpX;
    std::optional<float> gachaX;
    std::optional<float> robberyX;

    /// None leaves the advice as it is.
    static std::optional<LoseAdvice> After(int mainBattleDefeats, bool isRobberyOpen, bool isRobberyNews);
};
