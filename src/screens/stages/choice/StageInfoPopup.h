#pragma once

#include <functional>

#include "core/records/Stage.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"

class EnemyAvatar;

/// What awaits the player in a stage: its boss, the heroes' fighting styles and the rewards of the first victory.
class StageInfoPopup : public Component {
public:
    Stage StageInfo;

    Ref<SceneObject> PopupContent;
    Ref<Text> TextStageNo;
    /// What is special about a challenge; the main battle keeps its hint.
    Ref<Text> ChallengeInfo;
    Ref<::EnemyAvatar> EnemyAvatar;
    /// Melee, speed, ranged and angel: a bar and its percentage below it.
    std::vector<Ref<SceneObject>> TypeRates;
    Ref<SceneObject> ItemContent;
    TemplateName ItemCard;
    /// What monsters grow with stands together.
    TemplateName MaterialList;
    Ref<SceneObject> FirstRewardItemText;
    Ref<SceneObject> NoRewardItemText;

    /// Loads a stage for the next battle; `callback` runs when everything is there.
    void HTTP_GetStageInfo(StageType stageType, int stage_no, std::function<void()> callback,
                           std::function<void()> failed = {});
    /// Opens it for a stage.
    void Open(StageType stageType, int stage_no, bool isCleared = false);

    void Btn_Certain();
    void Btn_ClosePopup();

private:
    void SetStageInfoImages(std::function<void()> callback);
    void StageClerInfo(std::string_view clearInfo);
    void SetRate(float rate, std::size_t index);
};
