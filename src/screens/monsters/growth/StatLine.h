#pragma once

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// One value of a monster, and by how much it is about to grow.
class StatLine : public Component {
public:
    Ref<Text> Value;
    Ref<Text> Gain;

    void Show(float value);
    /// Nothing for no gain.
    void ShowGain(int gain);
    /// Counts to another value and lights up.
    void GrowTo(float value);

private:
    int shown = 0;
    int gainShown = 0;
};
