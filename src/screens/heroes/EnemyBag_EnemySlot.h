#pragma once

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class EnemyAvatar;
class EnemyTeam;
class Stepper;
struct BaseData;

/// One kind of hero in the bag, and how many of them stand in the row that is being filled.
class EnemyBag_EnemySlot : public Component {
public:
    int EnemyNo = 0;
    Ref<::EnemyAvatar> EnemyAvatar;
    /// Those in all three rows, and those that the player holds.
    Ref<Text> PieceQuantity;
    Ref<Stepper> InputPiece;
    Ref<SceneObject> ClickSlotBtn;

    void SetEnemySlot(const BaseData& baseData);
    /// After any change of the team: as many as are free fit into the places that are.
    void SetBtnInteractable();
    /// The portrait adds one, as the plus button does.
    void Btn_Add();

private:
    int enemyTotal = 0;
};
