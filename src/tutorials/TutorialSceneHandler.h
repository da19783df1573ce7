#pragma once

#include "core/SingletonTool.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Image.h"

/// The first-team scene: a panel tells why monsters are needed, then the three teams are shown.
class TutorialSceneHandler : public SingletonTool<TutorialSceneHandler> {
public:
    Ref<AlphaGroup> InfoBG;
    Ref<Image> FightImage;
    Ref<SceneObject> OkButton;
    Ref<AlphaGroup> ChooseTeam;

    void OnStart() override;

    void Btn_CloseOpeningInfo();

private:
    Routine ShowOpeningInfo();
};
