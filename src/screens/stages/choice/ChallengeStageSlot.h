#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "stages/ChallengeStageClearInfo.h"

/// One stage of the challenges: its number, and whether it is open or won.
class ChallengeStageSlot : public Component {
public:
    ::ChallengeStageClearInfo ChallengeStageClearInfo;

    Ref<Image> BGImage;
    Ref<Text> StageNo_Text;
    Ref<SceneObject> ClearImage;
    Ref<SceneObject> LockImage;
    Ref<SceneObject> OpenImage;
    Picture SelectBG;
    Picture ClearBG;
    Picture LockBG;

    void SetChallengeStageSlot(const ::ChallengeStageClearInfo& info, bool isLocked);

    /// Which victory a closed stage still waits for.
    std::string WhatComesFirst() const;

    void Btn_ShowStagePopup();
};
