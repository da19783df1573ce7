#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/records/GachaServerMonsterData.h"
#include "core/records/HeadHuntingStage.h"
#include "core/records/IdleModeInfo.h"
#include "core/records/Stage.h"

struct EnemyItem;
struct TrialStage;

/// What battles leave behind: difficulties that are open or won, the stage that the next scene plays, and the teams
/// that were sent out.
namespace DataStorageHandler {

// Difficulties and stages: once on, always on
bool GetHasUnlockRobberyDifficult(StageType stageType, int n);
void SetHasUnlockRobberyDifficult(StageType stageType, int n);
bool GetHasClearRobberyDifficult(StageType stageType, int n);
void SetHasClearRobberyDifficult(StageType stageType, int n);
bool GetHasUnlockHeadHuntingDifficult(int stage, int level);
void SetHasUnlockHeadHuntingDifficult(int stage, int level);
bool GetHasClearHeadHuntingDifficult(int stage, int level);
void SetHasClearHeadHuntingDifficult(int stage, int level);
/// Of hunts and robberies.
void ForgetClearedDifficulties();
bool GetHasUnlockTrialDifficult(int stageType, int level);
void SetHasUnlockTrialDifficult(int stageType, int level);

// Chosen in one scene and played in the next; none when nothing was chosen
std::shared_ptr<Stage> GetLoadingBossBattleStageInfo();
void SetLoadingBossBattleStageInfo(const Stage& stage);
std::shared_ptr<Stage> GetLoadingRobberyStageInfo();
void SetLoadingRobberyStageInfo(const Stage& stage);
std::vector<Stage> GetLoadingRobberyStageListInfo();
void SetLoadingRobberyStageListInfo(const std::vector<Stage>& stages);
std::shared_ptr<HeadHuntingStage> GetLoadingHeadHuntingStageInfo();
void SetLoadingHeadHuntingStageInfo(const HeadHuntingStage& stage);
std::vector<HeadHuntingStage> GetLoadingHeadHuntingStageListInfo();
void SetLoadingHeadHuntingStageListInfo(const std::vector<HeadHuntingStage>& stages);
std::shared_ptr<TrialStage> GetLoadingTrialStageInfo();
void SetLoadingTrialStageInfo(const TrialStage& stage);
std::vector<IdleModeInfo> GetIdleModeInfoList();
void SetIdleModeInfoList(const std::vector<IdleModeInfo>& infos);

// Teams as they were last sent out: hero numbers with "," between them
std::string GetHeadHuntingEnemyTeam(int stage);
void SetHeadHuntingEnemyTeam(int stage, std::span<const int> enemyNos);
std::string GetHeadHuntingTeam(int stage);
void SetHeadHuntingTeam(int stage, std::span<const std::shared_ptr<EnemyItem>> heroes);
std::string GetPvPEnemyTeam();
void SetPvPEnemyTeam(std::span<const int> enemyNos);

// Opponents attacked today: "user id,floor", and whether help was already called against that floor
std::vector<std::string> GetPvPUserIDList();
void SetPvPUserIDList(std::span<const std::string> entries);
/// Takes back what was marked for them, and the list.
void ForgetOpponents();
bool GetPvPThisUserHasWatchAds(std::string_view userId, int floor);
void SetPvPThisUserHasWatchAds(std::string_view userId, int floor, bool has);
bool GetPvPThisUserHasUseDiamond(std::string_view userId, int floor);
void SetPvPThisUserHasUseDiamond(std::string_view userId, int floor, bool has);

/// All defeats in the main battle; the setter counts one more.
int GetLoseMainBattleQuantity();
void SetLoseMainBattleQuantity();

/// By how much a challenge changes "Attack", "HealthPoint" and so on; difficulties count from 1.
float GetChallengeDifficulty(std::string_view attribute, int difficulty);
void SetChallengeDifficulty(std::string_view attribute, int difficulty, float value);

GachaServerMonsterData GetServerDataInfo();
void SetServerDataInfo(const GachaServerMonsterData& record);

}  // namespace DataStorageHandler
