#pragma once

#include <string>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

/// Something is missing: says what, and leads to the places where it is earned.
class NoItemPopup : public Component {
public:
    Ref<SceneObject> Popup;
    Ref<Text> Title;
    Ref<Image> JiiImage;
    Ref<SceneObject> ShopChangeBtn;
    Ref<SceneObject> MonsterDeleteBtn;
    Ref<SceneObject> RobberyBattleBtn;
    Ref<SceneObject> MissionClearBtn;
    Ref<SceneObject> OnlineModeBtn;
    Ref<SceneObject> PatrolBtn;

    static void Open(int item);

    void Btn_ShopChange();
    void Btn_MonsterDelete();
    void Btn_RobberyBattle();
    void Btn_MissionClear();
    void Btn_OnlineMode();
    void Btn_Patrol();
    void Btn_ClosePopup();

private:
    void SetInfo(int item);
};
