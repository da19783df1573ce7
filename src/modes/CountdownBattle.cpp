/*
 * Runs a timed battle from stage to verdict. BeginStage sets the clock, BeginFight gathers the
 * monsters and lets it run, and OnFrame then looks for a winner until Decide records one and calls
 * the mode's own DetermineWinLose.
 */
#include "modes/CountdownBattle.h"

#include "combat/CharacterCore.h"
#include "flow/PlayState.h"
#include "platform/object/Time.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "screens/flow/GameSceneButtonsController.h"

void CountdownBattle::BeginStage(int timeLimit, const std::vector<SpawnEnemyInfo>& heroes, float margin) {
    IsWin = IsLose = false;
    timeLeft = static_cast<float>(timeLimit);
    AwaitHeroes(heroes, margin);
}

void CountdownBattle::BeginFight() {
    isCounting = true;
    Monsters.clear();
    Enemies.clear();
    DefeatedEnemiesIDList.clear();
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    // Leaves Monsters empty, which OnFrame counts as a loss once the battle state is reached.
    if (!manager || manager->Rooms().empty()) return;
    for (const auto& base : manager->Rooms().front()->CharacterStandBases)
        if (base->CharacterCore) Add(*base->CharacterCore);
}

void CountdownBattle::OnFrame() {
    // The time is taken off only while counting, since && skips the right side otherwise.
    const bool isTimeUp = isCounting && (timeLeft -= Time::Delta()) < 0;
    if (isTimeUp) timeLeft = 0;
    if (ClockText) ClockText->text = FormatTime(timeLeft);
    const PlayState* game = PlayState::Instance();
    if (IsDecided() || !game || game->State() != BattleState()) return;
    // Tested before the heroes, so a tie or a last blow after time ran out is a loss.
    if (isTimeUp || Monsters.empty())
        Decide(false);
    else if (AreHeroesBeaten())
        Decide(true);
}

void CountdownBattle::Decide(bool isWon) {
    (isWon ? IsWin : IsLose) = true;
    isCounting = false;
    Time::SetScale(1);
    GameSceneButtonsController::AwaitResult();
    DetermineWinLose();
}

std::string CountdownBattle::FormatTime(float seconds) {
    // Cuts fractions: 125.7 seconds show as "02:05".
    const int whole = static_cast<int>(seconds);
    return fmt::format("{:02}:{:02}", whole / 60, whole % 60);
}
