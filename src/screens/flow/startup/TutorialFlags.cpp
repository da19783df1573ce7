#include "screens/flow/startup/TutorialFlags.h"

#include <array>

#include "core/DataStorageHandler.h"
#include "protocol/Unlocks.h"

using namespace DataStorageHandler;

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
    {800000, kNoStage, {"HasPlayerChosenInitialMonster", "HasBeginningThreeMonster"}},
    {800001, kNoStage, {"HasBossBattleTutorialOver"}},
    {800002, kNoStage, {"HasUnlockMonsterScene"}},
    {800002, kNoStage, {"HasMonsterLevelingUpTutorialOver"}},
    {800003, kNoStage, {"HasTutorialOver"}},
    {800004, kNoStage, {"HasCoinGachaIntro", "HasCoinGachaLevelIntro"}},
    {800005, kNoStage, {"HasMoveMonsterTurtorialOver"}},
    {900001, kNoStage, {"HasDeleteMonsterTurtorialOver", "HasMonsterSkillLevelupTurtorialOver"}},
    {900002, kNoStage, {"HasGoToDiamondTurtorialOver"}},
    {900003, kNoStage, {"HasUnlockPatrolMode", "HasPatrolTurtorialOver"}},
    {900004, kNoStage, {"HasUnlockTrap", "HasTrapTurtorialOver"}},
    {900005, kNoStage, {"HasUnlockOnlineMode", "HasOnlineModeIntroOver"}},
    {900006, kNoStage, {"HasUnlockDruvanScene", "HasTreasureTutorialOver"}},
    {900007, kNoStage, {"HasUnlockBattleScene"}},
    {900007, kNoStage, {"HasUnlockRobbery", "HasRobberyIntroOver"}},
    {900012, 17,       {"HasUnlockMarket", "HasBlackMarketTurtorialOver"}},
    {900008, kNoStage, {"HasUnlockHeadHunting", "HasHeadHuntingIntroOver", "HasCanPlayHeadHunting",
                        "HasHeadHuntingChooseEnemyOver"}},
    {Unlocks::kChallenges.marker, kNoStage, {"HasUnlockChallengeMode", "HasChallengeModeIntroOver", "HasTalentIntroOver"}},
    {Unlocks::kChallenges.marker, kNoStage, {"HasUnlockTalent"}},
    {Unlocks::kSecondFloor.marker, kNoStage, {"HasUnlockFloor1", "HasFloor1TurtorialOver"}},
    {Unlocks::kThirdFloor.marker, kNoStage, {"HasUnlockFloor2", "HasFloor2TurtorialOver"}},
    {Unlocks::kRaids.marker, Unlocks::kRaids.stage, {"HasUnlockPvP"}},
};
// clang-format on

}  // namespace

void TutorialFlags::CheckTutorial() {
    const ItemDictionary items = GetItemDictionary();
    const int stage = GetBossBattleStageNo();
    Store& store = Store::Player();
    const Store::Transaction together(store);
    for (const auto& [item, fromStage, steps] : kMarkers) {
        const auto found = items.find(item);
        const bool isOwned = found != items.end() && found->second > 0;
        if ((!isOwned && stage < fromStage) || store.Has(GetUserInfoKey(steps[0]))) continue;
        for (const std::string_view step : steps)
            if (!step.empty()) store.SetInt(GetUserInfoKey(step), 1);
    }
    // On a device that the account has moved to: who has monsters needs no first team.
    if (!GetAllMonsterItems().empty()) SetHasPlayerChosenInitialMonster();
}
