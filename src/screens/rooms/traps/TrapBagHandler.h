#pragma once

#include "core/SingletonTool.h"
#include "platform/animation/Tween.h"
#include "platform/assets/Templates.h"

class Text;
class Trap;
class TrapSlot;

/// The traps that the player still has, to be dragged onto the floor in view before a battle.
class TrapBagHandler : public SingletonTool<TrapBagHandler> {
public:
    Ref<SceneObject> TrapBag;
    Ref<SceneObject> CloseBtn;
    TemplateName TrapSlotTemplate;
    Ref<SceneObject> TrapBagContent;
    Ref<Text> Hint;

    bool IsOpen() const { return TrapBag && TrapBag->IsShownInTree(); }
    /// While the finger holds it: onto the floor, or back into the bag.
    void ShowWhereItGoes(Trap& trap, bool isGoingBack);
    /// A trap leaves its floor and can be set again.
    void TakeBack(Trap& trap);

    /// The menus make room for the bag.
    void Btn_EditTrap();
    void OpenTrapBag();
    void Btn_CloseTrapBag();

private:
    void SetTrapBag();

    std::vector<Ref<TrapSlot>> TrapSlots;
    Tween closing;
};
