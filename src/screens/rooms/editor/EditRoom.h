#pragma once

#include <vector>

#include "core/SingletonTool.h"

class RoomTypeUI;

/// Lets the player choose what kind of room each floor below the ruler's is. A choice can be seen before it is kept.
class EditRoom : public SingletonTool<EditRoom> {
public:
    std::vector<Ref<RoomTypeUI>> RoomTypeObjects;  ///< by type
    /// Holds the cards and slides by a page.
    Ref<SceneObject> RoomType;
    Ref<SceneObject> LimitChoosingRoomTypeText;
    Ref<SceneObject> Button_Left;
    Ref<SceneObject> Button_Right;
    Ref<SceneObject> Button_Save;

    void Btn_ChooseRoomType(int type);
    /// Offers to buy a type.
    void Btn_ChooseRoomType_Lock(int type);
    void Btn_Save();
    void Btn_Cancel();
    void Btn_NextPage();
    void Btn_LastPage();

    void OnShow() override;
    void OnStart() override;
    void OnHide() override;

private:
    void SetFloorRoomTypeUI(int floor);
    void UpdateRoomTypeInfo();
    void ChooseRoomType(int type);
    void Select(int type);
    void BuyRoomType(int type);
    void ShowPage(float x, bool isFirst);
    void Close();

    int ChoosingFloor = 0;
    int ChoosingRoomType = 0;
    bool isBuying = false;
};
