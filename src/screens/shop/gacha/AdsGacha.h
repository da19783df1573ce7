#pragma once

#include "core/SingletonTool.h"
#include "platform/draw/Text.h"

class Button;

/// Three draws a day for videos: the first is free, the second waits for a video only, the third also for the next
/// 04:00 or 16:00 of the server's time.
class AdsGacha : public SingletonTool<AdsGacha> {
public:
    Ref<Button> AdsGachaBtn;
    Ref<Text> AdsGachaBtnText;
    Ref<Text> AdsGachaTimeRemainingText;
    Ref<SceneObject> RedPoint;

    void OnStart() override;
    void OnPause(bool paused) override;

    void Btn_AdsGacha();

private:
    void AskTime();
    void CheckCoolDown();
    Routine TimeAddCounterCor();
    void Release();
    void Lock(bool locked);
    void AskMonster();
    void TakeMonster();
    /// The server gives no more today, whatever was counted here.
    void EndDay();

    float time_remaining = 0;
    RoutineHandle countdown;
};
