#pragma once

#include <string_view>

#include "combat/DamageCalculator.h"
#include "platform/object/Component.h"

class CharacterCore;
class Text;

/// A number or word that pops out of a fighter, flies off and fades. It moves itself: a big fight has hundreds of them.
class DamageText : public Component {
public:
    static DamageText* Show(CharacterCore& fighter, std::string_view text, DamageTextStyle style,
                            AnimationDamageType type, Vec2 offset);

    /// Gives way to the fighter's next text, as do those before it, and is gone the sooner.
    void PushUp(float height);

    Ref<DamageText> before;  ///< the fighter's text before this one

    void OnFrame() override;

private:
    Ref<Text> label;
    Vec2 start;
    float flight = 0;  ///< to the side
    float size = 1;
    float pop = 1;  ///< how much larger it begins
    float seconds = 0;
    float opacity = 1;
    float push = 0;  ///< how far it still gives way
};
