/*
 * Builds the floors of a head-hunting stage and puts the defenders on them.
 * SetHeadHuntingSceneRoomsInfo removes the earlier floors, adds a room for each type that the
 * stage lists, prepares the last one for the heroes, empties the roster and then spawns the
 * monsters. SpawnMonster also adds each to the roster, if there is one, and that is where
 * HeadHuntingManager looks for a winner. The whole runs again when another difficulty is chosen.
 */
#include "modes/hunt/HeadHuntingRoomManager.h"

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/records/HeadHuntingStage.h"
#include "heroes/TeamTemplates.h"
#include "platform/Log.h"
#include "protocol/Floors.h"
#include "rooms/InstantiateCharacters.h"
#include "rooms/Room.h"
#include "rooms/RoomBoundary.h"
#include "skills/SkillManager.h"

SCENE_COMPONENT(HeadHuntingRoomManager)

namespace {

constexpr float kBetweenHeroes = 1.5f;
// Seen from the floor's upper edge: on the stairs, then in three rows.
constexpr float kStairs = -8.3f;
constexpr float kFrontRow = -6.6f;
// The rows stand at -6.6, -7.35 and -8.1, so even the last is above the stairs at -8.3.
constexpr float kBetweenRows = 0.75f;
constexpr float kStairsWidth = 0.35f;

/// The hero team walks in row by row, and everyone forms up at a place of its own.
void MakeRoomForTeam(Room& room) {
    // Floors go downwards: room 2 has its upper edge at -2 * kHeight.
    const float top = -Floors::kHeight * static_cast<float>(room.Index);
    room.EnemySpawnTargetPoints1.clear();
    room.EnemySpawnTargetPoints2.clear();
    for (int place = 0; place < 3 * TeamTemplates::kRowLength; ++place) {
        // Subtracting half a row centres it on x = 0. In a row of five, place 7 would be in column
        // 7 % 5 - 2 = 0 and row 7 / 5 = 1.
        const auto column = static_cast<float>(place % TeamTemplates::kRowLength - TeamTemplates::kRowLength / 2);
        const auto row = static_cast<float>(place / TeamTemplates::kRowLength);
        room.EnemySpawnTargetPoints1.push_back({column * kStairsWidth, top + kStairs});
        // Both lists are filled in step: the same index gives a hero's point on the stairs and its
        // place in the formation.
        room.EnemySpawnTargetPoints2.push_back({column * kBetweenHeroes, top + kFrontRow - row * kBetweenRows});
    }
}

// For a defender without records of its own: the level comes from the stage, the skills from the
// kind.
std::shared_ptr<MonsterItem> OrdinaryMonster(const BaseData& kind, int level) {
    auto monster = std::make_shared<MonsterItem>();
    monster->Level = level;
    monster->SkillSerialNumbers = SkillManager::GetMonsterItemSkillSerialNumbers(kind);
    monster->SkillLevels = SkillManager::GetMonsterItemSkillLevels(kind);
    return monster;
}

}  // namespace

void HeadHuntingRoomManager::OnCreate() {
    SingletonTool::OnCreate();
    // Only the object that became the instance registers itself, so a duplicate can't take over
    // the scene.
    if (IsInstance()) RoomManagerResolver::SetSceneManager(this);
}

void HeadHuntingRoomManager::SetHeadHuntingSceneRoomsInfo(const HeadHuntingStage& stage) {
    RemoveFloors();
    for (const int type : stage.RoomNoArray.value_or(std::vector<int>())) {
        // A type out of range still gives a floor, which keeps the floor numbers of the defenders
        // right: 0 becomes 1.
        Room& room = AddFloor(std::clamp(type, 1, Floors::kRoomTypes));
        room.SetRoomCharacterStandBasesObjectEnabling(false);
    }
    // A stage without a room list ends here, since back() needs at least one room.
    if (Rooms().empty()) return;
    MakeRoomForTeam(*Rooms().back());
    if (BattleRoster* roster = BattleRoster::Current()) {
        // Must happen before the spawning below, which fills the list again. Monsters left from
        // the stage before would keep the raid from being won.
        roster->Monsters.clear();
        roster->DefeatedEnemiesIDList.clear();
    }
    for (const auto& defender : stage.SpawnHeadHuntingMonsterInfos) SpawnMonster(defender);
}

void HeadHuntingRoomManager::SpawnMonster(const SpawnHeadHuntingMonsterInfo& defender) {
    // With three floors, 0 to 2 are valid. A wrong entry is logged and left out, and the others
    // still appear.
    if (defender.FloorID < 0 || defender.FloorID >= static_cast<int>(Rooms().size()))
        return Log::Error("no floor {} for monster {}", defender.FloorID, defender.MonsterNo);
    Room& room = *Rooms()[static_cast<std::size_t>(defender.FloorID)];
    // Kind and item are used only as a pair. If either is missing, both come from MonsterNo, so
    // the two never mix.
    const bool hasRecords = defender.MonsterDetailNo != 0 && defender.baseData && defender.monsterItem;
    const auto kind =
        hasRecords ? defender.baseData : BaseDataLoadingHandler::Instance()->GetMonsterBaseData(defender.MonsterNo);
    CharacterCore& monster = InstantiateCharacters::InstantiateProcess(
        {.baseData = kind,
         .monsterItem = hasRecords ? defender.monsterItem : OrdinaryMonster(*kind, defender.Level),
         .statsMode = Mode()},
        room, room.Inside({defender.PositionX, defender.PositionY}));
    monster.PatrolGridSquare = room.GridSystem.GetMonsterSquare(monster.Position());
    monster.GameStageMode = Mode();
    if (defender.IsBoss != 0) monster.Figure.ShowAsBoss();
    if (BattleRoster* roster = BattleRoster::Current()) roster->Add(monster);
}
