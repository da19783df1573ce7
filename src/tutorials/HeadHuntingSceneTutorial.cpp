#include "tutorials/HeadHuntingSceneTutorial.h"

#include "core/DataStorageHandler.h"
#include "flow/GameCoreSystem.h"
#include "tutorials/Guide.h"

SCENE_COMPONENT(HeadHuntingSceneTutorial)

using namespace DataStorageHandler;

void HeadHuntingSceneTutorial::OnStart() {
    if (!GetHasHeadHuntingChooseEnemyOver()) Run(ChooseTeam());
}

Routine HeadHuntingSceneTutorial::ChooseTeam() {
    co_await Until([] { return GameCoreSystem::Instance()->State() == GameState::HeadHunting_Edit; });
    co_await Guide::Say("Tutorial/HeroTeam", "icon/heroes");
    co_await Guide::Press("FillTeam");
    co_await Guide::Press("BestTeam", "Tutorial/BestTeam");
    SetHasHeadHuntingChooseEnemyOver();
    co_await Guide::Show("Start");
}
