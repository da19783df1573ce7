/*
 * Brings the battle mode and the rooms into line with a new game state. PrepareDungeon asks
 * PlayState what the state allows and runs the matching steps, the battle mode first and the rooms
 * after it. The steps aren't exclusive: a state that allows several gets them all, in the order
 * written.
 */
#include "modes/DungeonPreparation.h"

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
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

// The rooms are initialized and loaded first; only then are the stand bases switched on and
// placed, and the characters shown.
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

// The counterpart of PrepareEdit: the stand bases are switched off and characters take centre
// positions instead.
void PrepareBattle(IRoomManager& manager) {
    manager.SetAllRoomsCharacterStandBasesObjectEnabling(false);
    manager.SetAllRoomsCharacterCenterPosition();
    for (const auto& room : manager.Rooms()) ShowEverybody(*room);
}

void DimLight(const IRoomManager& manager) {
    for (const auto& room : manager.Rooms())
        if (RoomPicture* picture = room->Get<RoomPicture>()) picture->SetForBattle(true);
}

}  // namespace

void PrepareDungeon(GameState state) {
    if (BattleRoster* mode = BattleRoster::Current()) {
        if (PlayState::Allows(state, Play::ToEdit)) mode->GoToEdit();
        if (PlayState::Allows(state, Play::Load)) mode->LoadStage();
        // Runs for every state, and after LoadStage, so that it finds the stage already loaded.
        mode->Foresee();
    }
    IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    // Without a room manager the battle mode has still been prepared above.
    if (!manager) return;
    if (PlayState::Allows(state, Play::Edit)) PrepareEdit(*manager);
    if (PlayState::Allows(state, Play::Fight)) PrepareBattle(*manager);
    if (PlayState::Allows(state, Play::Slow)) DimLight(*manager);  // not when the dungeon only receives visitors
    // PrepareEdit makes no such call, so this state asks for the centre positions itself, after
    // the stand bases were placed.
    if (state == GameState::HeadHunting_Edit) manager->SetAllRoomsCharacterCenterPosition();
}
