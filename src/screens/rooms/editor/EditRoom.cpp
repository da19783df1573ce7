/*
 * Lets a room type be tried on the floor in view, bought if it is locked, and then kept or
 * dropped. The floor comes from CustomizedFingerEvent, whose FloorShown event resets the choice to
 * the type stored for that floor. A tap on a card changes ChoosingRoomType and previews it through
 * RoomManager; nothing is stored before Btn_Save. Saving and cancelling both end in Close, which
 * sets the rooms up again and leaves the editor.
 */
#include "screens/rooms/editor/EditRoom.h"

#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "core/state/Items.h"
#include "core/state/Rooms.h"
#include "core/state/Values.h"
#include "flow/PlayState.h"
#include "home/IdleRemoval.h"
#include "home/RoomManager.h"
#include "platform/animation/Tween.h"
#include "platform/text/Terms.h"
#include "protocol/Floors.h"
#include "protocol/ItemNumbers.h"
#include "rooms/RoomBoundary.h"
#include "rooms/SendLayout.h"
#include "rooms/StoredLayout.h"
#include "screens/flow/GameSceneButtonsController.h"
#include "screens/rooms/editor/RoomTypeUI.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(EditRoom, RoomTypeObjects, RoomType, LimitChoosingRoomTypeText, Button_Left, Button_Right, Button_Save,
                Btn_ChooseRoomType, Btn_ChooseRoomType_Lock, Btn_Save, Btn_Cancel, Btn_NextPage, Btn_LastPage)

namespace {

constexpr float kPageWidth = 912;
constexpr float kSlideSeconds = 0.5f;

}  // namespace

void EditRoom::OnStart() {
    if (CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance())
        finger->FloorShown.Subscribe(*this, &EditRoom::SetFloorRoomTypeUI);
}

void EditRoom::OnShow() {
    CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance();
    if (!finger) return;
    // While this is set, a press picks up nothing on the floor, so the finger can just swipe
    // between floors. OnHide has to clear it again.
    finger->OnlySwitchesFloors = true;
    UpdateRoomTypeInfo();
    SetFloorRoomTypeUI(finger->LookingRoomIndex);
}

void EditRoom::OnHide() {
    if (CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance()) finger->OnlySwitchesFloors = false;
}

void EditRoom::UpdateRoomTypeInfo() {
    // A type is owned as an item whose number is kRoomTypes plus the type; a count of 0 shows the
    // lock.
    for (const auto& card : RoomTypeObjects)
        card->Button_RoomType_LockMask->SetShown(GetItemValue(ItemNumbers::kRoomTypes + card->RoomType) <= 0);
}

void EditRoom::SetFloorRoomTypeUI(int floor) {
    // The subscription made in OnStart also reports floors while the editor is closed.
    if (!IsLive()) return;
    ChoosingFloor = floor;
    // A choice that was not saved is forgotten as soon as another floor is shown.
    ChooseRoomType(GetIdleModeRoomID(floor));
    // Floor 0 gets a notice in place of the cards, and no button to save.
    const bool isRulersFloor = floor == 0;
    RoomType->Parent()->SetShown(!isRulersFloor);
    LimitChoosingRoomTypeText->SetShown(isRulersFloor);
    // Back to the first page, which is why the right button is shown and the left one hidden
    // below.
    RoomType->SetAnchoredPosition({0, RoomType->AnchoredPosition().y});
    Button_Right->SetShown(!isRulersFloor);
    Button_Save->SetShown(!isRulersFloor);
    Button_Left->SetShown(false);
}

void EditRoom::ChooseRoomType(int type) {
    ChoosingRoomType = type;
    Select(type);
}

void EditRoom::Select(int type) {
    for (const auto& card : RoomTypeObjects) card->Button_RoomType_Select->SetShown(card->RoomType == type);
}

void EditRoom::Btn_ChooseRoomType(int type) {
    ChooseRoomType(type);
    if (RoomManager* home = RoomManager::Instance()) home->PreviewRoomType(ChoosingFloor, type);
}

void EditRoom::Btn_ChooseRoomType_Lock(int type) {
    // Marks the card without touching ChoosingRoomType. If the player declines, Btn_Save still
    // stores the type chosen before, not the locked one.
    Select(type);
    PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->MakeSurePopUp(
        Terms::Fill("GameScene/BuyRoom", "xx", std::to_string(Floors::kRoomTypePrice)),
        [this, type] { BuyRoomType(type); }, {}));
}

void EditRoom::BuyRoomType(int type) {
    if (isBuying) return;
    // Held from the payment until the item has arrived or either step has failed. Each way out
    // must clear it, or no further type can be bought.
    isBuying = true;
    const auto release = [this] { isBuying = false; };
    const auto receive = [this, type] {
        isBuying = false;
        UpdateRoomTypeInfo();
        // The player may have closed the editor meanwhile.
        if (IsLive()) Btn_ChooseRoomType(type);
    };
    // Also without enough coins: the server knows whether a type was paid for before and never received.
    CurrencyManager::Instance()->AddCoin(
        -Floors::kRoomTypePrice, CurrencyManager::kUseType,
        [type, receive, release] {
            // The type is requested once the coins have gone through, and `receive` then unlocks
            // its card and chooses it.
            GetItemHandler::Instance()->PHP_SetItem(ItemNumbers::kRoomTypes + type, 1, receive, release);
        },
        [release] {
            release();
            // Other failures just end the purchase here; the message is for a lack of coins.
            if (GetCurrencyCoin() < Floors::kRoomTypePrice)
                Message::Show(Terms::Fill("Popup/NoItem", "xx", Terms::Find("ShopScene/ShopScene_Coin")));
        });
}

void EditRoom::Btn_Save() {
    // The floor has the same room type in both modes, so both layouts are cut to its number of
    // places below.
    SetIdleModeRoomID(ChoosingFloor, ChoosingRoomType);
    SetStageModeRoomID(ChoosingFloor, ChoosingRoomType);
    const int places = RoomPathingHelper::GetRoomMonsterQuantity(ChoosingRoomType);
    StoredLayout::Of(GameStageMode::StageMode)->Trim(ChoosingFloor, places);
    // Whoever loses a place in the idle layout goes to rest; those cut from the stage layout need
    // no such care. This comes before Close, because SendToRest reads the health from the figure
    // in the rooms and Close sets the rooms up again.
    for (const auto& monster : StoredLayout::Of(GameStageMode::IdleMode)->Trim(ChoosingFloor, places))
        IdleRemoval::SendToRest(*monster);
    SendLayout(*this, GameStageMode::StageMode, {});
    Close();
}

void EditRoom::Btn_Cancel() {
    Close();
}

void EditRoom::Close() {
    // Works from what is stored: after Btn_Cancel the preview gives way to the old type, after
    // Btn_Save the new one stays.
    if (RoomManager* home = RoomManager::Instance()) home->SetGameSceneRoomsInfo();
    // Brings the monsters back onto the floors that were built anew.
    PlayState::Instance()->SetState(GameState::IdleMode_Edit);
    GameSceneButtonsController::Instance()->EditFloor(false);
}

void EditRoom::Btn_NextPage() {
    // There are two pages: the cards lie at x = 0 for the first and at -912 for the second.
    ShowPage(-kPageWidth, false);
}

void EditRoom::Btn_LastPage() {
    ShowPage(0, true);
}

void EditRoom::ShowPage(float x, bool isFirst) {
    Tween::AnchoredX(*RoomType, x, kSlideSeconds).Ease(Ease::InOutSine);
    Button_Right->SetShown(isFirst);
    Button_Left->SetShown(!isFirst);
}
