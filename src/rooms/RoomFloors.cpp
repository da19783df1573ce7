/*
 * Keeps the list of floors, in which index 0 is the scene's own room and every further one is made
 * from a template, and hands requests that concern all floors on to the rooms. Building has a
 * fixed order: the old floors go, floor 0 returns, the others are appended, and then the stand
 * bases get their floor and mode. The methods that edit a single stand base find its entry in the
 * stored layout through those numbers, so they need a finished build.
 */
#include "rooms/RoomFloors.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "core/state/Items.h"
#include "core/state/Rooms.h"
#include "platform/object/SceneObject.h"
#include "platform/text/Split.h"
#include "protocol/Floors.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/Room.h"
#include "rooms/RoomBoundary.h"
#include "rooms/RoomLayout.h"
#include "rooms/StoredLayout.h"

namespace {

// Compares with IsSameAs and not by address, so the caller may pass another copy of the record
// than the one the character holds. Characters without a record are passed over.
CharacterCore* FindOnFloor(const Room& room, const MonsterItem& monster) {
    const auto monsters = room.Characters(CharacterGroup::DRUVAN);
    const auto found = std::ranges::find_if(
        monsters, [&](const auto* each) { return each->MonsterItem && each->MonsterItem->IsSameAs(monster); });
    return found == monsters.end() ? nullptr : *found;
}

}  // namespace

void RoomFloors::InitializationRoomInfo() {
    // The count includes floor 0. With four rooms in the list and a maximum of 4 nothing happens;
    // once the maximum is 5, all floors are built anew.
    if (static_cast<int>(rooms.size()) != DataStorageHandler::GetMaxFloor()) BuildHomeFloors();
}

void RoomFloors::RemoveFloors() {
    // The scene's room only leaves the list. Its object must survive, since BuildRulerFloor puts
    // it back.
    for (const auto& room : rooms)
        if (room && room != StaticDruvanRoom) room->Object().Destroy();
    rooms.clear();
}

Room& RoomFloors::AddFloor(int roomType) {
    // The size before the append is the new floor's number, so list index and floor number agree.
    // With two rooms present the new one is floor 2, at y = -2 * kHeight.
    const int floor = static_cast<int>(rooms.size());
    SceneObject& object = Templates::Create(fmt::format("room-{}", roomType), FloorsObject());
    object.SetPosition({0, -Floors::kHeight * static_cast<float>(floor)});
    Room& room = *object.Get<Room>();
    room.Build(floor, roomType);
    rooms.emplace_back(&room);
    return room;
}

void RoomFloors::BuildRulerFloor() {
    RemoveFloors();
    rooms = {StaticDruvanRoom};
    // Later on its monsters stay where they are, on squares of theirs.
    if (!StaticDruvanRoom->EnemyTargetGridSquare) StaticDruvanRoom->Build(0, StaticDruvanRoom->SerialNo);
    NumberStandBases();
}

int RoomFloors::StoredRoomType(int floor) {
    // A stored type above kRoomTypes becomes kRoomTypes.
    return std::min(DataStorageHandler::GetIdleModeRoomID(floor), Floors::kRoomTypes);
}

void RoomFloors::BuildHomeFloors(Preview preview) {
    BuildRulerFloor();
    for (int floor = 1; floor < DataStorageHandler::GetMaxFloor(); floor++) {
        // A preview.floor of 0 means no preview: the loop starts at 1, so no floor matches and
        // each gets its stored type. Only then may Trim touch the stored layout; a preview leaves
        // it alone, though its room may have fewer stand bases.
        const Room& room = AddFloor(floor == preview.floor ? preview.roomType : StoredRoomType(floor));
        if (preview.floor == 0)
            StoredLayout::Of(Mode())->Trim(floor, static_cast<int>(room.CharacterStandBases.size()));
    }
    // The call in BuildRulerFloor reached floor 0 alone, because the others did not exist yet.
    NumberStandBases();
    LoadRoomsTreasureInfo();
}

void RoomFloors::NumberStandBases() {
    for (const auto& room : rooms)
        for (const auto& standBase : room->CharacterStandBases) {
            standBase->RoomIndex = room->Index;
            standBase->GameStageMode = Mode();
        }
}

void RoomFloors::LoadRoomsTreasureInfo() {
    // The flag true asks for the left treasure and false for the right one, in the order in which
    // the room takes them.
    for (const auto& room : rooms)
        room->LoadEquipTreasureInfo(DataStorageHandler::GetRoomTreasure(room->Index, true),
                                    DataStorageHandler::GetRoomTreasure(room->Index, false));
}

void RoomFloors::LoadRoomsInfo() {
    const StoredLayout& stored = *StoredLayout::Of(Mode());
    // A floor whose monster text is empty is left as it is, its positions included.
    for (const auto& room : rooms)
        room->SetCharacterStandBaseInfo(Mode(), stored.monsters(room->Index), stored.positions(room->Index));
}

// Writes nothing to the stored layout. A character that has no stand base stays.
void RoomFloors::UpdateRoomMonsterItemInfo(const MonsterItem& monster) {
    for (const auto& room : rooms)
        if (CharacterCore* character = FindOnFloor(*room, monster); character && character->CharacterStandBase)
            room->TakeAway(*character);
}

void RoomFloors::RemoveRoomInfo(const MonsterItem& monster) {
    // The characters must go here, since RemoveRoomMonsterInfo below clears only the stand base
    // and its stored entry.
    UpdateRoomMonsterItemInfo(monster);
    for (const auto& room : rooms)
        for (const auto& base : room->CharacterStandBases)
            if (base->MonsterItem && base->MonsterItem->IsSameAs(monster)) RemoveRoomMonsterInfo(*base);
}

void RoomFloors::SetRoomMonsterInfo(CharacterStandBase& standBase, const MonsterItem& monster) {
    const StoredLayout& stored = *StoredLayout::Of(Mode());
    const int floor = standBase.RoomIndex;
    // Stand bases count from 1 and entries from 0, so stand base 3 owns entry 2.
    const std::string layout = RoomLayout::WithEntry(stored.monsters(floor), standBase.CharacterStandBaseIndex - 1,
                                                     RoomLayout::Entry(monster));
    stored.setMonsters(floor, layout);
    // The empty position text leaves the stand bases where they are. The room sends away whoever
    // stood here before, but it does not place a monster that is still alive on another floor, so
    // that one has to be taken off there first.
    rooms[static_cast<std::size_t>(floor)]->SetCharacterStandBaseInfo(Mode(), layout, "");
}

void RoomFloors::RemoveRoomMonsterInfo(CharacterStandBase& standBase) {
    const StoredLayout& stored = *StoredLayout::Of(Mode());
    const int floor = standBase.RoomIndex;
    // The entry is overwritten and not cut out, so that later ones keep their index: emptying
    // stand base 1 turns "4,8;2,6" into "-1,-1;2,6".
    stored.setMonsters(floor, RoomLayout::WithEntry(stored.monsters(floor), standBase.CharacterStandBaseIndex - 1,
                                                    RoomLayout::kNobody));
    standBase.MonsterNo = 0;
    standBase.MonsterItem = nullptr;
}

CharacterCore* RoomFloors::GetCharacterCoreInRooms(const MonsterItem& monster) const {
    // A 0 in either number counts as no monster, so the search is skipped.
    if (monster.MonsterNo == 0 || monster.BagIndex == 0) return nullptr;
    for (const auto& room : rooms)
        if (CharacterCore* found = FindOnFloor(*room, monster)) return found;
    return nullptr;
}

bool RoomFloors::IsCharacterAlive(const MonsterItem& monster) const {
    // Covers all floors, which is how Room::PlaceMonster keeps a monster from standing in two
    // places.
    return std::ranges::any_of(rooms, [&](const auto& room) { return FindOnFloor(*room, monster) != nullptr; });
}

bool RoomFloors::GetAnyEnemyAlive() const {
    return std::ranges::any_of(rooms, [](const auto& room) { return room->IsEnemyExist(); });
}

void RoomFloors::DestroyEnemies() {
    // Enemies leave through their own death event; their objects are not destroyed here.
    for (const auto& room : rooms)
        for (CharacterCore* hero : room->Characters(CharacterGroup::ENEMY)) hero->DieEventHandler.OnDieEvent();
}

CharacterStandBase* RoomFloors::GetCharacterStandBase(int floor, int position) const {
    // Position counts from 0, unlike CharacterStandBaseIndex: with three stand bases, 2 is the
    // last and 3 gives null. Negative numbers must be refused before the casts, which would make
    // them huge.
    if (floor < 0 || floor >= static_cast<int>(rooms.size()) || position < 0) return nullptr;
    const auto& bases = rooms[static_cast<std::size_t>(floor)]->CharacterStandBases;
    return position < static_cast<int>(bases.size()) ? bases[static_cast<std::size_t>(position)].Get() : nullptr;
}

void RoomFloors::SetAllRoomsCharacterStandBasesObjectEnabling(bool enabling) {
    for (const auto& room : rooms) room->SetRoomCharacterStandBasesObjectEnabling(enabling);
}

void RoomFloors::UpdateAllRoomsCharacterStandBasesPosition() {
    for (const auto& room : rooms) room->UpdateCharacterBasesPosition();
}

void RoomFloors::SetAllRoomsCharacterCenterPosition() {
    for (const auto& room : rooms) room->SetAllCharacterCenterPosition();
}
