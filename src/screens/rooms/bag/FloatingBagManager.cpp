/*
 * Runs the deployment bag: it keeps the chosen stand base, builds the cards on the row and in the
 * bag, and sends the layout. Open sets the mode and the choice and then calls SetSlots, which in
 * idle mode first updates the resting monsters and then lets Rebuild make all cards anew. The
 * cards read and change the same CharacterStandBase and GameStageMode, so both must be right
 * before any rebuild. Closing and pausing go through UploadRoomInfo, which lets one upload run at
 * a time.
 */
#include "screens/rooms/bag/FloatingBagManager.h"

#include <algorithm>

#include "cards/SearchHandler.h"
#include "combat/CharacterCore.h"
#include "core/popups/Message.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Monsters.h"
#include "core/state/ServerTime.h"
#include "core/state/Values.h"
#include "flow/GuidedBeginning.h"
#include "home/Recovery.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Clock.h"
#include "platform/draw/Sprite.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/IRoomManager.h"
#include "rooms/LayoutUpload.h"
#include "rooms/Room.h"
#include "rooms/SendLayout.h"
#include "screens/rooms/bag/EditBattleMonsterSlot.h"
#include "screens/rooms/bag/SummoningManager.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"

SCENE_COMPONENT(FloatingBagManager, BagPanel, slot_template, BagContent, BagQuantityText, Summonings, Btn_Open,
                Btn_CloseBagPanel)

namespace {

constexpr int kFirstTeam = 3;
constexpr std::chrono::minutes kWrongClock{2};
constexpr Colour kChosenLight{1.6f, 2.8f, 0.5f, 1};
constexpr const char* kNumberText = "SlotNumberText";

void SetLight(const CharacterStandBase& standBase, Colour colour) {
    if (Sprite* circle = standBase.Object().GetBelow<Sprite>()) circle->colour = colour;
}

}  // namespace

void FloatingBagManager::Open(::CharacterStandBase& standBase) {
    SummoningManager& row = *SummoningManager::Instance();
    BagPanel->SetShown(true);
    row.ResetSummoningBool();
    // Must be set before SetSlots, since Rebuild tells placed from free monsters by this mode.
    GameStageMode = standBase.GameStageMode;
    UpdateBagNum();
    ChooseStandBase(&standBase);
    ChoosingFloorIndex = standBase.RoomIndex;
    SetSlots(standBase);
    // Stand bases count from 1 and buttons from 0: stand base 3 belongs to button 2. An index
    // outside the row throws.
    Summoning& button = *row.SummoningButtons.at(static_cast<std::size_t>(standBase.CharacterStandBaseIndex - 1));
    button.Btn_SelectSummoning();
    button.IsClickAgain([] {});
}

void FloatingBagManager::Btn_Open() {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    const CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance();
    if (!manager || !finger) return;
    const auto& bases = manager->Rooms().at(static_cast<std::size_t>(finger->LookingRoomIndex))->CharacterStandBases;
    // Takes the first stand base without a figure, or the first of all on a full floor. The floor
    // must have at least one.
    const auto empty = std::ranges::find_if(bases, [](const auto& base) { return !base->CharacterCore; });
    Open(empty == bases.end() ? *bases.front() : **empty);
}

void FloatingBagManager::ChooseStandBase(::CharacterStandBase* standBase) {
    // The old light goes out before the pointer changes, as nothing else remembers which one was
    // lit. Null only puts it out.
    if (CharacterStandBase) SetLight(*CharacterStandBase, Colour());
    CharacterStandBase = standBase;
    if (CharacterStandBase) SetLight(*CharacterStandBase, kChosenLight);
}

void FloatingBagManager::UpdateBagNum() {
    BagQuantityText->text =
        fmt::format("{}/{}", DataStorageHandler::GetAllMonsterItems().size(), DataStorageHandler::GetMaxBagNumCount());
}

/// Whoever rests as it is by now.
void FloatingBagManager::SetMonstersTimeRemaining() {
    // Monsters placed in idle mode are left out, as they are not resting. The result is stored so
    // that Rebuild, which asks for the free monsters again, finds their present health.
    for (const auto& monster : Placement::Free(Placement::Placed(GameStageMode::IdleMode))) {
        Recovery::Update(*monster, ServerTime::Now());
        DataStorageHandler::SetMonsterItem(*monster, true);
    }
}

void FloatingBagManager::SetSlots(::CharacterStandBase& choosing_character_stand_base) {
    if (choosing_character_stand_base.GameStageMode == GameStageMode::IdleMode) {
        SetMonstersTimeRemaining();
        CheckClock();
    }
    Rebuild(choosing_character_stand_base);
}

void FloatingBagManager::Rebuild(const ::CharacterStandBase& choosing) {
    BagContent->DestroyChildren();
    // The anchors also hold the number text, which is not made again here and so must survive;
    // everything else below them goes.
    for (const auto& anchor : Summonings)
        for (SceneObject* child : anchor->Children())
            if (child->name != kNumberText) child->Destroy();
    SetSummoningSlots(choosing);
    NoSummoningMonsterList = Placement::Free(Placement::Placed(GameStageMode));
    for (const auto& monster : NoSummoningMonsterList)
        AddCard(*BagContent, monster, GameStageMode == GameStageMode::IdleMode);
    if (SearchHandler* list = SearchHandler::Instance()) {
        list->ScrollToTop();
        list->ShowSelectTab();
    }
    // Raised last, so that listeners find the row, the list and the tab finished.
    Rebuilt.Raise();
}

void FloatingBagManager::SetSummoningSlots(const ::CharacterStandBase& choosing) {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    SummoningManager& row = *SummoningManager::Instance();
    for (const auto& button : row.SummoningButtons) {
        const auto* base = manager->GetCharacterStandBase(choosing.RoomIndex, button->SummoningIndex);
        button->SetExisting(base != nullptr);
        // An empty stand base, or one whose monster has number 0, gets no card.
        if (!base || !base->MonsterItem || base->MonsterItem->MonsterNo == 0) continue;
        SceneObject& anchor = *Summonings.at(static_cast<std::size_t>(button->SummoningIndex));
        SceneObject& card = AddCard(anchor, base->MonsterItem, false);
        // Fits the card to the width of its anchor: a card 180 wide on an anchor of 90 is scaled
        // to 0.5.
        card.SetScale(anchor.Size().x / card.Size().x);
        // This link lets a card recognise its own button when tapped, and lets closing count the
        // placed monsters.
        button->EditBattleMonsterSlot = card.Get<EditBattleMonsterSlot>();
        button->SetMonsterAvatarImageColor(base == &choosing);
    }
}

SceneObject& FloatingBagManager::AddCard(SceneObject& parent, std::shared_ptr<MonsterItem> monster, bool showsRest) {
    SceneObject& card = slot_template.Create(parent);
    // The name is made first, because the next line moves the monster away.
    card.name = fmt::format("Monster{}", monster->BagIndex);
    card.Get<EditBattleMonsterSlot>()->ShowItem(std::move(monster), showsRest);
    return card;
}

void FloatingBagManager::CheckClock() {
    // How far the server's time is ahead of the device's. It is measured before sending and again
    // at the reply; the difference shows whether the cards were built on a wrong time.
    const auto lead = [] { return ServerTime::Now() - Clock::UtcNow(); };
    ServerRequest(URLCommon::URL_GetGmt)
        .Quiet()
        .WithoutOverlay()
        .Any([this, lead, known = lead()](const ServerReply&) {
            // A lead that goes from 0 to 5 minutes rebuilds the cards, one of 1 minute does not.
            // The rebuild in idle mode asks for the time again, and that ends once the lead holds
            // steady.
            const bool wasWrong = std::chrono::abs(lead() - known) > kWrongClock;
            if (wasWrong && CharacterStandBase) SetSlots(*CharacterStandBase);
        })
        .Send(*this);
}

void FloatingBagManager::OnStart() {
    // Stand bases can be moved, and a battle begun, without opening the bag.
    if (const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager()) GameStageMode = manager->Mode();
    if (CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance())
        finger->FloorShown.Subscribe(*this, [this](int) {
            // An open bag follows the view to the new floor and chooses a stand base there; a
            // closed one stays closed.
            if (BagPanel->IsShown()) Btn_Open();
        });
}

void FloatingBagManager::OnPause(bool paused) {
    if (!BagPanel->IsShown() || !CharacterStandBase) return;
    if (paused)
        UploadRoomInfo([] {});  // the player may not come back to say that he is done
    else
        SetSlots(*CharacterStandBase);  // the clocks on the cards stood still
}

void FloatingBagManager::Btn_CloseBagPanel() {
    const auto placed = std::ranges::count_if(SummoningManager::Instance()->SummoningButtons,
                                              [](const auto& button) { return bool(button->EditBattleMonsterSlot); });
    // Until the player knows battles, three monsters must be placed, unless the bag has no free
    // one left. With two placed and one free the message appears; with two placed and none free
    // the bag closes.
    if (GuidedBeginning::KnowsBattles() || placed >= kFirstTeam || NoSummoningMonsterList.empty())
        UploadRoomInfo([this] {
            ChooseStandBase(nullptr);
            BagPanel->SetShown(false);
        });
    else
        Message::Show(Terms::Find("Popup/MainBattleTutorial_PutThreeMonster"));
}

void FloatingBagManager::UploadRoomInfo(std::function<void()> action) {
    // A call during an upload is dropped together with its action, so a second tap on the close
    // button does nothing.
    if (isUploading) return;
    RoomPathingHelper::SetCurrentModeRoomCharacterStandBasePosition();
    // Nothing is sent from here in idle mode, and the action runs at once.
    if (GameStageMode == GameStageMode::IdleMode) return action();
    // Set before sending, so that even an immediate callback would leave the flag cleared.
    isUploading = true;
    SendLayout(*this, GameStageMode, [this, action = std::move(action)] {
        // Cleared before the action, so that the action itself may start another upload.
        isUploading = false;
        action();
    });
}
