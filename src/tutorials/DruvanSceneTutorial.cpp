#include "tutorials/DruvanSceneTutorial.h"

#include "core/DataStorageHandler.h"
#include "ruler/treasures/TreasureAccessHandler.h"
#include "tutorials/Guide.h"

SCENE_COMPONENT(DruvanSceneTutorial)

using namespace DataStorageHandler;

namespace {

constexpr int kFirstTreasure = 1;

}  // namespace

void DruvanSceneTutorial::OnStart() {
    RulerSteps::Taken().Subscribe(*this, &DruvanSceneTutorial::Follow);
    if (!GetHasTreasureTutorialOver() && OwnedTreasure::Of(kFirstTreasure).level < 0) Run(TreasureIntro());
}

void DruvanSceneTutorial::Follow(RulerStep step) {
    if (step == RulerStep::TreasureEquipped) SetHasTreasureTutorialOver();
    if (step != RulerStep::TalentsOpened || GetHasTalentIntroOver()) return;
    SetHasTalentIntroOver();
    Run(Guide::Say("Tutorial/Talents", "icon/talents"));
}

Routine DruvanSceneTutorial::TreasureIntro() {
    co_await Guide::Say("Tutorial/Treasures", "icon/treasure");
    co_await Guide::Show("TreasureCell");
    co_await Guide::Show("Merge");
    co_await Guide::Show("Place");
}
