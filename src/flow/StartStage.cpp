// What the start button does in each state.

#include "combat/CharacterCore.h"
#include "core/LifeCalculateHandler.h"
#include "core/state/Battles.h"
#include "flow/GameCoreSystem.h"
#include "flow/GameSceneButtonsController.h"
#include "flow/SceneGate.h"
#include "flow/popups/Message.h"
#include "grid/CustomizedFingerEvent.h"
#include "platform/sound/Sound.h"
#include "platform/text/Terms.h"
#include "rooms/Room.h"
#include "rooms/StageModeRoomManager.h"
#include "rooms/bag/FloatingBagManager.h"
#include "stages/BossBattleProgress.h"
#include "stages/MainBattleHandler.h"
#include "stages/StageLabel.h"

namespace {

constexpr int kLifeForABattle = 5;

void ShowNoMonsterPopup(std::string_view modeTerm) {
    Message::Show(Terms::Fill("Popup/CannotStartBattle", "xx", Terms::Find(modeTerm)));
}

/// Everyone on the floors takes part.
void SetBossBattleHandlerMonsters(BattleRoster& battle, const IRoomManager& floors) {
    // The roster is built anew, so nobody from an earlier call stays in it.
    battle.Monsters.clear();
    for (const auto& room : floors.Rooms())
        for (CharacterCore* monster : room->Characters(CharacterGroup::DRUVAN)) battle.Add(*monster);
}

}  // namespace

void GameCoreSystem::SwitchToStageMode() {
    const auto stage = DataStorageHandler::GetLoadingBossBattleStageInfo();
    // Without a stored stage, the gate bears the title of the main battle.
    const bool isChallenge = stage && IsChallenge(stage->StageType);
    SceneGate::GoTo("GameScene_MainBattle",
                    isChallenge ? "StageMode/StageMode_Challenge" : "StageMode/StageMode_MainBattle");
}

// In every state but the main battle's edit state the button does nothing.
void GameCoreSystem::Btn_StartStage() {
    if (gameState == GameState::MainBattleMode_Edit) SetStageModeEditToBattle();
}

// Checks that at least one floor has a monster, lets the bag upload the rooms and goes on in
// BeginMainBattle when the bag calls back. Without a bag the battle begins at once. Without
// monsters the player gets a message and the state stays as it is.
void GameCoreSystem::SetStageModeEditToBattle() {
    const StageModeRoomManager* floors = StageModeRoomManager::Instance();
    MainBattleHandler* battle = MainBattleHandler::Instance();
    if (!floors || !battle) return;
    if (std::ranges::none_of(floors->Rooms(), [](const auto& room) { return room->IsMonsterExist(); }))
        return ShowNoMonsterPopup("StageMode/StageMode_MainBattle");
    const auto begin = [this] { BeginMainBattle(); };
    FloatingBagManager* bag = FloatingBagManager::Instance();
    bag ? bag->UploadRoomInfo(begin) : begin();
}

void GameCoreSystem::BeginMainBattle() {
    const StageModeRoomManager* floors = StageModeRoomManager::Instance();
    MainBattleHandler* battle = MainBattleHandler::Instance();
    // The bag may call back long after the button was pressed, so state and objects are checked
    // afresh. A second call after the battle has begun ends here and takes no lives again.
    if (gameState != GameState::MainBattleMode_Edit || !floors || !battle) return;
    Sound::Play("BossBattleStartDoorChainSound");
    // Filled before SetState, so that the roster is complete when GameStateChanged reaches its
    // subscribers.
    SetBossBattleHandlerMonsters(*battle, *floors);
    // Turns the view to the last floor, which is index 2 of three.
    if (CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance())
        finger->ShowRoom(static_cast<int>(floors->Rooms().size()) - 1);
    SetState(GameState::MainBattleMode_Battle);
    // Buttons, clock and life handler are each optional; the battle begins without them.
    if (GameSceneButtonsController* buttons = GameSceneButtonsController::Instance()) {
        buttons->Is_open_menu(false);
        buttons->Is_Start_Battle(true);
        buttons->Is_Choose_Floor(false);
    }
    if (BossBattleProgress* clock = BossBattleProgress::Instance()) clock->IsStart = true;
    // Lives are taken only after all checks, so a refused start costs nothing.
    if (LifeCalculateHandler* life = LifeCalculateHandler::Instance()) life->PHP_UpdateLifeInfo(-kLifeForABattle, 0);
}
