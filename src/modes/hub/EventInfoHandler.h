#pragma once

#include <vector>

#include "core/SingletonTool.h"
#include "core/records/EventInfo.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/text/Dates.h"

/// Tells in the main scene and in the field hub that an event is running, and leads there. Only the first event of the
/// server's list counts.
class EventInfoHandler : public SingletonTool<EventInfoHandler> {
public:
    std::vector<EventInfo> EventInfoList;
    /// It runs, and the player can take part.
    bool IsEventNow = false;

    Ref<SceneObject> EventUIBanner;
    Ref<Image> BannerImage;
    Ref<Text> BannerTitle;
    Ref<Text> EventRemainTimeText;
    // Where the stages of head-hunting are chosen: a panel, or a mark on the event's stage.
    Ref<Image> HeadHuntEventUI_ChooseStage;
    Ref<Image> HeadHuntEventStageIcon_ChooseStage;

    void OnStart() override;

    void Btn_MainSceneClickHeadHuntingEventUI();
    void Btn_BattleSceneClickHeadHuntingEventUI();

private:
    void SetEventInfoUI(DateTime now);
    void HideAll();
};
