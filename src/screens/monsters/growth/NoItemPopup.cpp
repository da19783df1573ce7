/*
 * Tells the player which item is short and offers ways to get it. Open creates the popup and has
 * SetInfo fill it for the item, showing the buttons that suit it and fitting the box to their
 * number. The buttons then lead to other scenes, some of them by way of an Errand.
 */
#include "screens/monsters/growth/NoItemPopup.h"

#include "core/InventoryManager.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Items.h"
#include "core/state/Values.h"
#include "flow/Errand.h"
#include "flow/PlayMode.h"
#include "platform/object/Scenes.h"
#include "protocol/GrowthRules.h"
#include "protocol/ItemNumbers.h"

SCENE_COMPONENT(NoItemPopup, Popup, Title, JiiImage, ShopChangeBtn, MonsterDeleteBtn, RobberyBattleBtn, MissionClearBtn,
                OnlineModeBtn, PatrolBtn, Btn_ShopChange, Btn_MonsterDelete, Btn_RobberyBattle, Btn_MissionClear,
                Btn_OnlineMode, Btn_Patrol, Btn_ClosePopup)

using namespace DataStorageHandler;

namespace {
constexpr float kHeightWithoutWays = 470, kHeightOfAWay = 136;
}

void NoItemPopup::Open(int item) {
    auto* popup = Templates::Create("not-enough", *PopUpManager::Instance()->TargetCanvas).Get<NoItemPopup>();
    popup->SetInfo(item);
    PopupMotion::Open(*popup->Popup);
}

void NoItemPopup::SetInfo(int item) {
    const bool areCoins = item == ItemNumbers::kCoins;
    // Coins and experience stones are named by terms of their own; other items take the name from
    // their item info.
    const std::string name = areCoins ? Terms::Find("ShopScene/ShopScene_Coin")
                             : item == GrowthRules::kExpStone
                                 ? Terms::Find("MonsterInfoScene/MonsterInfoScene_Rireki_LevelUpMaterialTitle")
                                 : GetItemInfo(item).InventoryName;
    Title->text = Terms::Fill("Popup/NoItem", "xx", name);
    JiiImage->picture = InventoryManager::GetIcon(item);
    // Shop and online mode are offered for coins, deleting monsters and missions for other items.
    // Robbery and patrol depend on being unlocked, whatever the item.
    ShopChangeBtn->SetShown(areCoins);
    OnlineModeBtn->SetShown(areCoins && GetHasUnlockOnlineMode());
    MonsterDeleteBtn->SetShown(!areCoins);
    MissionClearBtn->SetShown(!areCoins);
    RobberyBattleBtn->SetShown(GetHasUnlockRobbery());
    PatrolBtn->SetShown(GetHasUnlockPatrolMode());
    int ways = 0;
    // Counts the shown children of the buttons' parent, so this has to follow all the SetShown
    // calls above. Two shown ways give a height of 470 + 2 * 136 = 742; the width stays as it was.
    for (const SceneObject* way : PatrolBtn->Parent()->Children()) ways += way->IsShown();
    Popup->SetSize({Popup->Size().x, kHeightWithoutWays + kHeightOfAWay * static_cast<float>(ways)});
}

void NoItemPopup::Btn_ShopChange() {
    Errand::Go("ShopScene", "Coins");
}
void NoItemPopup::Btn_MonsterDelete() {
    Scenes::Load("MonsterInfoScene");
}
void NoItemPopup::Btn_RobberyBattle() {
    Errand::Go("BattleScene", "Robbery");
}
void NoItemPopup::Btn_MissionClear() {
    Errand::Go("MainScene", "Mission");
}
void NoItemPopup::Btn_OnlineMode() {
    Scenes::Load(PlayMode::Of(GameStageMode::IdleMode).scene);
}
void NoItemPopup::Btn_Patrol() {
    Errand::Go("MainScene", "Patrol");
}

void NoItemPopup::Btn_ClosePopup() {
    PopupMotion::Close(*Popup, [this] { Object().Destroy(); });
}
