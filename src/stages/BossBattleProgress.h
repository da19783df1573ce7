#pragma once

#include <string>

#include "core/SingletonTool.h"

class Image;
class SceneObject;
class Slider;
class Text;

/// The clock of every battle. A fight that drags on turns violent: all fighters hit harder and guard themselves less,
/// in three steps.
class BossBattleProgress : public SingletonTool<BossBattleProgress> {
public:
    bool IsStart = false;
    float DueTime = 0;  ///< seconds that the battle has lasted
    float ViolentMode1TargatTime = 120;
    float ViolentMode2TargatTime = 160;
    float ViolentMode3TargatTime = 220;

    Ref<Slider> ProgressBar;
    Ref<Image> ProgressBarFill;
    Ref<Text> TimeText;
    Ref<Image> TimePlate;
    Ref<SceneObject> ViolentImage;

    /// "1:07"
    static std::string FormatTime(float seconds);

    void OnStart() override;
    void OnFrame() override;

private:
    void ShowTime();
    void SetAllCharacterFullAttack(float secondsPastThreshold);
};
