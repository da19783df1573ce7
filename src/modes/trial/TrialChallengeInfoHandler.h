#pragma once

#include <optional>
#include <vector>

#include "core/SingletonTool.h"
#include "core/records/TrialStage.h"
#include "modes/trial/TrialRecords.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Slider.h"
#include "stages/DifficultState.h"

class DifficultyTabs;
class ServerReply;
class TrialChallengeRankHandler;

/// The day's trial as the hub shows it: who waits there, what the player has achieved today, the chests for it, and the
/// way in. Two attempts a day are free; a third one costs a video.
class TrialChallengeInfoHandler : public SingletonTool<TrialChallengeInfoHandler> {
public:
    Ref<DifficultyTabs> Difficults;
    Ref<SceneObject> EnemyAvatar;  ///< where today's enemy stands
    Ref<Image> BossType;
    Ref<Text> BossName;
    Ref<Slider> DamageProgressBar;
    Ref<Text> DamageText;
    Ref<Text> RemainText;
    Ref<SceneObject> MakeSurePopup;
    Ref<SceneObject> TreasureBoxContent;
    TemplateName TreasureBox;
    /// On the progress bar, one for each chest.
    Ref<SceneObject> Goals;
    TemplateName Goal;
    Ref<Button> ChallengeBtn;
    Ref<Text> ChallengeBtnText;
    Ref<TrialChallengeRankHandler> RankPopup;

    // By difficulty.
    std::vector<TrialStage> TrialStageInfoList;
    std::vector<TrialStageClearInfo> TrialStageClearInfoList;
    std::vector<TrialDamageRewardInfo> TrialDamageRewardInfoList;
    std::vector<int> HasGetRewardIdList;  ///< chests opened today
    DifficultState ChoosingDifficultState{};
    int DamageInt = 0;  ///< today's

    void OnStart() override;

    /// Opens every chest that today's damage has reached.
    void SetOrdealReward();

    void Btn_Challenge();
    void Btn_SureToGoTrial();
    void Btn_CloseMakeSurePopup();
    void Btn_OpenRankPopup();

private:
    void Load();
    void ReadStages(const ServerReply& stages, const ServerReply& heroes);
    void SetChests(const std::string& chests, const std::string& day, const std::string& opened);
    void SetMyStageData(const std::string& day);
    void DefaultDifficult();
    void ChooseDifficulty(DifficultState difficulty);
    void LoadStageInfo();
    void SetTreasureBox();
    void CheckChallengeCount();
    void GoTrialChallenge();
    /// The next attempt needs no video, or its video was already watched.
    bool HasAttempt() const;

    /// None before the day's first attempt.
    std::optional<TrialDay> today;
};
