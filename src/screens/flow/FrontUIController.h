#pragma once

#include "core/SingletonTool.h"

class Image;

/// The bar that leads from one of the dungeon's scenes to the next, and the door that begins a battle.
class FrontUIController : public SingletonTool<FrontUIController> {
public:
    // Covers over what the player hasn't reached yet
    Ref<SceneObject> LockDruvanInfoScene;
    Ref<SceneObject> LockMonsterInfoScene;
    Ref<SceneObject> LockBattleScene;
    // Only some scenes have these two.
    Ref<SceneObject> LockOnlineMode;
    Ref<SceneObject> LockChallengeMode;

    Ref<SceneObject> ShopScene_RedPoint;
    Ref<SceneObject> UserInfoPopup;
    Ref<SceneObject> SettingPopup;
    Ref<Image> DruvanIcon;

    /// A button was tapped and its scene is on its way; other taps count for nothing.
    bool is_click_button = false;

    void OnStart() override;

    void SetSceneButton();
    /// The shop's dot shows as long as one of today's free offers waits.
    void SetShopSceneRedPoint();
    void SetDruvanIcon();

    void Btn_DruvanInfoScene();
    void Btn_MonsterInfoScene();
    void Btn_ShopScene();
    void Btn_BattleScene();
    void Btn_MainScene();
    void Btn_Setting();
    void Btn_UserIcon();
    void Btn_OpenDoorToBattle();

private:
    void GoTo(std::string_view scene);
    void ShowWhenFree(const Ref<SceneObject>& popup);
};
