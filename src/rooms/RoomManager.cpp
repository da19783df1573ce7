/*
 * Manages the player's own floors. The accepted instance registers itself as home manager, builds
 * the floors and from then on shows them only in the home scene. SetIdleRoomInfo copies what
 * stands on the floors into storage, whereas PreviewRoomType rebuilds them and stores nothing.
 */
#include "rooms/RoomManager.h"

#include "core/DataStorageHandler.h"
#include "platform/Log.h"
#include "platform/object/Scenes.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/DruvanCharacterCore.h"
#include "rooms/Room.h"
#include "rooms/RoomLayout.h"

SCENE_COMPONENT(RoomManager, StaticDruvanRoom)

namespace {

constexpr std::string_view kHomeScene = "GameScene";

template <class MakeEntry>
std::string LayoutOf(const Room& room, MakeEntry entry) {
    std::vector<std::string> entries;
    // Every stand base gives an entry, even an empty one, so that an entry's index is also that of
    // its stand base.
    for (const auto& standBase : room.CharacterStandBases) entries.push_back(entry(*standBase));
    return fmt::format("{}", fmt::join(entries, ";"));
}

std::string MonsterEntry(const CharacterStandBase& standBase) {
    const MonsterItem* monster = standBase.MonsterItem.get();
    // A record with 0 in both numbers counts as empty and is written as "-1,-1".
    const bool isTaken = monster && (monster->MonsterNo != 0 || monster->BagIndex != 0);
    return isTaken ? RoomLayout::Entry(*monster) : std::string(RoomLayout::kNobody);
}

std::string PositionEntry(const CharacterStandBase& standBase) {
    return RoomLayout::Entry(standBase.Object().WorldPosition());
}

}  // namespace

void RoomManager::OnCreate() {
    SingletonTool::OnCreate();
    // A surplus instance must stop here, or it would take the place of the home manager.
    if (!IsInstance()) return;
    RoomManagerResolver::SetHomeManager(this);
    Scenes::Loaded().Subscribe(*this, &RoomManager::OnSceneLoaded);
    InitializationRoomInfo();
}

void RoomManager::OnSceneLoaded(const std::string& scene) {
    const bool isHome = scene == kHomeScene;
    Object().SetShown(isHome);
    if (isHome) LoadRoomsTreasureInfo();
}

void RoomManager::PreviewRoomType(int floor, int type) {
    // Floor 0 keeps its room. BuildHomeFloors would also take 0 for no preview and trim the stored
    // layout.
    if (floor == 0) return;
    BuildHomeFloors({floor, type});
    // The rebuilt rooms have new stand bases, which still need their stored positions.
    for (const auto& room : Rooms())
        room->SetCharacterStandBasePosition(DataStorageHandler::GetIdleModeRoomStandBasePositionInfo(room->Index));
}

void RoomManager::SetIdleRoomInfo() {
    for (const auto& room : Rooms()) {
        // Types, monsters and positions are all taken from the floors as they are now, and replace
        // what was stored.
        DataStorageHandler::SetIdleModeRoomID(room->Index, room->SerialNo);
        DataStorageHandler::SetIdleModeRoomMonsterInfo(room->Index, LayoutOf(*room, MonsterEntry));
        DataStorageHandler::SetIdleModeRoomStandBasePositionInfo(room->Index, LayoutOf(*room, PositionEntry));
        DataStorageHandler::SetIdleModeRoomTrapInfo(room->Index, "");
    }
}

void RoomManager::UpdateMonsterItemHealthPointInfo() {
    for (const auto& room : Rooms()) room->SetMonsterItemsHealthpoint();
}

void RoomManager::ResetDruvanPrefab(const TemplateName& druvan) {
    if (!StaticDruvanRoom || !StaticDruvanRoom->DruvanCharacterCore)
        return Log::Error("ResetDruvanPrefab: there is no ruler to replace");
    // The successor is made under the same room object, and the room's reference must then move on
    // to it, since the old one belongs to a destroyed ruler.
    StaticDruvanRoom->DruvanCharacterCore->Object().Destroy();
    SceneObject& ruler = druvan.Create(StaticDruvanRoom->Object());
    StaticDruvanRoom->DruvanCharacterCore = ruler.Get<DruvanCharacterCore>();
}
