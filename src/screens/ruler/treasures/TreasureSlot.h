#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "ruler/OwnedTreasure.h"

class Slider;

/// One treasure of the list, with its level and pieces.
class TreasureSlot : public Component {
public:
    int TreasureID = 0;
    Ref<Image> TreasureImage;
    Ref<SceneObject> Level;
    Ref<Text> LevelText;
    Ref<Slider> PieceBar;
    Ref<Image> PieceGround;
    Ref<Text> TreasureQuantityText;
    /// It can be merged or raised.
    Ref<SceneObject> CanRise;
    Ref<SceneObject> EquipingText;

    bool IsPlaced() const { return treasure.isPlaced; }
    void ShowTreasure();
    void Btn_OpenSlot();

private:
    OwnedTreasure treasure;
};
