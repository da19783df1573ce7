#include "modes/DungeonPreparation.h"

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "flow/PlayMode.h"
#include "flow/PlayState.h"
#include "platform/object/SceneObject.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "rooms/RoomPicture.h"

namespace {

void ShowEverybody(const Room& room) {
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (CharacterCore* fighter : room.Characters(group)) fighter->Object().SetShown(true);
}

void PrepareEdit(IRoomManager& manager) {
    manager.InitializationRoomInfo();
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
    const bool isOpenHouse = PlayMode::Now().mode == GameStageMode::IdleMode;
    for (const auto& room : manager.Rooms()) {
        ShowEverybody(*room);
        if (RoomPicture* picture = room->Get<RoomPicture>()) picture->SetForBattle(!isOpenHouse);
    }
}

}  // namespace

void PrepareDungeon(GameState state) {
    if (BattleRoster* mode = BattleRoster::Current()) {
        if (PlayState::Allows(state, Play::ToEdit)) mode->GoToEdit();
        if (PlayState::Allows(state, Play::Load)) mode->LoadStage();
        mode->Foresee();
    }
    IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    if (!manager) return;
    if (PlayState::Allows(state, Play::Edit)) PrepareEdit(*manager);
    if (PlayState::Allows(state, Play::Fight)) PrepareBattle(*manager);
    if (state == GameState::HeadHunting_Edit) manager->SetAllRoomsCharacterCenterPosition();
}
