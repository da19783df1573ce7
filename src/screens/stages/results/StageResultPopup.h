#pragma once

#include <functional>

#include "core/records/HeadHuntingStage.h"
#include "platform/assets/Templates.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Text.h"
#include "platform/object/Event.h"

class RulerRemark;
struct Grant;

/// The end of every battle: victory or defeat, what it has brought, and a word of the ruler's. A defeat also shows how
/// to grow stronger.
class StageResultPopup : public Component {
public:
    struct Result {
        int stageNo = 0;
        bool isWin = false;
        int coin = 0;
        int exp = 0;
        StageType stageType{};
        HeadHuntStageType headHuntStageType = HeadHuntStageType::None;
    };

    Ref<AlphaGroup> StageResultPopupContent;
    Ref<SceneObject> StageResultWinContent;
    Ref<SceneObject> StageResultLoseContent;
    Ref<SceneObject> Ok_Btn;
    Ref<Text> Ok_Text;
    Ref<Text> TextTitle;
    Ref<Text> TextStageNo;
    Ref<Text> DifficultText;
    Ref<SceneObject> WinEffect;
    Ref<Text> TextCoin;
    Ref<Text> TextExp;
    Ref<Text> TextRemainTime;
    Ref<Text> UseEnemyQuantityText;
    Ref<Text> TrialTotalDamageText;
    Ref<RulerRemark> Dialogue_WinContent;
    Ref<RulerRemark> Dialogue_LoseContent;

    Ref<SceneObject> LoseRecommend_MonsterLevelingup;
    Ref<SceneObject> LoseRecommend_Gacha;
    Ref<SceneObject> LoseRecommend_Robbery;

    // Instead of the result of the first defeat at stage 3.
    Ref<AlphaGroup> Stage3TutorialPopup;
    Ref<SceneObject> Stage3TutorialPopupOk_Btn;

    // The teams that have fought, floor by floor.
    Ref<SceneObject> ShareTeamPopup;
    Ref<SceneObject> ShareTeamPopup_Content;
    Ref<SceneObject> ShareTeamPopup_Window;
    Ref<Text> ShareTeamPopup_StageNo;
    TemplateName MainBattleTeam;

    /// The battle's mode notes where the hub opens.
    Event<> GoingToHub;

    /// Music and screen fade, after a defeat slowly, so that the ruler's despair is seen; then come the contents.
    void FadeIn(bool isWon, std::function<void()> then);

    void SetStageResult(const Result& result);
    void SetPvPStageResult(bool is_win, int coin, int exp);
    void SetTrialStageResult(bool is_win, float damage);

    /// Back to where the battle was chosen.
    void Certain();
    /// The same once the player has seen what else it has brought.
    void Leave(const Grant& spoils);

    void Btn_ShareTeam();
    void Btn_CloseSharePopup();

private:
    void Open(bool isWin);
    void ShowStage3Tutorial();
    void CountDefeats(const Result& result);
    void EndFirstBattle();
    void SetBattleTexts();
    void SetGains(int coin, int exp);
    /// Advice for a loser, or a remark when there is none.
    void SetStageLoseContent();
    void DruvanDialogue();

    StageType battleType{};
};
