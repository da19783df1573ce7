#include "flow/GuidedBeginning.h"

#include "core/DataStorageHandler.h"
#include "flow/ClosedPlaces.h"

bool GuidedBeginning::IsOver() {
    return DataStorageHandler::GetHasTutorialOver() || ClosedPlaces::Contain("Tutorial");
}
