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

/// A shot at a place instead of a target. It may hit everyone it passes, and burst into an area where it ends.
class DirectedProjectile : public Component, public OverlapListener {
public:
    struct Burst {
        EffectAreaParameter area;
        DirectDamageParameter damage;
    };

    Ref<CharacterCore> ThisCharacterCore;
    CharacterGroup TargetGroup{};
    Vec2 TargetPosition;
    float FlySpeed = 3;
    float BaseAttack = 0;
    std::optional<::DirectDamageParameter> DirectDamageParameter;  ///< of hits on the way
    std::optional<Burst> burst;
    Ref<SceneObject> ExplosionWarningIndicatorObject;  ///< shows until then where it will burst

    static DirectedProjectile& Launch(const ProjectileKind& kind, CharacterCore& shooter, Vec2 target, float speed);

    void OnFrame() override;
    void OnOverlap(OverlapShape& other) override;

private:
    void Finish();

    std::string_view explosion;
};
