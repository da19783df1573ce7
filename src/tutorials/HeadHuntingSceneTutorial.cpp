/*
 * Waits for the editing of the team, then leads from words over the filling buttons to the start,
 * until this was once done.
 */
#include "tutorials/HeadHuntingSceneTutorial.h"

#include "core/state/Values.h"
#include "flow/PlayState.h"
#include "tutorials/Guide.h"

SCENE_COMPONENT(HeadHuntingSceneTutorial, Btn_ShowChooseEnemyIntro)

using namespace DataStorageHandler;

namespace {

Routine ChooseEnemyIntro() {
    return Guide::Say("Tutorial/HeroTeam", "icon/heroes");
}

}  // namespace

void HeadHuntingSceneTutorial::OnStart() {
    if (!GetHasHeadHuntingChooseEnemyOver()) Run(ChooseTeam());
}

Routine HeadHuntingSceneTutorial::ChooseTeam() {
    co_await Until([] { return PlayState::Instance()->State() == GameState::HeadHunting_Edit; });
    co_await ChooseEnemyIntro();
    co_await Guide::Press("FillTeam");
    co_await Guide::Press("BestTeam", "Tutorial/BestTeam");
    // Set before the last hand, which ends only with a press on Start: who leaves without it isn't
    // led through the team again.
    SetHasHeadHuntingChooseEnemyOver();
    co_await Guide::Show("Start");
}

void HeadHuntingSceneTutorial::Btn_ShowChooseEnemyIntro() {
    Run(ChooseEnemyIntro());
}
