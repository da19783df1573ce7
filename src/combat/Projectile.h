#pragma once

#include <memory>
#include <string_view>

#include "combat/ProjectileFlight.h"
#include "platform/Geometry.h"
#include "platform/object/Component.h"
#include "protocol/CharacterType.h"
#include "skills/Skill.h"

class CharacterCore;

/// A shot that follows its target and hits when it arrives. A target that died on the way takes nothing; one that is
/// gone leaves the shot its last place.
class Projectile : public Component {
public:
    enum class DamageType { NormalAttack, SkillAttack };

    DamageType damageType = DamageType::NormalAttack;
    Ref<CharacterCore> ThisCharacterCore;    ///< who shot it; none for a room's treasure
    Ref<CharacterCore> TargetCharacterCore;  ///< who takes the damage
    Ref<SceneObject> target;                 ///< what it follows; none for a fixed place
    Vec2 target_pos;
    float Fly_speed = 3;           ///< world units a second
    float NormalAttackDamage = 0;  ///< the shooter's attack at the launch
    ::DirectDamageParameter DirectDamageParameter;
    std::shared_ptr<const ::Skill> Skill;
    std::string_view explosion;
    CharacterGroup TargetGroup{};        ///< whom the area hits that it may leave
    bool IsAreaEffectExplosion = false;  ///< the skill's area opens where it ends

    /// An object in flight from `from`, still to be told whom it hits.
    static Projectile& Launch(const ProjectileKind& kind, SceneObject& parent, Vec2 from);
    static void ShootNormalAttack(CharacterCore& shooter, const ProjectileKind& kind);

    /// Begins as a spark and reaches its size on the way.
    void Grow(float size);

    void OnFrame() override;

private:
    void Finish();
    void HandleNormalAttack(CharacterCore& victim);
    void SetExplosionObject();
    float GetProjectileTrueDamage(const CharacterCore& victim) const;

    float ProjectileEndSize = 0;
};
