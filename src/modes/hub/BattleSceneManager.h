#pragma once

#include "core/SingletonTool.h"
#include "platform/object/Event.h"

class HuntingStageInfo;
struct HeadHuntingStage;
enum class HubPlace : std::int32_t;

/// The field hub, from which the player's monsters and heroes go out: an overview of its places, or the contents of
/// one.
class BattleSceneManager : public SingletonTool<BattleSceneManager> {
public:
    Ref<SceneObject> Overview;
    Ref<SceneObject> HuntingContent;
    Ref<SceneObject> PvPContent;
    Ref<SceneObject> RobberyContent;
    Ref<SceneObject> TrialChallengeContent;
    // In the header; the ticket counters take the place of the lives.
    Ref<SceneObject> LifeGrp;
    Ref<SceneObject> HeadHuntingTicketGrp;
    Ref<SceneObject> PvPTicketGrp;
    /// The map of head-hunting.
    std::vector<Ref<HuntingStageInfo>> HuntingStageInfoList;
    Ref<HuntingStageInfo> HeadHuntingEventStageInfo;

    /// A place was opened, for who introduces it.
    Event<HubPlace> Opened;

    void OnStart() override;

    void Btn_ShowPvPContent();
    void Btn_ShowHuntingContent();
    void Btn_ShowRobberyContent();
    void Btn_ShowTrialChallengeContent();
    void Btn_ShowMarketContent();
    /// Back to the overview.
    void Btn_ShowFourButtons();
    /// 1 treasures, 2 coins, 3 materials.
    void Btn_GotoRobbery(int stage_type);
    void Btn_GotoBrainWash();

private:
    void OpenWhereThePlayerLeft();
    void SetHuntingStage(const HeadHuntingStage& stage);
    void Show(const Ref<SceneObject>& content, const Ref<SceneObject>& tickets = {});

    bool isLoading = false;  ///< something that was tapped is on its way
};
