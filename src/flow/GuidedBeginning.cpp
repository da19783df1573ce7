#include "flow/GuidedBeginning.h"

#include "core/DataStorageHandler.h"

bool GuidedBeginning::IsOver() {
    return DataStorageHandler::GetHasTutorialOver();
}

bool GuidedBeginning::KnowsBattles() {
    return IsOver() || DataStorageHandler::GetHasBossBattleTutorialOver();
}
