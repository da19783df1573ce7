/*
 * Fills the trap bag with one slot for each kind of trap and animates its opening and closing. The
 * slots are built anew at each opening, so their counts fit what is owned and what stands on the
 * floors at that moment. While a trap is dragged, the bag shows where it would go, and a trap
 * taken back is added to its slot again.
 */
#include "screens/rooms/traps/TrapBagHandler.h"

#include <algorithm>

#include "core/popups/Message.h"
#include "core/state/Values.h"
#include "platform/animation/Tween.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"
#include "protocol/Unlocks.h"
#include "rooms/traps/Trap.h"
#include "screens/flow/GameSceneButtonsController.h"
#include "screens/rooms/traps/TrapSlot.h"

SCENE_COMPONENT(TrapBagHandler, TrapBag, CloseBtn, TrapSlotTemplate, TrapBagContent, Hint, Btn_EditTrap,
                Btn_CloseTrapBag)

namespace {

// Item numbers, both ends included: 4 to 8 makes five slots.
constexpr int kFirstTrap = 4;
constexpr int kLastTrap = 8;
constexpr float kSmall = 0.4f;

}  // namespace

void TrapBagHandler::Btn_EditTrap() {
    if (!DataStorageHandler::GetHasUnlockTrap()) return Message::ShowUnlockCondition(Unlocks::kTraps.stage);
    OpenTrapBag();
    if (GameSceneButtonsController* buttons = GameSceneButtonsController::Instance()) {
        buttons->Is_Start_Battle(true);
        buttons->Is_open_menu(false);
        buttons->Is_Choose_Floor(false);
    }
}

void TrapBagHandler::OpenTrapBag() {
    SetTrapBag();
    // A closing that still runs would hide the bag at its end, after it has been opened again.
    closing.Kill();
    auto& button = *CloseBtn->Get<Button>();
    auto& group = *TrapBag->Get<AlphaGroup>();
    TrapBag->SetScale(kSmall);
    group.alpha = 0;
    button.interactable = false;
    TrapBag->SetShown(true);
    Tween::Alpha(group, 1, 0.1f);
    Tween opening = Tween::Sequence();
    // The bag grows from 0.4 past its size to 1.1, falls back to 0.9 and settles at 1. The close
    // button works after 0.2 + 0.1 = 0.3 seconds, before the last step.
    opening.Append(Tween::Scale(*TrapBag, 1.1f, 0.2f))
        .Append(Tween::Scale(*TrapBag, 0.9f, 0.1f))
        .AppendCall([&button] { button.interactable = true; })
        .Append(Tween::Scale(*TrapBag, 1, 0.1f));
}

void TrapBagHandler::Btn_CloseTrapBag() {
    // The menus come back even when the bag isn't open.
    if (GameSceneButtonsController* buttons = GameSceneButtonsController::Instance()) {
        buttons->Is_Start_Battle(false);
        buttons->Is_open_menu(true);
        buttons->Is_Choose_Floor(true);
    }
    if (!IsOpen()) return;
    CloseBtn->Get<Button>()->interactable = false;
    closing = Tween::Sequence();
    // Fading joins the shrinking step, so both take the last 0.2 seconds, and only then is the bag
    // hidden.
    closing.Append(Tween::Scale(*TrapBag, 1.1f, 0.2f))
        .Append(Tween::Scale(*TrapBag, kSmall, 0.2f))
        .Join(Tween::Alpha(*TrapBag->Get<AlphaGroup>(), 0, 0.2f))
        .Then([this] { TrapBag->SetShown(false); });
}

void TrapBagHandler::SetTrapBag() {
    TrapSlots.clear();
    TrapBagContent->DestroyChildren();
    for (int trap = kFirstTrap; trap <= kLastTrap; trap++) {
        auto& slot = *TrapSlotTemplate.Create(*TrapBagContent).Get<TrapSlot>();
        slot.SetTrap(trap);
        TrapSlots.emplace_back(&slot);
    }
    const bool hasTraps = std::ranges::any_of(TrapSlots, [](const auto& slot) { return slot->Left() > 0; });
    Hint->term = hasTraps ? "GameScene/TrapHint" : "GameScene/NoTraps";
}

void TrapBagHandler::ShowWhereItGoes(Trap& trap, bool isGoingBack) {
    trap.SetFaded(isGoingBack);
    Hint->term = isGoingBack ? "GameScene/TrapBack" : "GameScene/TrapHint";
}

// The trap leaves its floor even if no slot has its number; then no count changes.
void TrapBagHandler::TakeBack(Trap& trap) {
    const auto slot = std::ranges::find_if(TrapSlots, [&](const auto& each) { return each->TrapID == trap.No; });
    if (slot != TrapSlots.end()) (*slot)->SetQuantity((*slot)->Left() + 1);
    trap.Remove();
}
