#pragma once

#include "combat/BattleRoster.h"
#include "heroes/HeroTeamMode.h"
#include "platform/object/SceneObject.h"
#include "rewards/Grant.h"

class EnemyAllDiePopup;
class StageResultPopup;

/// A monster that fell while it defended its ruler.
struct PVPModeDefeatedMonsterInfo {
    int CharacterStandBaseIndex = 0;
    int MonsterNo = 0;
    int MonsterBagIndex = 0;
};

/// The referee of a raid on another ruler's floor. The player's heroes come in three rows; they win when no defender is
/// left or the ruler is struck. After a defeat the player can send some of them again, once for a video and once for
/// diamonds.
class AttackOtherDruvanHandler : public BattleRoster, public HeroTeamMode {
public:
    Ref<EnemyAllDiePopup> AddNewEnemyPopup;
    Ref<::StageResultPopup> StageResultPopup;
    /// What the raid costs; hidden when it is free.
    Ref<SceneObject> CostTicket;

    std::vector<PVPModeDefeatedMonsterInfo> PVPModeDefeatedMonsterInfoList;
    std::vector<int> ContinueEnemyDataList;  ///< who would come again
    bool HasUsedContinue = false;            ///< the offer was declined
    float PVPBattleTime = 0;                 ///< seconds

    static AttackOtherDruvanHandler* Instance();

    ::GameStageMode Mode() const override { return ::GameStageMode::AttackOtherDruvanMode; }
    void OnStartPressed(GameState state) override;
    void OnRulerFallen() override { SetStageWin(); }
    std::string TimeText() const override;

    std::string StoredTeam() const override;
    void StoreTeam(std::span<const int> team) override;
    TeamTemplates::Choice RecommendedTeam(const TeamTemplates::Heroes& heroes) const override;

    void OnStart() override;
    void OnFrame() override;

    /// Defenders are left whom the heroes could meet again.
    bool CanContinue() const;
    void ContinuePVPBattle();

    /// Shows the floor without the editor.
    void Btn_BacktoMonsterInfo();
    void Btn_BacktoBattleScene();
    void Btn_GetRewardItem();

    // As the server reads the fallen.
    /// "7,2;3,1": heroes in the order in which they first fell, with how many.
    std::string SetDefeatedEnemiesIDListToPHPString() const;
    /// "2,1,14,105;2,3,9,33": floor, stand base, place in the bag and kind of each defender.
    std::string SetPVPModeDefeatedMonstersIDListToPHPString() const;

protected:
    void OnMonsterFallen(CharacterCore& monster) override;
    std::optional<ServerRequest> Defeat() const override;
    virtual void GoToPvPBattle(const std::vector<int>& team);
    virtual void StartBattle(const std::vector<int>& team);
    /// Pays for the raid; it begins when the server agrees.
    void PHP_UsePvPTicket(const std::vector<int>& team);
    void ShowResult(const Grant& spoils, bool isWon);

private:
    void SetPvPModeEditToBattle();
    void Begin(const std::vector<int>& team);
    void RunClock(bool runs);
    void SpawnAllEnemies(const std::vector<int>& heroes, bool isContinue);
    void SpawnEnemyToSpecificPosition(int position, int hero, bool isContinue);
    void CheckWinLose();
    void SetStageWin();
    void SetStageLose();
    ServerRequest Result(float clear_time) const;
    void PHP_GetPVPBattleResult(float clear_time);

    bool IsCalculatingPVPBattleTime = false;
    Grant rewards;
};
