#include "tutorials/BattleSceneTutorial.h"

#include "core/DataStorageHandler.h"
#include "flow/hub/BattleSceneManager.h"
#include "tutorials/Guide.h"

SCENE_COMPONENT(BattleSceneTutorial)

using namespace DataStorageHandler;

namespace {

constexpr int kHuntingLevel = 10;

}  // namespace

void BattleSceneTutorial::OnStart() {
    BattleSceneManager::Instance()->Opened.Subscribe(*this, [this](HubPlace place) { Introduce(place); });
}

void BattleSceneTutorial::Introduce(HubPlace place) {
    if (place == HubPlace::Robbery && !GetHasRobberyIntroOver()) {
        SetHasRobberyIntroOver();
        Run(Guide::Say("Tutorial/Robbery", "icon/robbery"));
    } else if (place == HubPlace::PvP && !GetHasPvPIntroOver()) {
        SetHasPvPIntroOver();
        Run(Guide::Say("Tutorial/PvP", "icon/online"));
    } else if (place == HubPlace::HeadHunting) {
        Run(HeadHuntingIntro());
    }
}

Routine BattleSceneTutorial::HeadHuntingIntro() {
    if (!GetHasHeadHuntingIntroOver()) {
        SetHasHeadHuntingIntroOver();
        co_await Guide::Say("Tutorial/HeadHunting", "icon/head-hunting");
    }
    if (GetHasCanPlayHeadHunting() || GetDruvanLevel() < kHuntingLevel) co_return;
    SetHasCanPlayHeadHunting();
    co_await Guide::Show("Hunt1");
}
