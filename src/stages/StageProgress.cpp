/*
 * Stores a victory in the player's data. A robbery records just its difficulty; other stages raise
 * the levels reached, ease the difficulty and mark a challenge as cleared.
 */
#include "stages/StageProgress.h"

#include <algorithm>

#include "core/state/Battles.h"
#include "core/state/Life.h"
#include "core/state/Values.h"
#include "stages/StageInfoHandler.h"
#include "stages/StageLabel.h"

using namespace DataStorageHandler;

namespace {

constexpr int kIdleLevelsBehind = 4;
constexpr int kEasierAfterVictory = 5;

void MarkChallenge(StageType type, int stageNo) {
    StageInfoHandler* stages = StageInfoHandler::Instance();
    if (auto* info = stages ? stages->FindClearInfo(type, stageNo) : nullptr) info->ClearCheck = ClearCheck::Cleared;
}

}  // namespace

void StoreVictory(StageType type, int stageNo) {
    // Lives until the function returns, so it spans the writes of either path.
    const Store::Transaction together(Store::Player());
    if (IsRobbery(type)) return SetHasClearRobberyDifficult(type, stageNo);
    // An early challenge doesn't throw a later dungeon back.
    SetIdleLevel(std::max(GetIdleLevel(), stageNo - kIdleLevelsBehind));
    // Winning stage 12 opens 13 and brings the idle level to at least 8. Neither goes down when an
    // earlier stage is won again.
    if (GetBossBattleStageNo() < stageNo + 1) SetBossBattleStageNo(stageNo + 1);
    // A level of 8 becomes 3, one of 3 becomes 0.
    SetDifficultyAdjustmentLevel(std::max(GetDifficultyAdjustmentLevel() - kEasierAfterVictory, 0));
    MarkChallenge(type, stageNo);
}
