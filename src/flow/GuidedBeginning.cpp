/*
 * Answers from two stored tutorial flags how far the player has come.
 */
#include "flow/GuidedBeginning.h"

#include "core/state/Values.h"

bool GuidedBeginning::IsOver() {
    return DataStorageHandler::GetHasTutorialOver();
}

bool GuidedBeginning::KnowsBattles() {
    return IsOver() || DataStorageHandler::GetHasBossBattleTutorialOver();
}
