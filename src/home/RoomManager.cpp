/*
 * Keeps the home dungeon in step with what is stored, and passes on what happens in it. On entry
 * it saves the monsters' health, rebuilds the floors if they differ from the stored ones, and
 * renews the monsters if talents or treasures have changed. Deaths go to IdleFall and the wave
 * handler, and the ruler's fall ends the present wave. When floors are rebuilt during a wave, the
 * skills of their monsters are kept in usedUp, so that a monster that returns can't cast again
 * what it has spent.
 */
#include "home/RoomManager.h"

#include <algorithm>
#include <utility>

#include "combat/CharacterCore.h"
#include "combat/Talents.h"
#include "core/state/Items.h"
#include "core/state/Rooms.h"
#include "home/IdleFall.h"
#include "home/IdleModeSpawnEnemyHandler.h"
#include "platform/Log.h"
#include "platform/object/Scenes.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/DruvanCharacterCore.h"
#include "rooms/Room.h"
#include "rooms/RoomLayout.h"
#include "skills/Skill.h"

SCENE_COMPONENT(RoomManager, StaticDruvanRoom)

namespace {

constexpr std::string_view kHomeScene = "GameScene";

/// Stand bases that this room lacks keep their entries for a bigger one.
template <class MakeEntry>
std::string LayoutOf(const Room& room, std::string_view standard, MakeEntry entry) {
    std::string layout(standard);
    // Starts from the standard layout and overwrites the entry of each stand base that exists.
    // Stand bases count from 1 and entries from 0.
    for (const auto& standBase : room.CharacterStandBases)
        layout = RoomLayout::WithEntry(layout, standBase->CharacterStandBaseIndex - 1, entry(*standBase));
    return layout;
}

std::string MonsterEntry(const CharacterStandBase& standBase) {
    const MonsterItem* monster = standBase.MonsterItem.get();
    // An empty stand base may hold no record at all, or one whose numbers are both 0.
    const bool isTaken = monster && (monster->MonsterNo != 0 || monster->BagIndex != 0);
    return isTaken ? RoomLayout::Entry(*monster) : std::string(RoomLayout::kNobody);
}

std::string PositionEntry(const CharacterStandBase& standBase) {
    return RoomLayout::Entry(standBase.Object().WorldPosition());
}

// Puts all that strengthens the monsters into one text, so that a plain comparison shows a change.
// Each floor adds its left and then its right treasure, so a new floor counts as a change too.
std::string Strengthening() {
    const Talents talents = Talents::Stored();
    std::string text = fmt::format("{},{},{},{},{},{}", talents.Attack, talents.Defence, talents.HealthPoint,
                                   talents.Evasion, talents.CriticalRate, talents.CriticalDamage);
    for (int floor = 0; floor < DataStorageHandler::GetMaxFloor(); floor++)
        for (const bool isLeft : {true, false}) {
            const Treasure treasure = DataStorageHandler::GetRoomTreasure(floor, isLeft);
            text += fmt::format(";{},{}", treasure.ID, treasure.Level);
        }
    return text;
}

}  // namespace

void RoomManager::OnCreate() {
    SingletonTool::OnCreate();
    // A second manager stops here, so that it neither takes over as home manager nor follows the
    // scenes.
    if (!IsInstance()) return;
    RoomManagerResolver::SetHomeManager(this);
    Scenes::Loaded().Subscribe(*this, &RoomManager::OnSceneLoaded);
    InitializationRoomInfo();
}

void RoomManager::OnSceneLoaded(const std::string& scene) {
    Object().SetShown(scene == kHomeScene);
}

void RoomManager::InitializationRoomInfo() {
    // Comes first, because the floors and the fighters on them may be replaced below.
    UpdateMonsterItemHealthPointInfo();
    if (!IsAsStored()) BuildHomeFloors();
    const std::string now = Strengthening();
    // On the first call the kept text is empty and the new one never is, so the treasures are
    // loaded then in any case.
    const bool isChanged = std::exchange(strengthening, now) != now;
    if (isChanged) LoadRoomsTreasureInfo();
    // Whoever is in a fight goes on as it is: made anew it could do again what works once.
    const bool areRenewed = isChanged && !GetAnyEnemyAlive();
    for (const auto& room : Rooms())
        for (CharacterCore* monster : room->Characters(CharacterGroup::DRUVAN))
            if (areRenewed || !monster->CharacterStandBase) room->TakeAway(*monster);
}

bool RoomManager::IsAsStored() const {
    return static_cast<int>(Rooms().size()) == DataStorageHandler::GetMaxFloor() &&
           std::ranges::all_of(Rooms(), [](const auto& room) {
               // Floor 0 has no stored room type to match, so only the number of floors and the
               // types above it count.
               return room->Index == 0 || room->SerialNo == StoredRoomType(room->Index);
           });
}

void RoomManager::RecordDeath(CharacterCore& fallen) {
    if (fallen.IsMonster()) IdleFall::Record(fallen);
    if (IdleModeSpawnEnemyHandler* waves = IdleModeSpawnEnemyHandler::Instance()) waves->RecordDeath(fallen);
}

void RoomManager::OnRulerFallen() {
    IdleModeSpawnEnemyHandler* waves = IdleModeSpawnEnemyHandler::Instance();
    // The wave is given up before its heroes are cleared away, so that their going can't count
    // towards a treasure box. The listeners are told in between, while the heroes still stand
    // there.
    if (waves) waves->LoseWave();
    RulerFallen.Raise();
    DestroyEnemies();
    if (waves) waves->WaveCountForDifficulty = 0;
}

void RoomManager::BeginFight() {
    // Without this, a monster that returns in the new fight would get back the spent skills of the
    // last one.
    usedUp.clear();
    for (const auto& room : Rooms()) room->RenewMonsters();
}

void RoomManager::KeepUsedUp(const CharacterCore& leaving) {
    const IdleModeSpawnEnemyHandler* waves = IdleModeSpawnEnemyHandler::Instance();
    if (!leaving.CharacterStandBase || !leaving.MonsterItem || !waves || !waves->IsWaveHere()) return;
    // Shares ownership of the skills, so they outlive the character. Outside a wave nothing is
    // kept, and neither is it for monsters without a stand base. A second departure replaces the
    // first entry.
    usedUp[{leaving.MonsterItem->MonsterNo, leaving.MonsterItem->BagIndex}] = leaving.skills;
}

void RoomManager::TakeUsedUp(CharacterCore& returning) {
    // The entry is taken out of the map, so it serves one return. The returning monster must have
    // its record by now, as it is read without a check.
    const auto left = usedUp.extract({returning.MonsterItem->MonsterNo, returning.MonsterItem->BagIndex});
    if (left.empty()) return;
    for (const auto& skill : returning.skills)
        for (const auto& before : left.mapped())
            if (before->SerialNumber == skill->SerialNumber) skill->CanCastSpell = before->CanCastSpell;
}

/// Heroes go with the floor on which they stand.
void RoomManager::Rebuild(Preview preview) {
    // Skills and heroes have to be looked at before BuildHomeFloors replaces the rooms. Both loops
    // pass over floor 0.
    for (const auto& room : Rooms())
        if (room->Index > 0)
            for (const CharacterCore* monster : room->Characters(CharacterGroup::DRUVAN)) KeepUsedUp(*monster);
    const bool areHeroesGone =
        std::ranges::any_of(Rooms(), [](const auto& room) { return room->Index > 0 && room->IsEnemyExist(); });
    IdleModeSpawnEnemyHandler* waves = IdleModeSpawnEnemyHandler::Instance();
    // Heroes that vanish with their floor weren't beaten, so their wave mustn't earn a treasure
    // box.
    if (waves && areHeroesGone) waves->LoseWave();
    BuildHomeFloors(preview);
}

void RoomManager::PreviewRoomType(int floor, int type) {
    // Floor 0 can't show another room, and leaving here also spares the other floors a rebuild.
    if (floor == 0) return;
    Rebuild({floor, type});
    for (const auto& room : Rooms())
        room->SetCharacterStandBasePosition(DataStorageHandler::GetIdleModeRoomStandBasePositionInfo(room->Index));
}

void RoomManager::SetIdleRoomInfo() {
    for (const auto& room : Rooms()) {
        DataStorageHandler::SetIdleModeRoomID(room->Index, room->SerialNo);
        // Stand bases without a monster are written as well, which clears whoever was stored there
        // before.
        DataStorageHandler::SetIdleModeRoomMonsterInfo(
            room->Index, LayoutOf(*room, DataStorageHandler::kEmptyRoomMonsterInfo, MonsterEntry));
        DataStorageHandler::SetIdleModeRoomStandBasePositionInfo(
            room->Index, LayoutOf(*room, DataStorageHandler::DefaultStandBasePositions(room->Index), PositionEntry));
        DataStorageHandler::SetIdleModeRoomTrapInfo(room->Index, "");
    }
}

void RoomManager::UpdateMonsterItemHealthPointInfo() {
    for (const auto& room : Rooms()) room->SetMonsterItemsHealthpoint();
}

void RoomManager::ResetDruvanPrefab(const TemplateName& druvan) {
    if (!StaticDruvanRoom || !StaticDruvanRoom->DruvanCharacterCore)
        return Log::Error("ResetDruvanPrefab: there is no ruler to replace");
    // The old figure goes before the new one is made in the same room, and the room's reference
    // must follow at once, or it would still name the destroyed one.
    StaticDruvanRoom->DruvanCharacterCore->Object().Destroy();
    SceneObject& ruler = druvan.Create(StaticDruvanRoom->Object());
    StaticDruvanRoom->DruvanCharacterCore = ruler.Get<DruvanCharacterCore>();
}
