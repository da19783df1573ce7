/*
 * Turns the stored layout of one floor into cards on their places. The text is first read into a
 * list of monsters, where null stands for an empty place, and the cards are then made from that
 * list by index. The cards are kept in a list without gaps, so its indices are not those of the
 * places. The total strength is summed from the cards.
 */
#include "screens/monsters/bag/BossBattleTeam.h"

#include "cards/UpgradeMonsterSlot.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/records/MonsterItem.h"
#include "core/state/Monsters.h"
#include "core/state/Rooms.h"
#include "platform/Log.h"
#include "platform/object/Scenes.h"
#include "platform/text/Split.h"
#include "platform/ui/Button.h"
#include "rooms/RoomBoundary.h"
#include "rooms/RoomLayout.h"

SCENE_COMPONENT(BossBattleTeam, Card, SlotsPosition)

void BossBattleTeam::SetSlotsInfo(std::string_view room_monster_data, int room_index) {
    FloorIndex = room_index;
    SpiltRoomMonsterInfo(room_monster_data);
    SetSlot();
}

/// An entry that names no monster of the player's takes no place: those after it move up.
void BossBattleTeam::SpiltRoomMonsterInfo(std::string_view room_monster_data) {
    MonsterItems.clear();
    for (const std::string_view entry : Split(room_monster_data, ";")) {
        const auto occupant = RoomLayout::ReadOccupant(entry);
        if (!occupant) {
            Log::Error("Malformed place \"{}\" on floor {}", entry, FloorIndex);
            continue;
        }
        auto monster = occupant->IsNobody() ? nullptr : DataStorageHandler::GetMonsterItem(occupant->BagIndex);
        // Null is kept for an empty place, so that the monsters after it stay where they are. A
        // named monster must be found at its place in the bag and also match the entry. With the
        // entries nobody, unknown, known, the list becomes null, known, and the known one stands
        // on place 1.
        if (occupant->IsNobody() || (monster && occupant->Is(*monster)))
            MonsterItems.push_back(std::move(monster));
        else
            Log::Warning("There is no monster {} at place {} of the bag", occupant->MonsterNo, occupant->BagIndex);
    }
}

void BossBattleTeam::SetSlot() {
    UpgradeMonsterSlots.clear();
    ShowPlacesOfRoom();
    const bool canBeOpened = Scenes::ActiveName() == "MonsterInfoScene";
    // Monsters beyond the last place get no card, and so don't count in the strength either.
    for (int place = 0; place < std::min(static_cast<int>(MonsterItems.size()), SlotsPosition->ChildCount()); ++place) {
        const ItemManager::Monster& monster = MonsterItems[static_cast<std::size_t>(place)];
        if (!monster) continue;
        SceneObject& object = Card.Create(SlotsPosition->Child(place));
        auto* card = object.Get<UpgradeMonsterSlot>();
        card->ShowItem(monster, BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monster->MonsterNo));
        auto* button = object.Get<Button>();
        button->interactable = canBeOpened;
        // Outside that scene the cards are only looked at, so being locked isn't to dim them.
        button->dimWhenLocked = false;
        UpgradeMonsterSlots.push_back(card);
    }
}

int BossBattleTeam::Places() const {
    return FloorIndex == 0
               ? SlotsPosition->ChildCount()
               : RoomPathingHelper::GetRoomMonsterQuantity(DataStorageHandler::GetIdleModeRoomID(FloorIndex));
}

void BossBattleTeam::ShowPlacesOfRoom() {
    const int places = Places();
    for (SceneObject* place : SlotsPosition->Children())
        place->Find("Closed")->SetShown(place->SiblingIndex() >= places);
}

int BossBattleTeam::GetTotalCombatPower() const {
    int power = 0;
    for (const auto& card : UpgradeMonsterSlots) {
        if (card) power += card->Stats.CombatPower();
    }
    return power;
}
