#pragma once

#include "modes/CountdownBattle.h"
#include "platform/assets/Templates.h"
#include "stages/DifficultState.h"

class DifficultyTabs;

/// The referee of the robbery: heroes come for the ruler's treasures, and the monsters on its floor must fell them all
/// before the time is up. There are three kinds, each with three difficulties.
class RobberyBattleModeManager : public CountdownBattle {
public:
    Ref<DifficultyTabs> Difficults;
    Ref<Text> TitleText;
    Ref<Text> DifficultText;
    Ref<Text> RecommendMonsterLevelText;
    /// The heroes who will come.
    Ref<SceneObject> Enemy_InfoContent;
    TemplateName EnemyIcon;

    std::vector<Stage> Loading_RobberyStageList;
    Stage LoadingRobberyStageInfo;
    DifficultState ChoosingDifficultState{};

    ::GameStageMode Mode() const override { return ::GameStageMode::RobberyMode; }
    void LoadStage() override;
    void OnStartPressed(GameState state) override;
    /// The time that was used.
    std::string TimeText() const override;
    std::string DifficultyText() const override { return std::string(DifficultyStars(ChoosingDifficultState)); }

    void OnStart() override;

    void Btn_BacktoChooseDifficult();
    void Btn_BacktoBattleScene();

protected:
    GameState BattleState() const override;
    void DetermineWinLose() override;
    std::optional<ServerRequest> Defeat() const override;

private:
    void DefaultDifficult();
    void LoadStageInfo(DifficultState difficulty);
    void SetStageInfoImages();
    void SetInofoText();
    void SetRobberyModeEditToBattle();
    void StartRobbery();
};
