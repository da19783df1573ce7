// What the start button does in each state.

#include "combat/CharacterCore.h"
#include "core/SoundBase.h"
#include "core/state/Battles.h"
#include "core/state/Life.h"
#include "flow/GuidedBeginning.h"
#include "flow/PlayMode.h"
#include "flow/SceneGate.h"
#include "home/IdleModeSpawnEnemyHandler.h"
#include "home/RoomManager.h"
#include "modes/BattleStart.h"
#include "modes/GameCoreSystem.h"
#include "modes/main/MainBattleHandler.h"
#include "modes/main/StageModeRoomManager.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"
#include "screens/flow/ButtomBar.h"
#include "screens/flow/GameSceneButtonsController.h"
#include "screens/rooms/bag/FloatingBagManager.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"
#include "screens/ruler/fall/DruvanDeadPopUpManager.h"
#include "stages/BossBattleProgress.h"
#include "stages/StageLabel.h"
#include "wallet/LifeCalculateHandler.h"

namespace {

constexpr double kGateRestSeconds = 0.5;

// Floors count from 0, the lowest being the last: with three floors, room 2 is shown.
void ShowLowestFloor(const IRoomManager& floors) {
    if (CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance())
        finger->ShowRoom(static_cast<int>(floors.Rooms().size()) - 1);
}

/// Menus make room for a fight and come back after it.
void SetButtons(bool fights) {
    GameSceneButtonsController* buttons = GameSceneButtonsController::Instance();
    if (!buttons) return;
    buttons->Is_open_menu(!fights);
    buttons->Is_Start_Battle(fights);
    buttons->Is_Choose_Floor(!fights);
}

/// Everyone on the floors takes part.
void SetBossBattleHandlerMonsters(BattleRoster& battle, const IRoomManager& floors) {
    // The roster is built anew from those who stand on the floors now, so nobody from an earlier
    // list stays or counts twice.
    battle.Monsters.clear();
    for (const auto& room : floors.Rooms())
        for (CharacterCore* monster : room->Characters(CharacterGroup::DRUVAN)) battle.Add(*monster);
}

}  // namespace

void GameCoreSystem::SwitchToStageMode() {
    // There may be no stage loaded; that counts as the main battle. Both kinds go to the same
    // scene and differ in the text key handed over.
    const auto stage = DataStorageHandler::GetLoadingBossBattleStageInfo();
    const bool isChallenge = stage && IsChallenge(stage->StageType);
    SceneGate::GoTo(PlayMode::Of(GameStageMode::StageMode).scene,
                    isChallenge ? "StageMode/StageMode_Challenge" : "StageMode/StageMode_MainBattle");
}

// The order of the cases matters: the idle gate comes first, and the tutorial must be asked before
// Play::Begin, or a new player would go straight into the battle. What no case here takes is
// passed to the referee of the current mode.
void GameCoreSystem::Btn_StartStage() {
    if (gameState == GameState::IdleMode_Edit || gameState == GameState::IdleMode_Battle)
        MoveIdleGate();
    else if (gameState == GameState::MainBattleMode_Edit && !GuidedBeginning::KnowsBattles())
        SetState(GameState::MainBattleMode_Tutorial);  // first the player is told what will happen
    else if (Allows(Play::Begin))
        SetStageModeEditToBattle();
    else if (BattleRoster* mode = BattleRoster::Current())
        mode->OnStartPressed(gameState);
}

/// One place on the screen opens and shuts the gate: the second tap of a double one must not undo the first.
void GameCoreSystem::MoveIdleGate() {
    // Both directions set this time. If a tap opens the gate at 10.0, one at 10.3 is ignored and
    // one at 10.5 shuts it again.
    if (Time::RealNow() < gateRestsUntil) return;
    if (gameState == GameState::IdleMode_Edit)
        SetIdleModeEditToBattle();
    else
        EndIdleBattle();
}

void GameCoreSystem::SetIdleModeEditToBattle() {
    RoomManager* home = RoomManager::Instance();
    if (!home) return;
    DruvanDeadPopUpManager* fall = DruvanDeadPopUpManager::Instance();
    // While a time of the ruler's death is stored, the button opens that pop-up instead of the
    // gate.
    if (fall && DataStorageHandler::GetIdleModeDruvanDeadTime() > 0) return fall->Btn_OpenDruvanDeadPopUp();
    // Comes before the sound and the change of state, so a refused start leaves all as it was and
    // the gate need not rest.
    if (BattleStart::RefuseWithoutMonsters(*home, "StageMode/StageMode_OnlineMode")) return;
    SoundBase::PlaySound(SoundBase::DurabilityModeDoorOpenClose);
    ShowLowestFloor(*home);
    const IdleModeSpawnEnemyHandler* waves = IdleModeSpawnEnemyHandler::Instance();
    if (!waves || !waves->IsWaveHere()) home->BeginFight();  // else the last one goes on
    SetState(GameState::IdleMode_Battle);
    gateRestsUntil = Time::RealNow() + kGateRestSeconds;
    SetButtons(true);
    if (ButtomBar* bar = ButtomBar::Instance()) bar->StartBattle();
}

// Can also be called from outside, past the check in MoveIdleGate. The gate rests afterwards all
// the same, so a tap right after it doesn't open it again.
void GameCoreSystem::EndIdleBattle() {
    SetState(GameState::IdleMode_Edit);
    gateRestsUntil = Time::RealNow() + kGateRestSeconds;
    SetButtons(false);
    if (ButtomBar* bar = ButtomBar::Instance()) bar->EndBattle();
}

// Prepares the main battle in a chain: check the monsters, upload the rooms, pay, begin. Each link
// is handed on as a callback, so the battle need not have begun when this returns.
void GameCoreSystem::SetStageModeEditToBattle() {
    const StageModeRoomManager* floors = StageModeRoomManager::Instance();
    // Asked before the payment, because BeginMainBattle can't do without either of them.
    if (!floors || !MainBattleHandler::Instance()) return;
    if (BattleStart::RefuseWithoutMonsters(*floors, "StageMode/StageMode_MainBattle")) return;
    const auto pay = [this] {
        LifeCalculateHandler* life = LifeCalculateHandler::Instance();
        // Without a handler for lives there is nothing to wait for, and the battle begins at once.
        life ? life->PayForBattle(*this, [this] { BeginMainBattle(); }) : BeginMainBattle();
    };
    FloatingBagManager* bag = FloatingBagManager::Instance();
    bag ? bag->UploadRoomInfo(pay) : pay();
}

void GameCoreSystem::BeginMainBattle() {
    const StageModeRoomManager* floors = StageModeRoomManager::Instance();
    MainBattleHandler* battle = MainBattleHandler::Instance();
    // Time may have passed since the button was pressed. State, floors and battle are therefore
    // asked again, and a callback that comes when the state no longer allows a start does nothing.
    if (!Allows(Play::Begin) || !floors || !battle) return;
    SoundBase::PlaySound(SoundBase::BossBattleStartDoorChainSound);
    // The roster is filled before the state changes, so the battle doesn't start with an empty or
    // old list of monsters.
    SetBossBattleHandlerMonsters(*battle, *floors);
    ShowLowestFloor(*floors);
    SetState(GameState::MainBattleMode_Battle);
    SetButtons(true);
    if (BossBattleProgress* clock = BossBattleProgress::Instance()) clock->IsStart = true;
}
