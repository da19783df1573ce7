#pragma once

#include "core/records/HeadHuntingStage.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// A head-hunting stage on the hub's map: its monster, or a shadow while the ruler is too young for it.
class HuntingStageInfo : public Component {
public:
    int StageNo = 0;
    Ref<Text> StageTitle;
    Ref<SceneObject> StageLockImage;
    Ref<Text> LevelLimitText;
    /// Where the monster stands.
    Ref<SceneObject> MonsterSprite;

    /// The ruler's level at which a stage opens.
    static int OpenLevel(int stage);

    void SetStage(const HeadHuntingStage& stage);
    void Btn_GoToHuntingScene();

private:
    HeadHuntingStage HeadHuntingStage_;
    bool isLoading = false;
};
