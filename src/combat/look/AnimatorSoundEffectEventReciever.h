#pragma once

#include <string>

#include "platform/object/Component.h"

/// Plays the sounds that a figure's clips ask for.
class AnimatorSoundEffectEventReciever : public Component {
public:
    void AnimatorEvent_PlaySound(std::string name);
};
