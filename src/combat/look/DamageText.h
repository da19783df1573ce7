#pragma once

#include <string_view>

#include "combat/DamageCalculator.h"
#include "platform/object/Component.h"

class CharacterCore;

/// A number or word that pops up above a fighter or at its feet and is soon gone. It moves itself: a big fight has
/// hundreds of them.
class DamageText : public Component {
public:
    /// So many steps above its usual place.
    static DamageText* Show(CharacterCore& fighter, std::string_view text, DamageTextStyle style,
                            AnimationDamageType type, int step);

    /// What it covers in the world when it has arrived.
    Rect Place() const;
    bool HasBeenSeen() const;
    /// As soon as it has been seen, but for one that is far less only when it has been read.
    bool MakesWayFor(std::string_view other) const;

    void OnFrame() override;

private:
    Vec2 FootNow() const;
    bool LiesOnOthers() const;

    Ref<CharacterCore> fighter;
    bool isAtFeet = false;
    float height = 0;  ///< of its step
    Vec2 foot;         ///< in the world
    Vec2 extent;
    float size = 1;
    float pop = 1;  ///< how much larger it begins
    float seconds = 0, fadeSeconds = 0;
};
