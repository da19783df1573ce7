#pragma once

#include <memory>
#include <string_view>

#include "core/CharacterType.h"
#include "platform/Geometry.h"
#include "platform/object/Component.h"
#include "skills/Skill.h"

class CharacterCore;

/// What a kind of shot looks like in flight and where it ends.
struct ProjectileKind {
    std::string_view attackType;
    std::string_view flight;
    std::string_view explosion;

    static const ProjectileKind& Of(std::string_view attackType);
};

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
    float ProjectileStartSize = 0.05f;
    float ProjectileEndSize = 0.5f;
    float ProjectileSizeFixed = 0.2f;  ///< how fast it grows

    /// An object in flight from `from`, still to be told whom it hits.
    static Projectile& Launch(const ProjectileKind& kind, SceneObject& parent, Vec2 from);
    static void ShootNormalAttack(CharacterCore& shooter, const ProjectileKind& kind);

    void OnFrame() override;

private:
    void FixProjectileSize();
    void FlyToTarget();
    void Finish();
    void HandleNormalAttack(CharacterCore& victim);
    void HandleSkillAttack(CharacterCore& victim);
    float GetProjectileTrueDamage(const CharacterCore& victim) const;
};
