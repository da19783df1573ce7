/*
 * Handles the navigation buttons, their lock covers and the shop's red point. OnStart brings the
 * covers, point and ruler icon up to date from the stored values. A button either goes to its
 * scene through GoTo or, while that is locked, shows the stage that unlocks it. is_click_button is
 * shared by the buttons: once a scene change has begun, further taps do nothing.
 */
#include "screens/flow/FrontUIController.h"

#include <algorithm>

#include "core/popups/Message.h"
#include "core/state/Values.h"
#include "flow/PlayMode.h"
#include "flow/PlayState.h"
#include "flow/RulerIcon.h"
#include "platform/draw/Image.h"
#include "platform/object/Scenes.h"
#include "protocol/Unlocks.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(FrontUIController, LockDruvanInfoScene, LockMonsterInfoScene, LockBattleScene, LockOnlineMode,
                LockChallengeMode, ShopScene_RedPoint, UserInfoPopup, SettingPopup, DruvanIcon, Btn_DruvanInfoScene,
                Btn_MonsterInfoScene, Btn_ShopScene, Btn_BattleScene, Btn_MainScene, Btn_Setting, Btn_UserIcon,
                Btn_OpenDoorToBattle)

namespace {

constexpr int kFirstStage = 1;  // after which monsters can be trained

void ShowCover(const Ref<SceneObject>& cover, bool isUnlocked) {
    // Covers, like the red point and the icon, are optional: a scene may leave them unset.
    if (cover) cover->SetShown(!isUnlocked);
}

}  // namespace

void FrontUIController::OnStart() {
    is_click_button = false;
    SetSceneButton();
    SetShopSceneRedPoint();
    SetDruvanIcon();
}

void FrontUIController::SetSceneButton() {
    ShowCover(LockDruvanInfoScene, GetHasUnlockDruvanScene());
    ShowCover(LockMonsterInfoScene, GetHasUnlockMonsterScene());
    ShowCover(LockBattleScene, GetHasUnlockBattleScene());
    ShowCover(LockOnlineMode, GetHasUnlockOnlineMode());
    ShowCover(LockChallengeMode, GetHasUnlockChallengeMode());
}

void FrontUIController::SetShopSceneRedPoint() {
    if (!ShopScene_RedPoint) return;
    // One counter at 0 is enough: with 1, 0 and 1 the point is lit, and it goes out when none of
    // the three is 0.
    ShopScene_RedPoint->SetShown(GetDailyFreeCoinCount() == 0 || GetDailyFreeDiamondCount() == 0 ||
                                 GetDailyGachaCount() == 0);
}

void FrontUIController::SetDruvanIcon() {
    if (DruvanIcon) DruvanIcon->picture = RulerIcon();
}

void FrontUIController::GoTo(std::string_view scene) {
    // Must come before the flag is set. Without a scene change no new OnStart would clear it, and
    // the buttons would stay dead.
    if (scene == Scenes::ActiveName()) return;
    // Blocks a second tap while the scene loads, which could otherwise ask for another one.
    is_click_button = true;
    Scenes::Load(scene);
}

void FrontUIController::Btn_DruvanInfoScene() {
    if (is_click_button) return;
    if (GetHasUnlockDruvanScene())
        GoTo("DruvanInfoScene");
    else
        Message::ShowUnlockCondition(Unlocks::kRuler.stage);
}

void FrontUIController::Btn_MonsterInfoScene() {
    if (is_click_button) return;
    if (GetHasUnlockMonsterScene())
        GoTo("MonsterInfoScene");
    else
        Message::ShowUnlockCondition(kFirstStage);
}

void FrontUIController::Btn_ShopScene() {
    if (is_click_button) return;
    GoTo("ShopScene");
}

void FrontUIController::Btn_BattleScene() {
    if (is_click_button) return;
    if (GetHasUnlockBattleScene())
        GoTo("BattleScene");
    else
        Message::ShowUnlockCondition(Unlocks::kBattleField.stage);
}

void FrontUIController::Btn_MainScene() {
    if (!is_click_button) GoTo("MainScene");
}

void FrontUIController::Btn_Setting() {
    // Where the scene has a settings popup it opens there; elsewhere the same button leads to the
    // title scene.
    if (SettingPopup) return ShowWhenFree(SettingPopup);
    if (is_click_button) return;
    GoTo("TitleScene");
}

void FrontUIController::Btn_UserIcon() {
    ShowWhenFree(UserInfoPopup);
}

void FrontUIController::ShowWhenFree(const Ref<SceneObject>& popup) {
    // No popup opens over a scene that is about to be left, and a scene without this popup ignores
    // the tap.
    if (is_click_button || !popup) return;
    popup->SetShown(true);
}

void FrontUIController::Btn_OpenDoorToBattle() {
    // In a scene with a play mode the door starts the stage, which needs a PlayState to be there.
    // From any other scene it leads to the main scene first.
    if (PlayMode::OfScene(Scenes::ActiveName()))
        PlayState::Instance()->Btn_StartStage();
    else
        Btn_MainScene();
}
