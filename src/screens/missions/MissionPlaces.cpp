/*
 * Brings the player from a mission to the place where it is done. GoTo looks the place up in a
 * table whose rows name the scene, an errand for it and a check that must hold first. A place
 * without a row is tried as a window of the main scene. The result tells MissionItem whether its
 * bag may close.
 */
#include "screens/missions/MissionPlaces.h"

#include "core/popups/Message.h"
#include "core/state/Values.h"
#include "flow/Errand.h"
#include "platform/object/Scenes.h"
#include "platform/text/Terms.h"
#include "protocol/Unlocks.h"
#include "screens/flow/GameSceneButtonsController.h"
#include "screens/missions/patrol/PatrolHandler.h"

using namespace DataStorageHandler;

namespace {

struct Way {
    SceneID place;
    std::string_view scene;
    /// What the scene opens.
    std::string_view errand;
    /// None for what is always open.
    bool (*isOpen)() = nullptr;
    // Named to the player when isOpen fails. 0 means that no stage opens the place.
    int stage = 0;
};

using enum SceneID;
// Rows are found by place, not by scene, so several may lead to the same scene. A row without
// isOpen can't refuse.
const Way kWays[] = {
    {_10_MainScene, "MainScene", ""},
    {_12_OnlineScene, "GameScene", "", GetHasUnlockOnlineMode, Unlocks::kIdleDungeon.stage},
    {_20_DruvanInfoScene, "DruvanInfoScene", "", GetHasUnlockDruvanScene, Unlocks::kRuler.stage},
    {_21_DruvanInfoScene_Treasure, "DruvanInfoScene", "", GetHasUnlockDruvanScene, Unlocks::kRuler.stage},
    {_22_DruvanInfoScene_Cloth, "DruvanInfoScene", "Costumes", GetHasUnlockDruvanCloth},
    {_23_DruvanInfoScene_Talent, "DruvanInfoScene", "Talents", GetHasUnlockTalent, Unlocks::kChallenges.stage},
    {_30_MonsterInfoScene, "MonsterInfoScene", ""},
    {_40_BattleScene, "BattleScene", "", GetHasUnlockBattleScene, Unlocks::kBattleField.stage},
    {_41_BattleScene_RobberyStage, "BattleScene", "Robbery", GetHasUnlockRobbery, Unlocks::kBattleField.stage},
    {_42_Battlescene_HeadHuntingStageMap, "BattleScene", "HeadHunting", GetHasUnlockHeadHunting,
     Unlocks::kHeadHunting.stage},
    {_43_BattleScene_BlackMarket, "BlackMarketScene", "", GetHasUnlockMarket, Unlocks::kMarket.stage},
    {_44_BattleScene_Pvp, "BattleScene", "", GetHasUnlockPvP, Unlocks::kRaids.stage},
    {_50_ShopScene, "ShopScene", ""},
    {_51_ShopScene_CoinGacha, "ShopScene", ""},
    {_52_ShopScene_DiamondGacha, "GachaScene_New", ""},
    {_53_ShopScene_Trap, "ShopScene", "Traps"},
    {_54_ShopScene_Item, "ShopScene", "Items"},
    {_55_ShopScene_Hero, "ShopScene", "Heroes"},
    {_56_ShopScene_BagSpace, "ShopScene", "BagSpace"},
    {_57_ShopScene_Coin, "ShopScene", "Coins"},
    {_58_ShopScene_Diamond, "ShopScene", "Diamonds"},
    {_59_ShopScene_LimitItem, "ShopScene", "LimitedItems"},
};

void TellCondition(const Way& way) {
    // The costumes are the one row with a check but no stage, so the text below speaks of their
    // level. Another such row would get the same message.
    if (way.stage != 0) return Message::ShowUnlockCondition(way.stage);
    Message::Show(Terms::Fill("Popup/UnlockCondition_DruvanLevel", "xx", std::to_string(Unlocks::kLevelForCostumes)));
}

/// Places that are windows of the main scene itself.
bool OpenHere(SceneID place) {
    GameSceneButtonsController* buttons = GameSceneButtonsController::Instance();
    PatrolHandler* patrol = PatrolHandler::Instance();
    if (place == _11_MainScene_MainBattlePopup && buttons) buttons->Btn_MainBattle();
    if (place == _13_MainScene_PatrolPopup && patrol) {
        if (!GetHasUnlockPatrolMode()) {
            Message::ShowUnlockCondition(Unlocks::kPatrol.stage);
            return false;
        }
        patrol->Btn_OpenPatrolUI();
    }
    // The button's method runs whether or not the challenges are open. Only the result depends on
    // the lock.
    if (place == _14_MainScene_ChallengePopup && buttons) {
        buttons->Btn_ShowChallengeContent();
        return GetHasUnlockChallengeMode();
    }
    return true;
}

}  // namespace

bool MissionPlaces::GoTo(SceneID place) {
    for (const Way& way : kWays) {
        if (way.place != place) continue;
        if (way.isOpen && !way.isOpen()) {
            TellCondition(way);
            return false;
        }
        // _53_ShopScene_Trap goes to "ShopScene" with the errand "Traps", while _50_ShopScene has
        // an empty errand and is simply loaded.
        way.errand.empty() ? Scenes::Load(way.scene) : Errand::Go(way.scene, way.errand);
        return true;
    }
    return OpenHere(place);
}
