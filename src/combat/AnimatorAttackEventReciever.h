#pragma once

#include <string_view>

#include "combat/BattleEvents.h"
#include "platform/object/Component.h"
#include "platform/object/Event.h"

class CharacterCore;
struct ProjectileKind;

/// Lets the blows land: the attack clips of a figure call its methods at the frame of each hit.
class AnimatorAttackEventReciever : public Component {
public:
    /// Normal hits so far.
    int AttackTimes = 0;
    Event<const AttackedEventArgs&> AttackedEvent;

    void Bind(CharacterCore& fighter, std::string_view figureAddress);

    void AnimatorEvent_Attack();
    void AnimatorEvent_ShootProjectile();
    void AnimatorEvent_ForceFacing();

protected:
    void OnAttacked();

    Ref<CharacterCore> character;
    const ProjectileKind* projectile = nullptr;
};
