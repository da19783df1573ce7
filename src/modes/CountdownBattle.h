#pragma once

#include <vector>

#include "combat/BattleRoster.h"
#include "core/records/Stage.h"
#include "platform/draw/Text.h"

/// The referee of a battle against the clock: the player's monsters on the ruler's floor must fell all heroes in time.
/// When both sides fall together the player has lost.
class CountdownBattle : public BattleRoster {
public:
    /// The time left.
    Ref<Text> ClockText;

    void OnFrame() override;

protected:
    virtual GameState BattleState() const = 0;
    /// The battle has just been decided.
    virtual void DetermineWinLose() = 0;

    /// The heroes are on their way; `margin` seconds after the last one nobody else comes.
    void BeginStage(int timeLimit, const std::vector<SpawnEnemyInfo>& heroes, float margin);
    /// Everyone on the ruler's stand bases fights, and the time runs.
    void BeginFight();

    static std::string FormatTime(float seconds);

    float timeLeft = 60;  ///< seconds

private:
    void Decide(bool isWon);

    bool isCounting = false;
};
