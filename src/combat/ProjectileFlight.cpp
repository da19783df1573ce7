/*
 * Gives shots their looks and their movement: a table turns an attack type into pictures, Create
 * builds the object with a hidden picture, Advance moves it and ShowAt places and reveals the
 * picture. The object and its picture are moved separately, so what is seen may leave the straight
 * way while arrival is judged by the object alone.
 */
#include "combat/ProjectileFlight.h"

#include <algorithm>
#include <array>

#include "combat/look/Effects.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

const ProjectileKind& ProjectileKind::Of(std::string_view attackType) {
    static constexpr std::array<ProjectileKind, 8> kinds = {{
        {"Projectile_Ranged", "ranged_attack_projectile", "ranged_attack_hit_effect"},
        {"Projectile_Ranged_Monster", "ranged_attack_projectile_monster", "ranged_attack_hit_effect"},
        {"Projectile_Fireball", "FireBall", "FireBall_hit_on_monster"},
        {"Projectile_Iceball", "IceBall", "IceBall_hit_on_monster"},
        {"Projectile_StoneBall", "StoneBall", "StoneBall_hit_on_monster"},
        {"Projectile_Arrow", "ArrowProjectile", "ArrowHitEffect", true},
        {"DirectedProjectile_SniperAttack", "sniper_shot", ""},
        {"DirectedProjectile_GrenadeLauncherAreaAttack", "StoneBall", "E_037_skill_effect_on_ground"},
    }};
    const auto found = std::ranges::find(kinds, attackType, &ProjectileKind::attackType);
    // An unknown type gets the first row. The table is static, so the reference stays valid.
    return found == kinds.end() ? kinds.front() : *found;
}

SceneObject& ProjectileFlight::Create(const ProjectileKind& kind, SceneObject& parent, Vec2 from) {
    SceneObject& object = parent.AddChild("Projectile");
    object.SetWorldPosition(from);
    // Until its first step it lies flat.
    if (SceneObject* look = Effects::Attach(kind.flight, object)) look->SetShown(false);
    return object;
}

bool ProjectileFlight::Advance(SceneObject& shot, Vec2 target, float speed) {
    const Vec2 way = target - shot.WorldPosition();
    // At the target itself there is no direction, and the division below would be by zero.
    if (const float length = way.Length(); length > 1e-5f) {
        shot.SetRotation(Degrees(way));
        shot.SetWorldPosition(shot.WorldPosition() + way * (speed * Time::Delta() / length));
    }
    // Measured after the step: at speed 8 a frame of 0.05 seconds covers 0.4, so a shot 0.8 away
    // ends 0.4 away and has arrived.
    return Distance(target, shot.WorldPosition()) < kArrival;
}

void ProjectileFlight::ShowAt(SceneObject& shot, Vec2 place, Vec2 way, float size) {
    for (SceneObject* look : shot.Children()) {
        look->SetWorldPosition(place);
        look->SetScale(size);
        // The shot's own rotation is taken off because the picture, as its child, turns with it.
        if (way.Length() > kArrival) look->SetRotation(Degrees(way) - shot.Rotation());  // at its end it would spin
        look->SetShown(true);
    }
}
