#pragma once

#include "combat/AnimatorAttackEventReciever.h"
#include "platform/Geometry.h"

class SceneObject;

/// The blows that only some kinds know: spinning, shaking the ground, sniping, throwing, calling servants. Most take
/// their strength from a skill of the fighter.
class AnimatorSpecialAttackEvents : public AnimatorAttackEventReciever {
public:
    void AnimatorEvent_RotateAttack();
    void AnimatorEvent_JacksonDeathAttack();
    void AnimatorEvent_VenomConditionNormalAttack();
    void AnimatorEvent_MekurabeQuakeAttack();
    /// A servant with so many stars, see SkillBeats.
    void AnimatorEvent_NormalSummon(int rarity);
    void AnimatorEvent_SniperSetTargetPosition();
    void AnimatorEvent_SniperAttack();
    void AnimatorEvent_GrenadeLauncherSetTargetPosition();
    void AnimatorEvent_GrenadeLauncherAreaAttack();

private:
    bool HasLivingTarget() const;
    /// The striker is free for its next attack; false when nobody is left to feel this one.
    bool Land();

    Vec2 SniperTargetPosition;
    Vec2 GrenadeLauncherTargetPosition;
    Ref<SceneObject> ExplosionWarningIndicatorObject;
};
