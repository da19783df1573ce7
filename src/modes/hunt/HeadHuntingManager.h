#pragma once

#include "combat/BattleRoster.h"
#include "core/records/HeadHuntingStage.h"
#include "heroes/HeroTeamMode.h"
#include "platform/draw/Text.h"
#include "rewards/Grant.h"
#include "stages/DifficultState.h"

class DifficultyTabs;
class DropRatePanel;
class StageResultPopup;

/// A monster that fell while it defended a floor.
struct HeadHuntingModeDefeatedMonsterInfo {
    int FloorID = 0;
    int MonsterNo = 0;
};

/// The referee of head-hunting. The player chooses a difficulty, puts a team of heroes together and sends it against
/// the stage's monsters: it wins when none of them is left, and has lost when all heroes have fallen.
class HeadHuntingManager : public BattleRoster, public HeroTeamMode {
public:
    Ref<SceneObject> HuntingUI;
    Ref<DifficultyTabs> Difficults;
    Ref<DropRatePanel> HeadHuntingInfo;
    Ref<Text> RecommendMonsterLevel;
    /// The level at which every hero fights.
    Ref<Text> EnemyLevel;
    Ref<Text> StageName;
    // Who still stands.
    Ref<Text> HeroesLeft;
    Ref<Text> MonstersLeft;
    Ref<::StageResultPopup> StageResultPopup;

    std::vector<HeadHuntingStage> Loading_HeadHuntingStageList;
    HeadHuntingStage CurrentStage;
    DifficultState ChoosingDifficultState{};
    std::vector<HeadHuntingModeDefeatedMonsterInfo> HeadHuntingModeDefeatedMonsterInfoList;
    float HeadHuntingTime = 0;  ///< seconds that the raid has lasted

    /// That of the open scene, or none.
    static HeadHuntingManager* Instance();

    ::GameStageMode Mode() const override { return ::GameStageMode::HeadHuntMode; }
    void GoToEdit() override;
    void OnStartPressed(GameState state) override;
    std::string TimeText() const override;
    std::string DifficultyText() const override;

    std::string StoredTeam() const override;
    void StoreTeam(std::span<const int> team) override;
    TeamTemplates::Choice RecommendedTeam(const TeamTemplates::Heroes& heroes) const override;
    void OnTeamView(TeamView view) override;

    void OnStart() override;
    void OnFrame() override;

    void GoToHuntingBattle(const std::vector<int>& enemy_data_list);

    void Btn_BacktoChooseDifficult();
    void Btn_BacktoBattleScene();
    void Btn_GetRewardItem();

    // The fallen as the server reads them.
    /// "7,2;3,1": kinds in the order in which they first fell, with how many.
    std::string SetDefeatedEnemiesIDListToPHPString() const;
    /// "0,12;1,30": floor and kind of each.
    std::string SetDefeatedMonstersIDListToPHPString() const;

protected:
    void OnMonsterFallen(CharacterCore& monster) override;
    std::optional<ServerRequest> Defeat() const override;

private:
    void DefaultDifficult();
    void LoadStageInfo(DifficultState difficulty);
    void SetHeadHuntingModeEditToBattle();
    void SpawnAllEnemies(const std::vector<int>& enemy_data_list);
    void SpawnEnemyToSpecificPosition(int pos_index, int enemy_no);
    void CheckWinLose();
    void CheckTimeOutAbility();
    void End(float clearTime);
    ServerRequest Result(float clear_time) const;
    void PHP_GetHeadHuntingStageResult(float clear_time);
    void ShowResult(const Grant& spoils, bool isWon);

    bool IsCalculatingHeadHuntingTime = false;
    Grant rewards;
};
