#pragma once

#include <string_view>

#include "combat/DamageCalculator.h"
#include "platform/object/Component.h"

class CharacterCore;

/// A number or word that pops out of a fighter's head and is soon gone. The fighter's next one takes its place and
/// throws it up. It moves itself: a big fight has hundreds of them.
class DamageText : public Component {
public:
    /// The fighter's `last` one vanishes, and the one before that is gone at once.
    static DamageText* Show(CharacterCore& fighter, std::string_view text, DamageTextStyle style,
                            AnimationDamageType type, DamageText* last);

    /// What it covers in the world when it has arrived.
    Rect Place() const;

    Ref<DamageText> before;  ///< the fighter's text before this one; it stands on top

    void OnFrame() override;

private:
    void StandOn(float top);
    void Stand();
    /// How much sooner it is gone.
    float Haste() const;

    Ref<CharacterCore> fighter;
    Vec2 foot;       ///< in the world, just above the fighter's bar; where it was when the fighter fell
    float lift = 0;  ///< how far a newer one has pushed it up
    Vec2 extent;
    float size = 1;
    float pop = 1;     ///< how much larger it begins
    float larger = 0;  ///< by how much it still is
    float seconds = 0;
};
