#pragma once

#include <optional>
#include <string_view>

#include "platform/Geometry.h"
#include "platform/object/Component.h"
#include "platform/overlap/OverlapShape.h"
#include "protocol/CharacterType.h"
#include "skills/SkillParameters.h"

class CharacterCore;
struct ProjectileKind;

/// What a shot at a place does: to those whom it passes, and where it ends.
struct DirectedShot {
    struct Burst {
        EffectAreaParameter area;
        DirectDamageParameter damage;
    };

    std::optional<::DirectDamageParameter> DirectDamageParameter;  ///< of hits on the way
    std::optional<Burst> burst;
    Ref<SceneObject> ExplosionWarningIndicatorObject;  ///< shows until then where it will burst
};

/// A shot at a place instead of a target. It may hit everyone it passes, and burst into an area where it ends.
class DirectedProjectile : public Component, public OverlapListener {
public:
    static DirectedProjectile& Launch(const ProjectileKind& kind, CharacterCore& shooter, Vec2 target, float speed,
                                      DirectedShot shot);

    void OnFrame() override;
    void OnOverlap(OverlapShape& other) override;

private:
    void Finish();

    DirectedShot shot;
    Ref<CharacterCore> ThisCharacterCore;
    CharacterGroup TargetGroup{};
    Vec2 TargetPosition;
    Vec2 aside;  ///< from its line to where it is drawn: it leaves its shooter there
    float FlySpeed = 0;
    float BaseAttack = 0;
    std::string_view explosion;
};
