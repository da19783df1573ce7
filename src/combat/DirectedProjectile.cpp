/*
 * Flies a shot to a fixed place and deals damage in two ways: directly to opponents it overlaps on
 * the way, and through an EffectArea where it ends. Launch stores the attack value and the
 * opposing group, so both ways use what held at launch. A hit doesn't stop the flight; arrival
 * leads to Finish, which destroys the object.
 */
#include "combat/DirectedProjectile.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/EffectArea.h"
#include "combat/Projectile.h"
#include "combat/figure/CharacterFigure.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"

namespace {

constexpr float kShotSize = 0.4f;
constexpr float kOntoItsLine = 2;  // units

}  // namespace

DirectedProjectile& DirectedProjectile::Launch(const ProjectileKind& kind, CharacterCore& shooter, Vec2 target,
                                               float speed, DirectedShot shot) {
    SceneObject& object = ProjectileFlight::Create(kind, shooter.Room->Object(), shooter.Body.Centre());
    auto& projectile = object.Add<DirectedProjectile>();
    projectile.ThisCharacterCore = &shooter;
    projectile.aside = shooter.Figure.Muzzle() - object.WorldPosition();
    projectile.TargetGroup = DamageCalculator::GetOpposingGroup(shooter.CharacterGroup);
    projectile.TargetPosition = target;
    projectile.FlySpeed = speed;
    projectile.BaseAttack = shooter.baseAbility.Attack;
    projectile.shot = std::move(shot);
    projectile.explosion = kind.explosion;
    object.Add<OverlapShape>().size = {kShotSize, kShotSize};
    return projectile;
}

void DirectedProjectile::OnFrame() {
    const bool arrives = ProjectileFlight::Advance(Object(), TargetPosition, FlySpeed);
    const Vec2 seen = Object().WorldPosition() + aside;
    ProjectileFlight::ShowAt(Object(), seen, TargetPosition - seen);
    // The offset shrinks with the distance flown: at speed 10 and a frame of 0.02 seconds it keeps
    // 1 - 0.2 / 2 = 0.9 of itself. The lower bound of 0 stops a long frame from throwing the drawn
    // shot to the other side of its line.
    aside = aside * std::max(0.0f, 1 - FlySpeed * Time::Delta() / kOntoItsLine);
    if (arrives) Finish();
}

void DirectedProjectile::OnOverlap(OverlapShape& other) {
    auto* victim = other.Object().Get<CharacterCore>();
    if (!shot.DirectDamageParameter || !victim || victim->CharacterGroup != TargetGroup || !victim->IsAlive()) return;
    victim->SetDirectDamage(*shot.DirectDamageParameter, BaseAttack, ThisCharacterCore.Get(), false);
}

void DirectedProjectile::Finish() {
    auto* room = Object().GetInParents<Room>();
    if (shot.burst && room) {
        EffectArea::Create(explosion, *room, Object().WorldPosition(), shot.burst->area,
                           {.CharacterCoreAttack = BaseAttack,
                            .Target_group = TargetGroup,
                            .DirectDamageParameter = shot.burst->damage});
    }
    // Outside the condition above, so the warning goes even when nothing bursts.
    if (shot.ExplosionWarningIndicatorObject) shot.ExplosionWarningIndicatorObject->Destroy();
    Object().Destroy();
}
