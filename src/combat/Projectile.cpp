#include "combat/Projectile.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "combat/CharacterCore.h"
#include "combat/Effects.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"

namespace {

constexpr float kArrival = 0.5f;
constexpr float kExplosionSeconds = 3;
constexpr float kNormalShotSpeed = 8;
constexpr DamageTextStyle kPlainText{{1, 1, 1, 1}, 1};

/// Which protection makes a spell of one kind harmless.
struct Nullify {
    SkillContentType protection;
    std::array<SkillContentType, 2> spells;
};
constexpr std::array kNullify = {
    Nullify{SkillContentType::FireNullify, {SkillContentType::Fireball, SkillContentType::Blaze}},
    Nullify{SkillContentType::IceNullify, {SkillContentType::Frostbite, SkillContentType::Blizzard}},
    Nullify{SkillContentType::PoisonNullify, {SkillContentType::MultiplePoisonBall, SkillContentType::PoisonExplosion}},
};

bool IsHarmless(const Skill& spell, const CharacterCore& victim) {
    const SkillContentType kind = spell.SkillContent.SkillContentType;
    return std::ranges::any_of(kNullify, [&](const Nullify& rule) {
        return std::ranges::find(rule.spells, kind) != rule.spells.end() && victim.FindSkill(rule.protection);
    });
}

}  // namespace

const ProjectileKind& ProjectileKind::Of(std::string_view attackType) {
    static constexpr std::array<ProjectileKind, 9> kinds = {{
        {"Projectile_Ranged", "ranged_attack_projectile", "ranged_attack_hit_effect"},
        {"Projectile_Ranged_Monster", "ranged_attack_projectile_monster", "ranged_attack_hit_effect"},
        {"Projectile_Fireball", "FireBall", "FireBall_hit_on_monster"},
        {"Projectile_Iceball", "IceBall", "IceBall_hit_on_monster"},
        {"Projectile_StoneBall", "StoneBall", "StoneBall_hit_on_monster"},
        {"Projectile_Arrow", "ArrowProjectile", "ArrowHitEffect"},
        {"DirectedProjectile_SniperAttack", "StoneBall", ""},
        {"DirectedProjectile_GrenadeLauncherAreaAttack", "StoneBall", "E_037_skill_effect_on_ground"},
    }};
    const auto found = std::ranges::find(kinds, attackType, &ProjectileKind::attackType);
    return found == kinds.end() ? kinds.front() : *found;
}

Projectile& Projectile::Launch(const ProjectileKind& kind, SceneObject& parent, Vec2 from) {
    SceneObject& object = parent.AddChild("Projectile");
    object.SetWorldPosition(from);
    Effects::Attach(kind.flight, object);
    auto& projectile = object.Add<Projectile>();
    projectile.explosion = kind.explosion;
    return projectile;
}

void Projectile::ShootNormalAttack(CharacterCore& shooter, const ProjectileKind& kind) {
    if (!shooter.Room || !shooter.TargetCharacterCore) return;
    Projectile& shot = Launch(kind, shooter.Room->Object(), shooter.Figure.Centre());
    shot.ThisCharacterCore = &shooter;
    shot.TargetCharacterCore = shooter.AttackHandler.DesignTargetCharacterCore;
    shot.target = &shooter.TargetCharacterCore->Object();
    shot.Fly_speed = kNormalShotSpeed;
    shot.NormalAttackDamage = shooter.baseAbility.Attack;
    shot.ProjectileStartSize = 0.03f;
    shot.ProjectileSizeFixed = 0.8f;
    shot.Object().SetScale(shot.ProjectileStartSize);
}

void Projectile::OnFrame() {
    FixProjectileSize();
    if (target) target_pos = target->WorldPosition();
    FlyToTarget();
    if (Distance(target_pos, Object().WorldPosition()) < kArrival) Finish();
}

void Projectile::FixProjectileSize() {
    const float size = Object().Scale().x;
    if (size < ProjectileEndSize)
        Object().SetScale(std::min(size + ProjectileSizeFixed * Fly_speed * Time::Delta(), ProjectileEndSize));
}

void Projectile::FlyToTarget() {
    const Vec2 way = target_pos - Object().WorldPosition();
    const float length = way.Length();
    if (length <= 1e-5f) return;
    Object().SetRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    Object().SetWorldPosition(Object().WorldPosition() + way * (Fly_speed * Time::Delta() / length));
}

void Projectile::Finish() {
    CharacterCore* victim = TargetCharacterCore.Get();
    if (victim && victim->IsAlive() && !victim->fingerChoosing)
        damageType == DamageType::NormalAttack ? HandleNormalAttack(*victim) : HandleSkillAttack(*victim);
    if (!explosion.empty()) Effects::Show(explosion, Object().WorldPosition(), kExplosionSeconds);
    Object().Destroy();
}

void Projectile::HandleNormalAttack(CharacterCore& victim) {
    CharacterCore* shooter = ThisCharacterCore.Get();
    if (victim.CharacterStatusHandler.Get(StatusTime::Invincible) > 0)
        return victim.HealthCalculatingHandler.ShowDamageText("Invincible", kPlainText);
    if (!shooter) return victim.HealthCalculatingHandler.ShowDamageText("MISS", kPlainText);
    if (shooter->IsAlive()) return shooter->AttackHandler.DamageCalculate(victim);
    const float bonus = shooter->AttackHandler.AttributeBonus(victim);
    const float damage = GetProjectileTrueDamage(victim) * bonus;
    victim.LoseHealth(damage, shooter);
    victim.HealthCalculatingHandler.ShowDamage(AnimationDamageType::NormalDamage, damage, bonus);
}

float Projectile::GetProjectileTrueDamage(const CharacterCore& victim) const {
    float damage = std::max(NormalAttackDamage - victim.baseAbility.Defense, 0.0f);
    if (damage <= 0) damage = 1;
    for (const auto& skill : victim.skills)
        if (skill->SkillContent.SkillContentType == SkillContentType::RangedAttackResistance)
            damage *= (100 - skill->SkillContent.SelfBoostingParameter.Defense) / 100;
    return damage;
}

void Projectile::HandleSkillAttack(CharacterCore& victim) {
    if (Skill && IsHarmless(*Skill, victim))
        return victim.HealthCalculatingHandler.ShowTerm("BattleModeText/DamageText_invalid", {{1, 0.815f, 0, 1}, 1.5f});
    victim.SetDirectDamage(DirectDamageParameter, NormalAttackDamage, ThisCharacterCore.Get(), false);
}
