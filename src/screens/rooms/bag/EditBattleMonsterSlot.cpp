/*
 * Shows a monster as a card and turns a tap into a placement, a removal or a change of the chosen
 * stand base. ClickSlot refreshes the record and asks whether the monster is placed: a free one
 * goes to InstantiateMonster, a placed one to CheckWhichSlotClickNow. The chosen stand base and
 * the mode are kept in FloatingBagManager, the buttons in SummoningManager. Placing and taking off
 * both end in a rebuild by SetSlots, which destroys the cards and makes new ones.
 */
#include "screens/rooms/bag/EditBattleMonsterSlot.h"

#include <algorithm>

#include "cards/InfoPopup.h"
#include "cards/MonsterAvatar.h"
#include "cards/MonsterHealthPointAddCounter.h"
#include "cards/MonsterSheet.h"
#include "combat/look/Effects.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "core/state/Items.h"
#include "core/state/Monsters.h"
#include "flow/PlayState.h"
#include "home/IdleRemoval.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Terms.h"
#include "platform/ui/Button.h"
#include "protocol/ItemNumbers.h"
#include "protocol/MonsterCare.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/RoomFloors.h"
#include "screens/rooms/bag/FloatingBagManager.h"
#include "screens/rooms/bag/SummoningManager.h"

SCENE_COMPONENT(EditBattleMonsterSlot, MonsterAvatar, Level, MonsterHealthPointAddCounter, ResurrectingMask,
                ChoosingMask, RemoveSign, Btn_Click, ShowMonsterRireki)

namespace {

constexpr float kTapSeconds = 0.1f;
constexpr Vec2 kBodyAbove{0, 0.5f};  // a stand base
constexpr float kArrivalSeconds = 1;

// Takes a position counted from 0 and does nothing beyond the last button. The action given to
// IsClickAgain is empty, so choosing a button from code takes no monster off;
// CheckWhichSlotClickNow passes TakeOff there instead.
void ArmAndSelect(int position) {
    SummoningManager* row = SummoningManager::Instance();
    const auto index = static_cast<std::size_t>(position);
    if (!row || index >= row->SummoningButtons.size()) return;
    row->SummoningButtons[index]->IsClickAgain([] {});
    row->SummoningButtons[index]->Btn_SelectSummoning();
}

/// After a placement the next stand base of the floor is chosen, so that a floor fills with one tap each.
void NextSummoning(const CharacterStandBase& standBase) {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    // Stand bases count from 1 but buttons and this lookup from 0, so the unchanged index already
    // means the next one: after stand base 2 comes button 2, the third. After the last stand base
    // of the floor the lookup finds nothing and the choice stays.
    if (manager && manager->GetCharacterStandBase(standBase.RoomIndex, standBase.CharacterStandBaseIndex))
        ArmAndSelect(standBase.CharacterStandBaseIndex);
}

bool IsPlaced(int bagIndex) {
    // Looks at the layout of the bag's current mode and compares bag indices, since the records
    // themselves may be different copies.
    return std::ranges::any_of(Placement::Placed(FloatingBagManager::Instance()->GameStageMode),
                               [&](const auto& monster) { return monster->BagIndex == bagIndex; });
}

/// On the chosen stand base, as the monster is stored now: cards and message boxes may be older.
void InstantiateMonsterFromBag(int bagIndex) {
    FloatingBagManager& bag = *FloatingBagManager::Instance();
    auto* floors = dynamic_cast<RoomFloors*>(RoomManagerResolver::CurrentRoomManager());
    const auto monster = DataStorageHandler::GetMonsterItem(bagIndex);
    // Checked again although ClickSlot has asked already: when this runs after a message box and a
    // healing request, the monster may have been placed or be gone.
    if (!floors || !bag.CharacterStandBase || !monster || IsPlaced(bagIndex)) return;
    CharacterStandBase& standBase = *bag.CharacterStandBase;
    if (bag.GameStageMode == GameStageMode::IdleMode) {
        if (monster->HealthPointRate < 1) return;
        // The monster that is replaced must go to rest before SetRoomMonsterInfo, as it is read
        // from the stand base that is about to get the new one.
        if (standBase.MonsterItem) IdleRemoval::SendToRest(*standBase.MonsterItem);
    }
    floors->SetRoomMonsterInfo(standBase, *monster);
    Effects::Show("teleport", standBase.Object().WorldPosition() + kBodyAbove, kArrivalSeconds);
    NextSummoning(standBase);
    // Reads the bag's choice afresh instead of using standBase, because NextSummoning may have
    // moved it on.
    bag.SetSlots(*bag.CharacterStandBase);
}

void TakeOff(const MonsterItem& monster, Summoning& button) {
    IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    FloatingBagManager* bag = FloatingBagManager::Instance();
    if (!manager || !bag || !bag->CharacterStandBase) return;
    if (manager->Mode() == GameStageMode::IdleMode) IdleRemoval::SendToRest(monster);
    manager->RemoveRoomInfo(monster);
    // The monster is a reference to the record held by the card, and SetSlots destroys the cards,
    // so whatever needs it is done before. The button is selected afterwards, when the row has
    // been rebuilt.
    bag->SetSlots(*bag->CharacterStandBase);
    button.Btn_SelectSummoning();
}

}  // namespace

void EditBattleMonsterSlot::ShowItem(std::shared_ptr<::MonsterItem> monsteritem, bool showsRest) {
    MonsterItem = std::move(monsteritem);
    BaseData = BaseDataLoadingHandler::Instance()->GetMonsterBaseData(MonsterItem->MonsterNo);
    // A rate of 1 is full health. AddCard gets showsRest as false for cards on stand bases and
    // outside idle mode, so wounded monsters show no countdown there.
    if (showsRest && MonsterItem->HealthPointRate < 1) ShowRest();
    Level->text = MonsterItem->Level != 0 ? std::to_string(MonsterItem->Level) : "";
    MonsterAvatar->SetAvatar(*BaseData);
}

void EditBattleMonsterSlot::ShowRest() {
    ResurrectingMask->SetShown(true);
    MonsterHealthPointAddCounter->EnableResurrectTime(*MonsterItem);
    // Recovery rebuilds the whole bag instead of just this card. The bag and its choice are looked
    // up at that moment, since closing the bag sets the stand base to null.
    MonsterHealthPointAddCounter->Recovered.Subscribe(*this, [] {
        FloatingBagManager* bag = FloatingBagManager::Instance();
        if (bag && bag->CharacterStandBase) bag->SetSlots(*bag->CharacterStandBase);
    });
}

void EditBattleMonsterSlot::SetChosen(bool isChosen, Colour colour) {
    ChoosingMask->SetShown(isChosen);
    for (Image* image : MonsterAvatar->Object().GetAllBelow<Image>()) image->colour = colour;
    Level->colour = colour;
}

void EditBattleMonsterSlot::UpdateMonsterItem() {
    const auto stored = DataStorageHandler::GetMonsterItem(MonsterItem->BagIndex);
    // The bag index alone is not enough, so the stored record must also be the same monster.
    // Otherwise the card keeps the record it has.
    if (stored && stored->IsSameAs(*MonsterItem)) MonsterItem = stored;
}

void EditBattleMonsterSlot::Btn_Click() {
    // Taps during a running one are dropped, so a quick double tap does not place the monster and
    // then act on it again.
    if (!tap.IsRunning()) tap = Run(ClickSlot());
}

Routine EditBattleMonsterSlot::ClickSlot() {
    co_await Seconds(kTapSeconds);
    const FloatingBagManager* bag = FloatingBagManager::Instance();
    // Asked after the wait, because the bag can disappear or the state of play change in the
    // meantime.
    if (!bag || !PlayState::Allows(Play::Place)) co_return;
    UpdateMonsterItem();
    IsPlaced(MonsterItem->BagIndex) ? CheckWhichSlotClickNow() : InstantiateMonster();
    if (SummoningManager* row = SummoningManager::Instance()) row->SetSummoningImageColor();
}

void EditBattleMonsterSlot::InstantiateMonster() {
    const bool isWounded = MonsterItem->HealthPointRate < 1;
    // Only idle mode demands full health; elsewhere a wounded monster is placed without a
    // question.
    if (isWounded && FloatingBagManager::Instance()->GameStageMode == GameStageMode::IdleMode)
        ShowRestoreMonsterPopup();
    else
        InstantiateMonsterFromBag(MonsterItem->BagIndex);
}

void EditBattleMonsterSlot::CheckWhichSlotClickNow() {
    FloatingBagManager& bag = *FloatingBagManager::Instance();
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    SummoningManager* row = SummoningManager::Instance();
    if (!manager || !row) return;
    const auto chosen = std::ranges::find_if(row->SummoningButtons, [](const auto& each) { return each->IsSelect(); });
    if (chosen == row->SummoningButtons.end()) return;
    Summoning& button = **chosen;
    bag.CharacterStandBase = manager->GetCharacterStandBase(bag.ChoosingFloorIndex, button.SummoningIndex);
    // A placed monster takes more than one tap to remove. If it stands at button 2 while button 0
    // is chosen, the first tap only selects button 2; a later one finds its own button chosen and
    // hands TakeOff to IsClickAgain.
    if (button.EditBattleMonsterSlot == this)
        button.IsClickAgain([&] { TakeOff(*MonsterItem, button); });
    else
        SelectOwnStandBase();
}

void EditBattleMonsterSlot::SelectOwnStandBase() {
    for (const auto& button : SummoningManager::Instance()->SummoningButtons)
        if (button->EditBattleMonsterSlot == this) return button->Btn_SelectSummoning();
}

void EditBattleMonsterSlot::ShowRestoreMonsterPopup() {
    PopUpManager* boxes = PopUpManager::Instance();
    // No box while a healing request is still on its way, so a second one cannot be started from
    // here.
    if (!boxes || !PopUpTemplate::Instance() || ServerRequest::IsOut(URLCommon::URL_SetOnlineMonsterHPFull)) return;
    const std::string potion = Terms::Find("GameScene/GameScene_RebornItemName");
    // Holds the monster itself and not the card, which may be destroyed while the box is open. The
    // potions are counted when the player agrees, not when the box opens.
    const auto heal = [monster = MonsterItem, potion] {
        if (DataStorageHandler::GetItemValue(ItemNumbers::kMonsterPotion) <= 0)
            return Message::Show(Terms::Fill("Popup/NoItem", "xx", potion));
        // Placement waits for the callback and goes by bag index, because in idle mode
        // InstantiateMonsterFromBag refuses a stored record that is still below full health.
        FloatingBagManager::Instance()->PHP_SetMonsterItemListHPFull(
            {monster}, MonsterCare::kHealOne, [monster] { InstantiateMonsterFromBag(monster->BagIndex); });
    };
    boxes->SetPopup(
        PopUpTemplate::Instance()->MakeSurePopUp(Terms::Fill("GameScene/HealMonster", "xx", potion), heal, [] {}));
}

void EditBattleMonsterSlot::ShowMonsterRireki() {
    InfoPopup::Open("placed-monster-info").GetBelow<MonsterSheet>()->ShowMonster(*BaseData, *MonsterItem);
}
