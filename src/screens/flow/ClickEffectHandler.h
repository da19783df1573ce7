#pragma once

#include "platform/assets/Templates.h"
#include "platform/object/Component.h"

/// A spark wherever the player touches the screen, on buttons too.
class ClickEffectHandler : public Component {
public:
    TemplateName ClickEffect;
    Ref<SceneObject> Canvas;

    void OnFrame() override;
};
