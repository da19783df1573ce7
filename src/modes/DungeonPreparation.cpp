#include "modes/DungeonPreparation.h"

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "platform/object/SceneObject.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "rooms/RoomManager.h"

namespace {

constexpr GameStates kModeGoesToEdit = {GameState::HeadHunting_Edit, GameState::RobberyBattleMode_Edit,
                                        GameState::PvP_Edit, GameState::Trial_Edit};
constexpr GameStates kModeLoadsStage = {GameState::MainBattleMode_Battle, GameState::RobberyBattleMode_Battle,
                                        GameState::Trial_Battle};
constexpr GameStates kArranging = {GameState::IdleMode_Edit, GameState::MainBattleMode_Edit,
                                   GameState::RobberyBattleMode_Edit, GameState::PvP_Edit, GameState::Trial_Edit};
constexpr GameStates kFighting = {GameState::IdleMode_Battle, GameState::MainBattleMode_Battle,
                                  GameState::RobberyBattleMode_Battle, GameState::PvP_Battle, GameState::Trial_Battle};

void ShowEverybody(const Room& room) {
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (CharacterCore* fighter : room.Characters(group)) fighter->Object().SetShown(true);
}

void PrepareEdit(IRoomManager& manager, GameState state) {
    manager.InitializationRoomInfo();
    if (RoomManager* home = RoomManager::Instance(); home && state == GameState::IdleMode_Edit)
        home->UpdateMonsterItemHealthPointInfo();
    manager.LoadRoomsInfo();
    manager.SetAllRoomsCharacterStandBasesObjectEnabling(true);
    manager.UpdateAllRoomsCharacterStandBasesPosition();
    for (const auto& room : manager.Rooms()) {
        ShowEverybody(*room);
        room->SetBackgroundSpr();
    }
}

void PrepareBattle(IRoomManager& manager) {
    manager.SetAllRoomsCharacterStandBasesObjectEnabling(false);
    manager.SetAllRoomsCharacterCenterPosition();
    for (const auto& room : manager.Rooms()) ShowEverybody(*room);
}

}  // namespace

void PrepareDungeon(GameState state) {
    if (BattleRoster* mode = BattleRoster::Current()) {
        if (kModeGoesToEdit.Contain(state)) mode->GoToEdit();
        if (kModeLoadsStage.Contain(state)) mode->LoadStage();
    }
    IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    if (!manager) return;
    if (kArranging.Contain(state)) PrepareEdit(*manager, state);
    if (kFighting.Contain(state)) PrepareBattle(*manager);
    if (state == GameState::HeadHunting_Edit) manager->SetAllRoomsCharacterCenterPosition();
}
