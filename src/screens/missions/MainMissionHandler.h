#pragma once

#include <vector>

#include "core/SingletonTool.h"
#include "missions/records/MainMission.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

class GetItem;
class Slider;

/// The banner of the main scene: one mission at a time that leads through the game.
class MainMissionHandler : public SingletonTool<MainMissionHandler> {
public:
    std::vector<MainMission> mainbonus_info_list;
    /// The one in the banner.
    ::MainMission MainMission;

    Ref<SceneObject> MainMissionButton;
    Ref<Slider> ProgressBar;
    Ref<Image> Fill;
    Ref<Text> MissionTitle;
    Ref<Text> MissionProgressText;
    Ref<GetItem> RewardItem;
    /// Light and sparkles around a reward that waits.
    Ref<SceneObject> CanGetRewardFrame;
    Colour DoingMissionColor;
    Colour CompleteMissionColor;

    void OnStart() override;

    void GetMainMissionInfo();
    /// From a claim's reply; an empty text means that the last mission was claimed.
    void SetList(std::string_view text);
    bool CheackMainMissionAllComplete() const;
    void Btn_GetReward();

private:
    void SetMainMissionInfo();
};
