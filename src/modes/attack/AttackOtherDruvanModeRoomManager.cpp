/*
 * Builds the single floor that a raid is fought on and fills it from what is stored about the
 * defender. InitializationRoomInfo must come first: it adds the room and then its treasures, and
 * LoadRoomsInfo later puts the stand bases and monsters in. The number of the attacked floor
 * chooses which stored data is read, while the room itself is reached as the front one.
 */
#include "modes/attack/AttackOtherDruvanModeRoomManager.h"

#include "core/records/Treasure.h"
#include "core/state/Rooms.h"
#include "core/state/Values.h"
#include "modes/attack/DefenderDungeon.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Floors.h"
#include "protocol/ItemNumbers.h"
#include "rooms/Room.h"
#include "rooms/RoomBoundary.h"
#include "rooms/RoomLayout.h"
#include "rooms/StoredLayout.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(AttackOtherDruvanModeRoomManager, StaticDruvanRoom)

void AttackOtherDruvanModeRoomManager::OnCreate() {
    SingletonTool::OnCreate();
    // A second object of this kind doesn't replace the manager that the scene already has.
    if (IsInstance()) RoomManagerResolver::SetSceneManager(this);
}

void AttackOtherDruvanModeRoomManager::InitializationRoomInfo() {
    // A repeated call must not add a second floor.
    if (!Rooms().empty()) return;
    SetPVPSceneRoomsInfo();
    LoadPVPRoomsTreasureInfo();
}

void AttackOtherDruvanModeRoomManager::SetPVPSceneRoomsInfo() {
    const int floor = GetPvPAttackFloorNo();
    // Floors 1 and 2 are ordinary rooms; any other number gives the ruler's floor.
    if (floor < 1 || floor > 2) return BuildRulerFloor();
    // The ruler's room that stands in the scene makes way for the one added next.
    if (StaticDruvanRoom) StaticDruvanRoom->Object().Destroy();
    Room& room = AddFloor(std::min(GetPvPModeRoomID(floor), Floors::kRoomTypes));
    // No ruler sits here: whoever gets through leaves by the passage.
    if (room.EnemyTargetGridSquare) room.EnemyTargetGridSquare->GridType = GridType::RoomProtal;
    // How many stand bases fit is known once the room exists, so the stored layout is trimmed
    // after AddFloor and before the bases are numbered.
    StoredLayout::Of(Mode())->Trim(floor, static_cast<int>(room.CharacterStandBases.size()));
    NumberStandBases();
}

void AttackOtherDruvanModeRoomManager::LoadRoomsInfo() {
    if (Rooms().empty()) return;
    const int floor = GetPvPAttackFloorNo();
    // The room is the front one, but monsters and positions are looked up by the real number of
    // the floor.
    Rooms().front()->SetCharacterStandBaseInfo(Mode(), GetPvPModeRoomMonsterInfo(floor),
                                               GetPVPStandBasePositionInfo(floor));
}

std::string AttackOtherDruvanModeRoomManager::GetPVPStandBasePositionInfo(int target_floor_no) {
    std::string stored = GetPvPModeRoomStandBasePositionInfo(target_floor_no);
    if (target_floor_no == 0) return stored;
    std::vector<std::string> moved;
    for (const auto entry : Split(std::string_view(stored), ";")) {
        const auto place = RoomLayout::ReadPosition(entry);
        // For floor 2, two floor heights are added to y, and x stays as it is. An entry that can't
        // be read is passed on unchanged, so the number and order of the entries remain.
        moved.push_back(place ? fmt::format("{:.3f},{:.3f}", place->x,
                                            place->y + Floors::kHeight * static_cast<float>(target_floor_no))
                              : std::string(entry));
    }
    return fmt::format("{}", fmt::join(moved, ";"));
}

void AttackOtherDruvanModeRoomManager::LoadPVPRoomsTreasureInfo() {
    constexpr std::size_t kPlaces = 6;
    const std::string stored = GetPvPEquipTreasure();
    std::vector<Treasure> treasures;
    // The stored numbers are item numbers; taking off kTreasures gives the treasure's ID. Entries
    // that aren't numbers don't count towards the six places.
    for (const auto item : Split(std::string_view(stored), ","))
        if (const auto number = Numbers::TryInt(item)) treasures.emplace_back().ID = *number - ItemNumbers::kTreasures;
    // Must come before the loops below, which read six places without asking. With fewer, the room
    // gets no treasures at all.
    if (treasures.size() < kPlaces) return Log::Error("(ERROR) PVPRoomsTreasureInfo 長度低於6，直接強制結束");
    const auto levels = DefenderDungeon::TreasureLevels();
    for (std::size_t i = 0; i < kPlaces; ++i) treasures[i].Level = levels[i];
    // Each floor owns two neighbouring places: floor 0 has 0 and 1, floor 1 has 2 and 3, floor 2
    // has 4 and 5. The clamp keeps the index inside the six.
    const auto left = static_cast<std::size_t>(std::clamp(GetPvPAttackFloorNo(), 0, 2)) * 2;
    Rooms().front()->LoadEquipTreasureInfo(treasures[left], treasures[left + 1]);
}
