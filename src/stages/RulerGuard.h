#pragma once

#include <vector>

#include "platform/object/Component.h"

class Image;
class SceneObject;

/// How long the ruler can still hold out against the heroes at its feet.
class RulerGuard : public Component {
public:
    Ref<Image> Bar;
    Ref<Image> Portrait;
    std::vector<Ref<SceneObject>> Alarms;  ///< shown only while the ruler is attacked

    /// How near he is to his fall, from 0 to 1.
    static float Attack();

    void OnFrame() override;
};
