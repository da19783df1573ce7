#pragma once

#include <memory>
#include <string_view>

#include "combat/ProjectileFlight.h"
#include "combat/look/SeenShot.h"
#include "platform/Geometry.h"
#include "platform/object/Component.h"
#include "protocol/CharacterType.h"
#include "skills/Skill.h"

class CharacterCore;

/// What a shot is to hit, and how.
struct ProjectileOrder {
    enum class DamageType { NormalAttack, SkillAttack };

    DamageType damageType = DamageType::NormalAttack;
    Ref<CharacterCore> ThisCharacterCore;    ///< who shot it; none for a room's treasure
    Ref<CharacterCore> TargetCharacterCore;  ///< who takes the damage
    Ref<SceneObject> target;                 ///< what it follows
    float Fly_speed = 3;                     ///< world units a second
    float NormalAttackDamage = 0;            ///< the shooter's attack at the launch
    ::DirectDamageParameter DirectDamageParameter;
    std::shared_ptr<const ::Skill> Skill;
    CharacterGroup TargetGroup{};        ///< whom the area hits that it may leave
    bool IsAreaEffectExplosion = false;  ///< the skill's area opens where it ends
    /// Begins as a spark and reaches this size on the way; 0 for one that has its size.
    float ProjectileEndSize = 0;
};

/// A shot that follows its target and hits when it arrives. A target that died on the way takes nothing; one that is
/// gone leaves the shot its last place.
class Projectile : public Component {
public:
    static Projectile& Launch(const ProjectileKind& kind, SceneObject& parent, Vec2 from, ProjectileOrder order);
    static void ShootNormalAttack(CharacterCore& shooter, const ProjectileKind& kind);

    void OnFrame() override;

private:
    void Finish();
    void HandleNormalAttack(CharacterCore& victim);
    void SetExplosionObject();
    float ShareLeft() const;
    void TakeAim();
    float GetProjectileTrueDamage(const CharacterCore& victim) const;

    ProjectileOrder order;
    ProjectileKind kind;
    Vec2 target_pos;
    float wayLength = 0;
    SeenShot seen;
};
