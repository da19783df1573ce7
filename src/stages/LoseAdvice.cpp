/*
 * Chooses a remark and the places of the buttons from the defeats so far and the state of the
 * robbery; an open robbery decides first, whatever the number of defeats.
 */
#include "stages/LoseAdvice.h"

std::optional<LoseAdvice> LoseAdvice::After(int mainBattleDefeats, bool isRobberyOpen, bool isRobberyNews) {
    if (isRobberyOpen && isRobberyNews) return LoseAdvice{.remark = 3, .robberyX = 0.0f};
    if (isRobberyOpen) return LoseAdvice{.remark = 5, .levelUpX = -236.0f, .gachaX = 236.0f, .robberyX = 0.0f};
    if (mainBattleDefeats < 1) return {};
    if (mainBattleDefeats == 1) return LoseAdvice{.remark = 1, .gachaX = 0.0f};
    if (mainBattleDefeats == 2) return LoseAdvice{.remark = 2, .levelUpX = 0.0f};
    return LoseAdvice{.remark = 4, .levelUpX = -129.0f, .gachaX = 129.0f};
}
