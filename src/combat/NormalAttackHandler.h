#pragma once

#include "platform/object/Ref.h"

class CharacterCore;

/// The normal attack: it starts the strike and works out what each hit does.
class NormalAttackHandler {
public:
    explicit NormalAttackHandler(CharacterCore& owner) : self(owner) {}

    /// Whom the strike that is under way will hit, wherever it stands by then.
    Ref<CharacterCore> DesignTargetCharacterCore;
    /// The same while its clip plays; otherwise nobody.
    const CharacterCore* Struck() const;

    /// Begins a strike. False when something forbids it.
    bool AttackEvent();
    /// One hit: critical or not, dodged or not, through the shields into the health.
    void DamageCalculate(CharacterCore& target);

    /// What the type triangle and the target's room make of a hit.
    float AttributeBonus(const CharacterCore& target) const;
    /// The hits that share the damage of one attack.
    int HitCount() const;

private:
    float GetTrueDamage(const CharacterCore& target, bool isCritical) const;

    CharacterCore& self;
};
