#pragma once

#include "platform/object/Component.h"

class Text;

/// Opens the main battle: its music, its stage and, for a player who has placed nobody yet, a first layout.
class BossBattleSceneManager : public Component {
public:
    Ref<Text> StageName;
    /// Locked until the stage is there.
    Ref<SceneObject> StartButton;

    void OnCreate() override;
    void OnStart() override;

private:
    void ShowStage();
};
