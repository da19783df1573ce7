#pragma once

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/ui/ScrollView.h"
#include "screens/stages/choice/ChallengeStageTab.h"
#include "screens/stages/choice/StageInfoPopup.h"

class ChallengeStageSlot;

/// The menu of the challenges: a series of stages for each of three difficulties.
class ChallengeStageHandler : public SingletonTool<ChallengeStageHandler> {
public:
    ::ChallengeStageState ChallengeStageState{};

    Ref<SceneObject> ChallengePopup;
    TemplateName StageSlot;
    Ref<SceneObject> TabContent;
    /// Slides below the chosen tab.
    Ref<SceneObject> SelectTabImage;
    // Normal, hard, extreme.
    std::vector<Ref<ScrollView>> Pages;
    Ref<StageInfoPopup> StagePopup;

    /// The menu opens with the main scene on the difficulty of the challenge that the player comes from.
    static void ReopenAfter(StageType battle);

    void OnStart() override;

    void GetAllStageInfo();
    void SelectTab(::ChallengeStageState state);
    void Btn_ClosePopup();

private:
    void SetScrollRectPosition();
    SceneObject& SlotsOf(::ChallengeStageState state) const;
};
