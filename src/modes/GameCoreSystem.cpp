/*
 * Holds the game's state and leads each change of it. On creation it loads the base data and
 * skills, then picks the first state from the scene's name. SetState announces a state, prepares
 * the dungeon for it and closes menus where the state asks for that. OnFrame adds a tick of about
 * a second for the idle mode's fight time and the ruler's return to life.
 */
#include "modes/GameCoreSystem.h"

#include "core/BaseDataLoadingHandler.h"
#include "core/state/Life.h"
#include "flow/GuidedBeginning.h"
#include "flow/PlayMode.h"
#include "home/RoomManager.h"
#include "modes/DungeonPreparation.h"
#include "platform/object/Scenes.h"
#include "platform/object/Time.h"
#include "rooms/DruvanCharacterCore.h"
#include "rooms/Room.h"
#include "screens/flow/GameSceneButtonsController.h"
#include "screens/rooms/traps/TrapBagHandler.h"
#include "skills/SkillManager.h"

SCENE_COMPONENT(GameCoreSystem, Btn_StartStage)

namespace {

GameState FirstMainBattleState() {
    return GuidedBeginning::KnowsBattles() ? GameState::MainBattleMode_Edit : GameState::Tutorial;
}

// Empty for a scene that belongs to no mode; OnCreate then sets no state at all.
std::optional<GameState> FirstState(std::string_view scene) {
    if (scene == "MainScene") return GameState::MainScene;
    if (scene == "BattleScene") return GameState::BattleScene;
    const PlayMode* mode = PlayMode::OfScene(scene);
    if (!mode) return {};
    // Stage mode alone ignores the table's first state, since a player new to battles begins with
    // the tutorial.
    return mode->mode == GameStageMode::StageMode ? FirstMainBattleState() : mode->firstState;
}

}  // namespace

void GameCoreSystem::OnCreate() {
    SingletonTool::OnCreate();
    // An object that didn't become the instance must not load the data or set the state again.
    if (!IsInstance()) return;
    if (BaseDataLoadingHandler* kinds = BaseDataLoadingHandler::Instance()) kinds->LoadBaseDatasFromLocal();
    if (SkillManager* skills = SkillManager::Instance()) skills->LoadSkillInfo();
    const auto first = FirstState(Scenes::ActiveName());
    if (!first) return;
    if (RoomManager* home = RoomManager::Instance(); home && *first == GameState::IdleMode_Edit)
        home->Object().Persist();
    SetState(*first);
}

void GameCoreSystem::SetState(GameState state) {
    // Stored before the events, so that a listener asking for the state gets the new one.
    gameState = state;
    GameStateChanged.Raise(state);
    PrepareDungeon(state);
    // Listeners that need the rooms ready belong here; those of GameStateChanged run before the
    // dungeon is prepared.
    DungeonPrepared.Raise(state);
    if (!Allows(state, Play::Close)) return;
    if (TrapBagHandler* traps = TrapBagHandler::Instance()) traps->Btn_CloseTrapBag();
    GameSceneButtonsController* buttons = GameSceneButtonsController::Instance();
    if (!buttons) return;
    buttons->Is_Start_Battle(false);
    buttons->Is_open_menu(false);
    buttons->Is_Choose_Floor(false);
}

void GameCoreSystem::OnFrame() {
    TimerTickCalculator += Time::Delta();
    if (TimerTickCalculator <= 1) return;
    // Starts from zero and drops the rest: with frames of 0.4 seconds the tick comes at 1.2. One
    // long frame also gives just one tick.
    TimerTickCalculator = 0;
    if (gameState == GameState::IdleMode_Battle)
        DataStorageHandler::SetIdleModeFightTime(DataStorageHandler::GetIdleModeFightTime() + 1);
    if (Allows(Play::Clock)) SetIdleModeDruvanCharacterInfo();
}

void GameCoreSystem::SetIdleModeDruvanCharacterInfo() {
    const RoomManager* home = RoomManager::Instance();
    DruvanCharacterCore* ruler =
        home && !home->Rooms().empty() ? home->Rooms().front()->DruvanCharacterCore.Get() : nullptr;
    // Without a ruler the dead time isn't counted down either.
    if (!ruler) return;
    const int deadSeconds = DataStorageHandler::GetIdleModeDruvanDeadTime();
    ruler->SetDruvanIsAlive(deadSeconds <= 0);
    ruler->IdleModeAttackResultProcessed = deadSeconds > 0;
    // From 2 seconds the ruler is dead for two ticks, while 1 and then 0 are stored, and alive at
    // the third.
    if (deadSeconds > 0) DataStorageHandler::SetIdleModeDruvanDeadTime(deadSeconds - 1);
}
