#pragma once

#include <vector>

#include "core/SingletonTool.h"
#include "missions/records/StarBar.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"

class Slider;

/// The stars of the day or of the beginner's week, with a reward box at each step.
class MissionProgressBar : public Component {
public:
    TemplateName Box;
    Ref<Text> AllMissionClear_QuantityText;
    Ref<Slider> ProgressBar;
    Ref<SceneObject> SpawnContent;

    void OnStart() override;

protected:
    virtual void CheckMission() = 0;
    void SetBar(const StarBar& bar, int stars);
    /// Evenly along the bar, the last one at its end. They grow from shabby to splendid.
    SceneObject& SpawnBox(const StarBar& bar, int position);
};

class DailyMissionProgressBar : public MissionProgressBar {
public:
    void CheckMission() override;
};

class BeginnerMissionProgressBar : public MissionProgressBar {
public:
    void CheckMission() override;
};
