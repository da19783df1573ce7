#include "screens/flow/startup/TutorialFlags.h"

#include <array>

#include "core/state/Items.h"
#include "core/state/Monsters.h"
#include "core/state/UnlockAnimations.h"
#include "core/state/Values.h"
#include "protocol/ItemNumbers.h"
#include "protocol/Unlocks.h"

using namespace DataStorageHandler;
using namespace Unlocks;

namespace {

constexpr int kNoStage = 1000;

struct Marker {
    int item;
    /// The next stage of the main battle from which the steps are done without the item.
    int fromStage;
    /// What opens something stands first, and its lessons behind it: only the first is looked at.
    std::array<std::string_view, 4> steps;
};

// clang-format off
constexpr Marker kMarkers[] = {
    {ItemNumbers::kMonstersStep, kNoStage, {"HasPlayerChosenInitialMonster", "HasBeginningThreeMonster"}},
    {ItemNumbers::kBattleStep, kNoStage, {"HasBossBattleTutorialOver"}},
    {ItemNumbers::kLevellingStep, kNoStage, {"HasUnlockMonsterScene"}},
    {ItemNumbers::kLevellingStep, kNoStage, {"HasMonsterLevelingUpTutorialOver"}},
    {ItemNumbers::kOpeningStep, kNoStage, {"HasTutorialOver"}},
    {ItemNumbers::kSummoningStep, kNoStage, {"HasCoinGachaIntro", "HasCoinGachaLevelIntro"}},
    {ItemNumbers::kCommandStep, kNoStage, {"HasMoveMonsterTurtorialOver"}},
    {kDiscarding.marker, kNoStage, {"HasDeleteMonsterTurtorialOver", "HasMonsterSkillLevelupTurtorialOver"}},
    {kDraws.marker, kNoStage, {"HasGoToDiamondTurtorialOver"}},
    {kPatrol.marker, kNoStage, {"HasUnlockPatrolMode", "HasPatrolTurtorialOver"}},
    {kTraps.marker, kNoStage, {"HasUnlockTrap", "HasTrapTurtorialOver"}},
    {kIdleDungeon.marker, kNoStage, {"HasUnlockOnlineMode", "HasOnlineModeIntroOver"}},
    {kRuler.marker, kNoStage, {"HasUnlockDruvanScene", "HasTreasureTutorialOver"}},
    {kBattleField.marker, kNoStage, {"HasUnlockBattleScene"}},
    {kBattleField.marker, kNoStage, {"HasUnlockRobbery", "HasRobberyIntroOver"}},
    {kMarket.marker, kMarket.stage, {"HasUnlockMarket", "HasBlackMarketTurtorialOver"}},
    {kHeadHunting.marker, kNoStage, {"HasUnlockHeadHunting", "HasHeadHuntingIntroOver", "HasCanPlayHeadHunting",
                                     "HasHeadHuntingChooseEnemyOver"}},
    {kChallenges.marker, kNoStage, {"HasUnlockChallengeMode", "HasChallengeModeIntroOver", "HasTalentIntroOver"}},
    {kSecondFloor.marker, kNoStage, {"HasUnlockFloor1", "HasFloor1TurtorialOver"}},
    {kThirdFloor.marker, kNoStage, {"HasUnlockFloor2", "HasFloor2TurtorialOver"}},
    {kRaids.marker, kRaids.stage, {"HasUnlockPvP"}},
};
// clang-format on

}  // namespace

void TutorialFlags::CheckTutorial() {
    const ItemDictionary items = GetItemDictionary();
    const int stage = GetBossBattleStageNo();
    const auto isOwned = [&items](int item) {
        const auto found = items.find(item);
        return found != items.end() && found->second > 0;
    };
    // Where the player has begun, what he hasn't been told yet is still to come, whenever the program was closed.
    const bool isHome = GetHasPlayerChosenInitialMonster();
    Store& store = Store::Player();
    const Store::Transaction together(store);
    if (isOwned(kChallenges.marker)) SetHasUnlockTalent();
    for (const auto& [item, fromStage, steps] : kMarkers) {
        if ((!isOwned(item) && stage < fromStage) || store.Has(GetUserInfoKey(steps[0]))) continue;
        if (isHome) {
            IntroduceFeature(item);
            continue;
        }
        for (const std::string_view step : steps)
            if (!step.empty()) store.SetInt(GetUserInfoKey(step), 1);
    }
    // On a device that the account has moved to: who has monsters needs no first team.
    if (!GetAllMonsterItems().empty()) SetHasPlayerChosenInitialMonster();
}
