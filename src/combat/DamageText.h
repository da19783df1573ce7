#pragma once

#include <string_view>

#include "combat/DamageCalculator.h"
#include "platform/object/Component.h"

class CharacterCore;
class Text;

/// A number or word that pops out of a fighter, flies off to where it hides nobody, and fades. It moves itself: a big
/// fight has hundreds of them.
class DamageText : public Component {
public:
    /// So high above the fighter, if there is room.
    static DamageText* Show(CharacterCore& fighter, std::string_view text, DamageTextStyle style,
                            AnimationDamageType type, float height);

    /// Another text of its fighter has come: it and those before it are gone the sooner.
    void Age();
    /// What it covers in the world when it has arrived.
    Rect Place() const { return {goal + gone - extent / 2, extent}; }

    Ref<DamageText> before;  ///< the fighter's text before this one

    void OnFrame() override;

private:
    Ref<Text> label;
    Ref<CharacterCore> fighter;
    Vec2 from;         ///< where the fighter stood
    Vec2 gone;         ///< how far it has gone since then: the text goes along
    Vec2 start, goal;  // in the world
    Vec2 extent;
    float size = 1;
    float pop = 1;  ///< how much larger it begins
    float seconds = 0;
    float opacity = 1;
};
