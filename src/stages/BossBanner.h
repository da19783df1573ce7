#pragma once

#include "platform/object/Component.h"

/// Announces a boss across the screen and goes away by itself.
class BossBanner : public Component {
public:
    Ref<SceneObject> Band;
    Ref<SceneObject> Words;

    void OnShow() override;

private:
    Routine Announce();
};
