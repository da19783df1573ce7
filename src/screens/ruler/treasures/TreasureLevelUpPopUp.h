#pragma once

#include <array>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class Button;

/// A merged treasure: what it does, and from there how to raise it and where to place it.
class TreasureLevelUpPopUp : public Component {
public:
    Ref<SceneObject> Panel;
    Ref<SceneObject> Light;
    Ref<Image> TreasureImage;
    Ref<Text> TreasureTitle;
    Ref<Text> LevelText;

    Ref<SceneObject> InfoPopUp;
    Ref<Text> Content;
    Ref<SceneObject> EquipButton;
    Ref<SceneObject> RemoveButton;

    Ref<SceneObject> ImprovePopUp;
    /// Hidden at the highest level.
    Ref<SceneObject> MaxLevelDontShow;
    Ref<SceneObject> MaxLevelContent;
    Ref<Text> BeforeImproveContent;
    Ref<Text> AfterImproveContent;
    Ref<Text> PieceQuantityText;
    Ref<Button> ImproveButton;
    Ref<SceneObject> GetButton;

    /// Which of the floor's two treasures shall give way.
    Ref<SceneObject> ExchangeEquipTreasurePopup;
    Ref<Image> TreasureImage_EquipTreasure_1;
    Ref<Image> TreasureImage_EquipTreasure_2;

    static void Open(int treasure);
    /// It has just been put together.
    static void Welcome(int treasure);

    void Btn_OpenImorovePopUp();
    void Btn_BackButton();
    void Btn_ImproveButton();
    void Btn_GetPieceButton();
    void Btn_Equip();
    void Btn_Remove();
    void Btn_ExchangeTreasure(int place);
    void Btn_ClosePopup();

private:
    static TreasureLevelUpPopUp& Create(int treasure);
    void Show();
    void ShowOnly(const SceneObject& page);
    void ShowNextLevel();

    int TreasureID = 0;
    std::array<int, 2> placed{};
};
