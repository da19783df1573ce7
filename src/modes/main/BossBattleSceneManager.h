#pragma once

#include "platform/object/Component.h"

class Text;

/// Opens the main battle: its music and its stage.
class BossBattleSceneManager : public Component {
public:
    Ref<Text> StageName;
    /// Locked until the stage is there.
    Ref<SceneObject> StartButton;

    void OnStart() override;

private:
    void ShowStage();
};
