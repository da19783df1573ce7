#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class Button;

/// A treasure that is still in pieces: how many are missing, or the button that merges them.
class PiecePopUp : public Component {
public:
    Ref<SceneObject> Panel;
    Ref<Image> TreasureImage;
    Ref<Text> TreasureName;
    Ref<Text> TreasureContent;
    Ref<Image> PieceTreasureImage;
    Ref<Text> PieceQuantityText;
    Ref<SceneObject> GetButton;
    Ref<Button> OkButton;

    static void Open(int treasure);

    void Btn_Merge();
    void Btn_GetPieceButton();
    void Btn_ClosePopup();

private:
    void Show(int treasure);

    int TreasureID = 0;
};

namespace TreasurePieces {

/// To the robberies, which bring pieces, or the reason why that can't be yet.
void GoAndGetSome();
/// "(7/20)", red while too few.
std::string Count(int pieces, int need);

}  // namespace TreasurePieces
