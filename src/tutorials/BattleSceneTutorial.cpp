/*
 * Plays a lesson when a place of the hub is opened. OnStart subscribes Introduce to the hub
 * manager's event, so BattleSceneManager must exist by then. The buttons replay a lesson and touch
 * no flag.
 */
#include "tutorials/BattleSceneTutorial.h"

#include "core/state/Values.h"
#include "modes/hub/BattleSceneManager.h"
#include "tutorials/Guide.h"

SCENE_COMPONENT(BattleSceneTutorial, Btn_ShowRobberyIntro, Btn_ShowHeadHuntingIntro)

using namespace DataStorageHandler;

namespace {

constexpr int kHuntingLevel = 10;

Routine RobberyIntro() {
    return Guide::Say("Tutorial/Robbery", "icon/robbery");
}

Routine HeadHuntingIntro() {
    return Guide::Say("Tutorial/HeadHunting", "icon/head-hunting");
}

}  // namespace

void BattleSceneTutorial::OnStart() {
    BattleSceneManager::Instance()->Opened.Subscribe(*this, [this](HubPlace place) { Introduce(place); });
}

void BattleSceneTutorial::Introduce(HubPlace place) {
    if (place == HubPlace::Robbery && !GetHasRobberyIntroOver()) {
        // Set before the words run, so a lesson that is cut short doesn't come back by itself.
        SetHasRobberyIntroOver();
        Run(RobberyIntro());
    } else if (place == HubPlace::PvP && !GetHasPvPIntroOver()) {
        SetHasPvPIntroOver();
        Run(Guide::Say("Tutorial/PvP", "icon/online"));
    } else if (place == HubPlace::HeadHunting) {
        Run(BeginHeadHunting());
    }
}

Routine BattleSceneTutorial::BeginHeadHunting() {
    if (!GetHasHeadHuntingIntroOver()) {
        SetHasHeadHuntingIntroOver();
        co_await HeadHuntingIntro();
    }
    // Checked apart from the intro: at level 9 the player gets only the words, and the hand
    // follows at an opening from level 10 on.
    if (GetHasCanPlayHeadHunting() || GetDruvanLevel() < kHuntingLevel) co_return;
    SetHasCanPlayHeadHunting();
    co_await Guide::Show("Hunt1");
}

void BattleSceneTutorial::Btn_ShowRobberyIntro() {
    Run(RobberyIntro());
}

void BattleSceneTutorial::Btn_ShowHeadHuntingIntro() {
    Run(HeadHuntingIntro());
}
