/*
 * Finds the first pending entry of the queue whose introduction isn't marked as given, and starts
 * what belongs to it. The enum, the table of getters and the pending list share one order, so the
 * index from NextOf is a place in all three and picks the case in CheckItem. Some cases run a
 * routine of MainSceneTutorial, others only leave a flag in RequestedLessons. OnStart asks only
 * once the opening is over, and one call handles one entry at most.
 */
#include "tutorials/MainBattleTutorialHandler.h"

#include "core/state/UnlockAnimations.h"
#include "core/state/Values.h"
#include "modes/hub/HubEntry.h"
#include "tutorials/MainSceneTutorial.h"
#include "tutorials/RequestedLessons.h"

SCENE_COMPONENT(MainBattleTutorialHandler)

using namespace DataStorageHandler;

namespace {

// By their places in the queue.
enum News {
    Discarding,
    Draws,
    Patrol,
    Traps,
    Online,
    Ruler,
    Robbery,
    HeadHunting,
    Challenges,
    Floor1,
    Floor2,
    Market,
    PvP
};

// One getter for each value of News, in the same order. A new entry needs the same place in both
// and in the pending list, or one lesson is held for another.
constexpr bool (*kIsIntroduced[])() = {GetHasDeleteMonsterTurtorialOver,
                                       GetHasGoToDiamondTurtorialOver,
                                       GetHasUnlockPatrolMode,
                                       GetHasTrapTurtorialOver,
                                       GetHasUnlockOnlineMode,
                                       GetHasUnlockDruvanScene,
                                       GetHasUnlockRobbery,
                                       GetHasUnlockHeadHunting,
                                       GetHasUnlockChallengeMode,
                                       GetHasFloor1TurtorialOver,
                                       GetHasFloor2TurtorialOver,
                                       GetHasUnlockMarket,
                                       GetHasUnlockPvP};

}  // namespace

// With places 1 and 3 pending and the getter of 1 already true, the result is 3, Traps. Nothing is
// changed here: an entry keeps its turn, and holds back those behind it, until its getter returns
// true or it is no longer pending.
int MainBattleTutorialHandler::NextOf(const UnlockAnimations& pending) {
    for (std::size_t i = 0; i < pending.size(); ++i)
        if (pending[i] && !kIsIntroduced[i]()) return static_cast<int>(i);
    return -1;
}

void MainBattleTutorialHandler::OnStart() {
    if (GetHasTutorialOver()) CheckItem();
}

void MainBattleTutorialHandler::CheckItem() {
    using namespace RequestedLessons;
    MainSceneTutorial& scene = *MainSceneTutorial::Instance();
    switch (NextOf(GetPlayTutorialAnimation())) {
        case Discarding:
            isGoingToMonsterDeleteTutorial = true;
            return void(Run(scene.Guide_MonsterDeleteTutorial()));
        case Draws:
            IsGoingToDiamondGacha_MainMission = true;
            return void(Run(scene.GoToDiamondGacha()));
        case Patrol:
            return void(Run(scene.Unlock(MainSceneFeature::Patrol)));
        case Traps:
            // Nothing runs in this scene: the unlocking is noted, and the lesson itself waits as a
            // request.
            SetHasUnlockTrap();
            IsGoingToTrapTutorial = true;
            return;
        case Online:
            return void(Run(scene.Unlock(MainSceneFeature::OnlineMode)));
        case Ruler:
            return void(Run(scene.UnlockAndGo(MainSceneFeature::DruvanScene)));
        case Robbery:
            HubEntry::Announce(HubPlace::Robbery);
            // If the battle scene is already unlocked, its animation is left out and the hand goes
            // straight to the button, with words. HeadHunting, Market and PvP take this shorter
            // way without asking.
            return void(Run(GetHasUnlockBattleScene() ? scene.GoToBattleScene()
                                                      : scene.UnlockAndGo(MainSceneFeature::BattleScene)));
        case HeadHunting:
            HubEntry::Announce(HubPlace::HeadHunting);
            return void(Run(scene.GoToBattleScene()));
        case Challenges:
            SetHasUnlockTalent();
            return void(Run(scene.Unlock(MainSceneFeature::ChallengeMode)));
        case Floor1:
            SetHasUnlockFloor1();
            IsGoingToFloor1Tutorial = true;
            return;
        case Floor2:
            SetHasUnlockFloor2();
            IsGoingToFloor2Tutorial = true;
            return;
        case Market:
            HubEntry::Announce(HubPlace::Market);
            return void(Run(scene.GoToBattleScene()));
        case PvP:
            HubEntry::Announce(HubPlace::PvP);
            return void(Run(scene.GoToBattleScene()));
        default:
            return;
    }
}
