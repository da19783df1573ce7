#include "combat/DirectedProjectile.h"

#include "combat/CharacterCore.h"
#include "combat/EffectArea.h"
#include "combat/Projectile.h"
#include "platform/object/SceneObject.h"
#include "rooms/Room.h"

namespace {

constexpr float kShotSize = 0.4f;

}  // namespace

DirectedProjectile& DirectedProjectile::Launch(const ProjectileKind& kind, CharacterCore& shooter, Vec2 target,
                                               float speed) {
    SceneObject& object = ProjectileFlight::Create(kind, shooter.Room->Object(), shooter.Figure.Centre());
    auto& shot = object.Add<DirectedProjectile>();
    shot.ThisCharacterCore = &shooter;
    shot.TargetGroup = DamageCalculator::GetOpposingGroup(shooter.CharacterGroup);
    shot.TargetPosition = target;
    shot.FlySpeed = speed;
    shot.BaseAttack = shooter.baseAbility.Attack;
    shot.explosion = kind.explosion;
    object.Add<OverlapShape>().size = {kShotSize, kShotSize};
    return shot;
}

void DirectedProjectile::OnFrame() {
    if (ProjectileFlight::Advance(Object(), TargetPosition, FlySpeed)) Finish();
}

void DirectedProjectile::OnOverlap(OverlapShape& other) {
    auto* victim = other.Object().Get<CharacterCore>();
    if (!DirectDamageParameter || !victim || victim->CharacterGroup != TargetGroup || !victim->IsAlive()) return;
    victim->SetDirectDamage(*DirectDamageParameter, BaseAttack, ThisCharacterCore.Get(), false);
}

void DirectedProjectile::Finish() {
    auto* room = Object().GetInParents<Room>();
    if (burst && room) {
        EffectArea& area = EffectArea::Create(explosion, *room, Object().WorldPosition(), burst->area);
        area.Target_group = TargetGroup;
        area.CharacterCoreAttack = BaseAttack;
        area.DirectDamageParameter = burst->damage;
    }
    if (ExplosionWarningIndicatorObject) ExplosionWarningIndicatorObject->Destroy();
    Object().Destroy();
}
