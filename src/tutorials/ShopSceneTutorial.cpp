/*
 * Points at the way to the draws if the player still needs the first monsters or was sent for a
 * diamond draw.
 */
#include "tutorials/ShopSceneTutorial.h"

#include "core/state/Values.h"
#include "tutorials/Guide.h"
#include "tutorials/RequestedLessons.h"

SCENE_COMPONENT(ShopSceneTutorial)

using namespace DataStorageHandler;

namespace {

constexpr const char* kWayToDraws = "GoSummon";

}  // namespace

void ShopSceneTutorial::OnStart() {
    const bool wantsFirstMonsters = !GetHasTutorialOver() && !GetHasBeginningThreeMonster();
    const bool wantsDiamondDraw = GetHasTutorialOver() && RequestedLessons::IsGoingToDiamondGacha_MainMission &&
                                  !GetHasGoToDiamondTurtorialOver();
    // The request is used up as the hand appears, so it leads the way only once.
    if (wantsDiamondDraw) RequestedLessons::IsGoingToDiamondGacha_MainMission = false;
    if (wantsFirstMonsters || wantsDiamondDraw) Run(Guide::Press(kWayToDraws, "Tutorial/GoToGacha"));
}
