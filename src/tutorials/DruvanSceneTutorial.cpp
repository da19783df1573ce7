/*
 * Teaches how to place the first treasure and, when the talents are first opened, what they are.
 * OnStart subscribes to the ruler's steps before it starts the treasure lesson, because Follow
 * sets the flag that ends it.
 */
#include "tutorials/DruvanSceneTutorial.h"

#include "core/state/Values.h"
#include "ruler/OwnedTreasure.h"
#include "tutorials/Guide.h"

SCENE_COMPONENT(DruvanSceneTutorial, Btn_ShowTreasureIntro, Btn_ShowTalentIntro)

using namespace DataStorageHandler;

namespace {

constexpr int kFirstTreasure = 1;

Routine TreasureIntro() {
    return Guide::Say("Tutorial/Treasures", "icon/treasure");
}

}  // namespace

void DruvanSceneTutorial::OnStart() {
    RulerSteps::Taken().Subscribe(*this, &DruvanSceneTutorial::Follow);
    if (!GetHasTreasureTutorialOver()) Run(FirstTreasure());
}

void DruvanSceneTutorial::Follow(RulerStep step) {
    // Ends the loop in FirstTreasure, which otherwise points at Place again and again.
    if (step == RulerStep::TreasureEquipped) SetHasTreasureTutorialOver();
    if (step != RulerStep::TalentsOpened || GetHasTalentIntroOver()) return;
    SetHasTalentIntroOver();
    Btn_ShowTalentIntro();
}

Routine DruvanSceneTutorial::FirstTreasure() {
    // Below level 0 the cell and Merge are shown first; from 0 on only Place is left.
    if (OwnedTreasure::Of(kFirstTreasure).level < 0) {
        co_await TreasureIntro();
        co_await Guide::Show("TreasureCell");
        co_await Guide::Show("Merge");
    }
    while (!GetHasTreasureTutorialOver()) co_await Guide::Show("Place");
}

void DruvanSceneTutorial::Btn_ShowTreasureIntro() {
    Run(TreasureIntro());
}

void DruvanSceneTutorial::Btn_ShowTalentIntro() {
    Run(Guide::Say("Tutorial/Talents", "icon/talents"));
}
