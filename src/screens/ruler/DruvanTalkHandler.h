#pragma once

#include "platform/object/Component.h"

class Text;

/// The speech bubble of the main scene. A ruler without life enough for a battle keeps silent.
class DruvanTalkHandler : public Component {
public:
    Ref<SceneObject> DruvanTalkBG;
    Ref<Text> DruvanTalkText;

    void OnStart() override;
    void ShowDruvanTalk();

private:
    Routine ShowDruvanTalkContinuously(float interval);
};
