/*
 * Chooses the lessons at the start of the main scene and holds the routines that lead on from it.
 * Until the opening is over, the first flag that isn't set picks a single step, and nothing else
 * starts. Afterwards advice is given only while MainBattleTutorialHandler has no news to play, so
 * the two don't compete for the player, and the introductions of two menus lie in wait until their
 * menu is seen. The routines for the news are run by that handler and first wait for a quiet
 * scene.
 */
#include "tutorials/MainSceneTutorial.h"

#include "core/state/UnlockAnimations.h"
#include "core/state/Values.h"
#include "modes/hub/MainSceneButtons.h"
#include "protocol/ItemNumbers.h"
#include "screens/missions/MissionHandler.h"
#include "screens/missions/patrol/PatrolHandler.h"
#include "screens/stages/choice/ChallengeStageHandler.h"
#include "tutorials/Guide.h"
#include "tutorials/GuideTarget.h"
#include "tutorials/LessonTools.h"
#include "tutorials/MainBattleTutorialHandler.h"
#include "wallet/GetItemHandler.h"

SCENE_COMPONENT(MainSceneTutorial, UnLockSceneAnimation, Btn_ShowPatrolIntro, Btn_ShowChallengeIntro)

using namespace DataStorageHandler;

namespace {

constexpr int kLossesForAdvice = 2;

constexpr const char* kShop = "Canvas/Ways/Navigation/Buttons/Shop";

// More than a question: the first check that finds the menu shown also marks the introduction as
// given, before its words are up.
bool IsChallengeMenuOpen() {
    const ChallengeStageHandler* menu = ChallengeStageHandler::Instance();
    if (!menu || !menu->ChallengePopup->IsShownInTree()) return false;
    SetHasChallengeModeIntroOver();
    return true;
}

bool IsPatrolOpen() {
    const PatrolHandler* patrol = PatrolHandler::Instance();
    return patrol && patrol->PatrolPrefabPopup->IsShownInTree();
}

Routine ChallengeIntro() {
    return Guide::Say("Tutorial/Challenge", "icon/challenge");
}

Routine PatrolIntro() {
    return Guide::Say("Tutorial/Patrol", "icon/patrol");
}

}  // namespace

void MainSceneTutorial::OnStart() {
    if (!GetHasTutorialOver()) {
        if (!GetHasBeginningThreeMonster())
            Run(GoToShop());
        else if (!GetHasBossBattleTutorialOver())
            Run(GoToMainBattle());
        else if (!GetHasMonsterLevelingUpTutorialOver())
            Run(OpenMonsterScene());
        else
            Run(EndOpening());
        return;
    }
    // The same question that CheckItem asks. Place 0 is news too, so only -1 means none.
    const bool hasNews = MainBattleTutorialHandler::NextOf(GetPlayTutorialAnimation()) >= 0;
    const bool takesAdvice = !hasNews && GetBossBattleStageNo() <= LessonTools::kLastStageWithAdvice;
    if (takesAdvice && !GetHasFirstClickMainMission()) Run(GoToMainMission());
    // At stage 29 with 2 losses the advice comes; at stage 30, or with 1 loss, it doesn't.
    if (takesAdvice && !GetHasShowExtraTutorial() && GetMainBattleLoseCount() >= kLossesForAdvice) Run(ExtraAdvice());
    if (!GetHasChallengeModeIntroOver()) Run(Introduce(IsChallengeMenuOpen, ChallengeIntro));
    if (!GetHasPatrolIntroOver()) Run(Introduce(IsPatrolOpen, PatrolIntro));
}

Routine MainSceneTutorial::GoToShop() {
    co_await Guide::Say("Tutorial/Welcome");
    co_await Guide::Press(kShop, "Tutorial/GoToShop");
}

Routine MainSceneTutorial::GoToMainBattle() {
    if (SceneObject* details = GuideTarget::Find("MainBattleHelp")) details->SetShown(false);  // would lead him astray
    co_await Guide::Press("MainBattle", "Tutorial/GoToMainBattle");
}

Routine MainSceneTutorial::OpenMonsterScene() {
    co_await Unlock(MainSceneFeature::MonsterScene);
    co_await Guide::Press(ButtonOf(MainSceneFeature::MonsterScene), "Tutorial/GoToMonsters");
}

Routine MainSceneTutorial::EndOpening() {
    co_await LessonTools::QuietScene();
    ::UnLockSceneAnimation::OpenLock("MissionLock");
    co_await Seconds(1);
    co_await Guide::Say("Tutorial/OpeningOver", "icon/missions");
    // Set before the hand below, which waits for a press. Who leaves during it has still finished
    // the opening, and OnStart can bring the hand again by its own flag.
    SetHasTutorialOver();
    GetItemHandler::GiveMarker(ItemNumbers::kOpeningStep);
    dynamic_cast<MainSceneButtons*>(GameSceneButtonsController::Instance())->SetMainSceneButtons();
    MissionHandler::Instance()->DefaultToCall();
    co_await GoToMainMission();
}

Routine MainSceneTutorial::GoToMainMission() {
    co_await LessonTools::QuietScene();  // the first daily gift
    co_await Guide::Show("MainMission");
    // Show ends only with the press, so whoever leaves before it keeps the flag unset and can be
    // shown the button at a later visit.
    SetHasFirstClickMainMission();
}

Routine MainSceneTutorial::ExtraAdvice() {
    co_await LessonTools::QuietScene();
    co_await Guide::Say("Tutorial/ExtraAdvice", "icon/level-up");
    // Set once the words were tapped away; cut short, the advice can come again.
    SetHasShowExtraTutorial(true);
}

// The wait may last as long as the scene does. The intro is handed over as a function, so that its
// routine is created only when the menu is open.
Routine MainSceneTutorial::Introduce(bool (*isOpen)(), Routine (*intro)()) {
    co_await Until(isOpen);
    co_await intro();
}

void MainSceneTutorial::Btn_ShowPatrolIntro() {
    Run(PatrolIntro());
}

void MainSceneTutorial::Btn_ShowChallengeIntro() {
    Run(ChallengeIntro());
}

Routine MainSceneTutorial::GoToDiamondGacha() {
    co_await LessonTools::QuietScene();
    co_await Guide::Press(kShop, "Tutorial/GoToDiamondGacha");
}

// Ends after the animation, so UnlockAndGo and OpenMonsterScene can point at the button right
// behind it.
Routine MainSceneTutorial::Unlock(MainSceneFeature feature) {
    co_await LessonTools::QuietScene();
    co_await UnLockSceneAnimation->UnLockAnimation(feature);
}

Routine MainSceneTutorial::UnlockAndGo(MainSceneFeature feature) {
    co_await Unlock(feature);
    co_await Guide::Press(ButtonOf(feature));
}

Routine MainSceneTutorial::GoToBattleScene() {
    co_await LessonTools::QuietScene();
    co_await Guide::Press(ButtonOf(MainSceneFeature::BattleScene), "Tutorial/GoToBattleField");
}

Routine MainSceneTutorial::Guide_MonsterDeleteTutorial() {
    co_await LessonTools::QuietScene();
    co_await Guide::Press(ButtonOf(MainSceneFeature::MonsterScene), "Tutorial/GoDiscard");
}
