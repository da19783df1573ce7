#pragma once

#include <memory>

#include "core/records/TrialStage.h"
#include "modes/CountdownBattle.h"

class EnemyAvatar;
class StageResultPopup;

/// The referee of the daily trial: one great enemy with its companions. What counts is the damage that the monsters do
/// in the time they have.
class TrialChallengeHandler : public CountdownBattle {
public:
    Ref<EnemyAvatar> BossAvater;
    Ref<Text> DamageText;
    Ref<::StageResultPopup> StageResultPopup;

    std::shared_ptr<TrialStage> TrialStageInfo;
    float TotalDamage = 0;

    ::GameStageMode Mode() const override { return ::GameStageMode::TrialMode; }
    void LoadStage() override;
    void OnStartPressed(GameState state) override;
    /// The seconds that were left.
    std::string TimeText() const override;
    std::string DifficultyText() const override;

    void OnStart() override;

    void Btn_BackToBattleScene();

protected:
    GameState BattleState() const override;
    void DetermineWinLose() override;
    void OnHeroJoined(CharacterCore& hero) override;
    std::optional<ServerRequest> Defeat() const override;

private:
    void BeginTrial();
    void SetOrdealStage();
    ServerRequest Result(float clear_time) const;
    void ShowResult(float clear_time);
};
