#pragma once

#include "platform/object/Component.h"

class Image;
class Text;

/// Announces a boss across the screen and goes away by itself.
class BossBanner : public Component {
public:
    Ref<SceneObject> Band;
    Ref<SceneObject> Words;
    Ref<Image> Portrait;
    Ref<Text> Name;

    void OnShow() override;

private:
    void ShowBoss();
    Routine Announce();
};
