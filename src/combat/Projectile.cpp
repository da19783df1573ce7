/*
 * Flies a shot from its launch to its hit: each frame it aims anew, steps forward and updates its
 * picture, and on arrival it deals damage, shows the explosion or opens the skill's area, and
 * destroys its own object. The launch order is stored once and then read by each stage. It keeps
 * who takes the damage apart from what is followed, so the shot can finish its way when either is
 * gone.
 */
#include "combat/Projectile.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/EffectArea.h"
#include "combat/SpellHit.h"
#include "combat/look/Effects.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"

namespace {

constexpr float kExplosionSeconds = 3;
constexpr float kNormalShotSpeed = 8;
constexpr float kStartSize = 0.05f;
constexpr float kGrowth = 2;  // per unit of the way

}  // namespace

Projectile& Projectile::Launch(const ProjectileKind& kind, SceneObject& parent, Vec2 from, ProjectileOrder order) {
    auto& projectile = ProjectileFlight::Create(kind, parent, from).Add<Projectile>();
    projectile.kind = kind;
    if (order.ProjectileEndSize > 0) projectile.Object().SetScale(kStartSize);
    projectile.seen.Leave(order.ThisCharacterCore.Get(), from, order.target.Get());
    // Moved only now, because the line above still reads the order; TakeAim reads the member, so
    // it has to come after.
    projectile.order = std::move(order);
    projectile.TakeAim();
    projectile.seen.FindWay();
    // Needs the aim that TakeAim has just set. ShareLeft measures the rest of the way against this
    // length.
    projectile.wayLength = Distance(from, projectile.target_pos);
    return projectile;
}

// The shot follows the shooter's present target, but the damage goes to the attack handler's
// target, which may be another one. The damage type keeps its default, so Finish takes the normal
// attack branch.
void Projectile::ShootNormalAttack(CharacterCore& shooter, const ProjectileKind& kind) {
    if (!shooter.Room || !shooter.TargetCharacterCore) return;
    Launch(kind, shooter.Room->Object(), shooter.Body.Centre(),
           {.ThisCharacterCore = &shooter,
            .TargetCharacterCore = shooter.AttackHandler.DesignTargetCharacterCore,
            .target = &shooter.TargetCharacterCore->Object(),
            .Fly_speed = kNormalShotSpeed,
            .NormalAttackDamage = shooter.baseAbility.Attack});
}

void Projectile::TakeAim() {
    // Without a target the last place stays in target_pos, and the shot flies on to it.
    if (order.target) target_pos = order.target->WorldPosition() + ProjectileFlight::kChest;
    seen.Aim(target_pos, order.IsAreaEffectExplosion);
}

void Projectile::OnFrame() {
    // Growth goes by distance, not by time: 2 per world unit, so from 0.05 to a size of 1 takes
    // 0.475 units at whatever speed.
    if (const float size = Object().Scale().x; size < order.ProjectileEndSize)
        Object().SetScale(std::min(size + kGrowth * order.Fly_speed * Time::Delta(), order.ProjectileEndSize));
    TakeAim();
    const bool arrives = ProjectileFlight::Advance(Object(), target_pos, order.Fly_speed);
    seen.Show(Object(), ShareLeft());
    // Comes last, since Finish destroys the object that the lines above still use.
    if (arrives) Finish();
}

/// Of its way.
float Projectile::ShareLeft() const {
    const float left = Distance(Object().WorldPosition(), target_pos) - ProjectileFlight::kArrival;
    // With a way of 4.5 and 2.5 still to go this is 2 / 4 = 0.5. Taking the larger divisor holds
    // the share at 1 when the target runs away, and keeps it above zero for a launch from within
    // the arrival distance.
    return left > 0 ? left / std::max(wayLength - ProjectileFlight::kArrival, left) : 0;
}

void Projectile::Finish() {
    CharacterCore* victim = order.TargetCharacterCore.Get();
    // A victim that is dead or held in the hand takes no damage, but the explosion below still
    // follows.
    if (victim && victim->IsAlive() && !victim->IsInHand()) {
        if (order.damageType == ProjectileOrder::DamageType::NormalAttack)
            HandleNormalAttack(*victim);
        else
            SpellHit(*victim, order.Skill.get(), order.DirectDamageParameter, order.NormalAttackDamage,
                     order.ThisCharacterCore.Get());
    }
    // Before Destroy, because it looks up the room and the place through this object.
    SetExplosionObject();
    Object().Destroy();
}

void Projectile::SetExplosionObject() {
    auto* room = Object().GetInParents<Room>();
    // An area needs the flag, a skill, a room and a size above 0; if one is lacking, only a hit
    // picture is shown.
    if (!order.IsAreaEffectExplosion || !order.Skill || !room ||
        order.Skill->SkillContent.EffectAreaParameter.AreaSize <= 0) {
        const float scale = order.ProjectileEndSize > 0 ? order.ProjectileEndSize : seen.Size();
        SceneObject* hit = Effects::Show(kind.explosion, seen.Place(ShareLeft()), kExplosionSeconds, {.scale = scale});
        if (hit && kind.sticks) seen.Stick(*hit);
        return;
    }
    const SkillContent& spell = order.Skill->SkillContent;
    EffectArea::Create(kind.explosion, *room, Object().WorldPosition(), spell.EffectAreaParameter,
                       {.Skill = order.Skill,
                        .CharacterCoreAttack = order.NormalAttackDamage,
                        .Target_group = order.TargetGroup,
                        .DirectDamageParameter = spell.DirectDamageParameter,
                        .Aside = seen.Place(ShareLeft()) - Object().WorldPosition()});
}

void Projectile::HandleNormalAttack(CharacterCore& victim) {
    CharacterCore* shooter = order.ThisCharacterCore.Get();
    if (victim.CharacterStatusHandler.Get(StatusTime::Invincible) > 0)
        return victim.HealthCalculatingHandler.ShowInvincible();
    if (!shooter) return victim.HealthCalculatingHandler.ShowMiss("MISS");
    // A living shooter works out the blow itself, at the moment of the hit. For a dead one the
    // code below uses the attack stored at the launch: 50 against a defence of 30 leaves 20, which
    // a bonus of 1.5 and two hits turn into 15.
    if (shooter->IsAlive()) return shooter->AttackHandler.DamageCalculate(victim);
    const float bonus = shooter->AttackHandler.AttributeBonus(victim);
    const float damage =
        GetProjectileTrueDamage(victim) * bonus / static_cast<float>(shooter->AttackHandler.HitCount());
    victim.LoseHealth(damage, shooter);
    victim.HealthCalculatingHandler.ShowDamage(AnimationDamageType::NormalDamage, damage, bonus);
}

float Projectile::GetProjectileTrueDamage(const CharacterCore& victim) const {
    float damage = std::max(order.NormalAttackDamage - victim.baseAbility.Defense, 0.0f);
    // An attack of 30 against a defence of 45 still does 1. The resistances come after this floor
    // and multiply one another, one factor for each such skill.
    if (damage <= 0) damage = 1;
    for (const auto& skill : victim.skills)
        if (skill->SkillContent.SkillContentType == SkillContentType::RangedAttackResistance)
            damage *= (100 - skill->SkillContent.SelfBoostingParameter.Defense) / 100;
    return damage;
}
