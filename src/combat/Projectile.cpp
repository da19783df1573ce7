#include "combat/Projectile.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "combat/CharacterCore.h"
#include "combat/EffectArea.h"
#include "combat/SpellHit.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "combat/look/FreeFloor.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"

namespace {

constexpr Vec2 kChest{0, 0.5f};                         // seen from the feet
constexpr float kFlank = 0.3f, kBelowFace = 0.3f;       // of the size: its face stays free
constexpr float kArch = 0.22f, kWidestArch = 1.3f;      // of its way, and world units
constexpr float kEnoughRoom = 1.2f;                     // the same
constexpr float kPassing = 0.7f;                        // the same: closer it would be seen to hit
constexpr float kUsualShooter = 1.4f, kLargest = 1.6f;  // world units, and of a shot
constexpr float kNearer = 0.25f;                        // so much larger it is halfway
constexpr Vec2 kNear{0.2f, 0.2f};                       // world units around a body: so large is a shot
constexpr float kAtVictim = 0.8f;                       // world units: so near its victim it is before everybody
constexpr float kExplosionSeconds = 3;
constexpr float kNormalShotSpeed = 8;
constexpr float kStartSize = 0.05f;
constexpr float kGrowth = 2;  // per unit of the way
constexpr DamageTextStyle kPlainText{{1, 1, 1, 1}, 1};

/// From 0 to 1, halfway.
float Height(float shareLeft) {
    return 4 * shareLeft * (1 - shareLeft);
}

/// Where all others stand: a shot over one of them looks like one that failed to hit.
std::vector<Rect> Bystanders(const ProjectileOrder& order) {
    std::vector<Rect> places;
    const CharacterCore* shooter = order.ThisCharacterCore.Get();
    if (!shooter || !shooter->Room) return places;
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (const CharacterCore* other : shooter->Room->Characters(group))
            if (other != shooter && &other->Object() != order.target.Get()) places.push_back(other->Figure.SeenBody());
    return places;
}

/// Between a flight and the nearest of them or the side walls.
float Clearance(Vec2 from, Vec2 to, Vec2 arch, const std::vector<Rect>& bystanders) {
    float least = kEnoughRoom;
    for (int tenth = 1; tenth < 10; ++tenth) {
        const float share = static_cast<float>(tenth) / 10;
        const Vec2 flying = Mix(from, to, share) + arch * Height(share);
        least = std::min(least, FreeFloor::kSideWalls - std::abs(flying.x));
        for (const Rect& body : bystanders) least = std::min(least, Distance(flying, body.Centre()));
    }
    return least;
}

/// Over the heads of those between, where there is most room. Up or down the room it may fly past them on either side,
/// but rather where its shooter looks.
Vec2 ArchOf(Vec2 from, Vec2 to, float ahead, const std::vector<Rect>& bystanders) {
    const Vec2 way = to - from;
    const float share = std::min(kArch, kWidestArch / std::max(way.Length(), 1.0f));
    const Vec2 above = Vec2{-way.y, way.x} * (way.x < 0 ? -share : share);
    std::vector<Vec2> arches{above, above * 1.7f, above * 0.4f};
    const bool isSteep = std::abs(way.y) > std::abs(way.x);
    if (isSteep)
        for (const float below : {-1.0f, -1.7f, -0.4f}) arches.push_back(above * below);
    return std::ranges::max(arches, {}, [&](Vec2 arch) {
        const float room = Clearance(from, to, arch, bystanders);
        return isSteep && arch.x * ahead > 0 && room > kPassing ? room + kEnoughRoom : room;
    });
}

}  // namespace

Projectile& Projectile::Launch(const ProjectileKind& kind, SceneObject& parent, Vec2 from, ProjectileOrder order) {
    auto& projectile = ProjectileFlight::Create(kind, parent, from).Add<Projectile>();
    projectile.explosion = kind.explosion;
    if (order.ProjectileEndSize > 0) projectile.Object().SetScale(kStartSize);
    const CharacterCore* shooter = order.ThisCharacterCore.Get();
    projectile.seenStart = shooter ? shooter->Figure.Muzzle() : from;
    if (shooter) projectile.size = std::clamp(shooter->Figure.SeenBody().size.y / kUsualShooter, 1.0f, kLargest);
    projectile.order = std::move(order);
    projectile.TakeAim();
    projectile.wayLength = Distance(from, projectile.target_pos);
    projectile.arch = ArchOf(projectile.seenStart, projectile.target_pos + projectile.endAside,
                             shooter ? shooter->Figure.Forward() : 1, Bystanders(projectile.order));
    return projectile;
}

void Projectile::ShootNormalAttack(CharacterCore& shooter, const ProjectileKind& kind) {
    if (!shooter.Room || !shooter.TargetCharacterCore) return;
    Launch(kind, shooter.Room->Object(), shooter.Body.Centre(),
           {.ThisCharacterCore = &shooter,
            .TargetCharacterCore = shooter.AttackHandler.DesignTargetCharacterCore,
            .target = &shooter.TargetCharacterCore->Object(),
            .Fly_speed = kNormalShotSpeed,
            .NormalAttackDamage = shooter.baseAbility.Attack});
}

/// Where the victim is, and how far from there it is seen.
void Projectile::TakeAim() {
    if (order.target) target_pos = order.target->WorldPosition() + kChest;
    if (const auto* followed = order.target ? order.target->Get<CharacterCore>() : nullptr) {
        const CharacterFigure& victim = followed->Figure;
        const float reach = order.IsAreaEffectExplosion ? 0 : victim.SeenBody().size.x * kFlank;
        endAside = victim.Aside() + victim.Leapt() +
                   Vec2{std::clamp(seenStart.x - victim.SeenFeet().x, -reach, reach),
                        victim.SeenBody().size.y * kBelowFace - kChest.y};
    }
}

void Projectile::OnFrame() {
    if (const float size = Object().Scale().x; size < order.ProjectileEndSize)
        Object().SetScale(std::min(size + kGrowth * order.Fly_speed * Time::Delta(), order.ProjectileEndSize));
    TakeAim();
    const bool arrives = ProjectileFlight::Advance(Object(), target_pos, order.Fly_speed);
    const Vec2 way = target_pos + endAside - seenStart;
    const float left = ShareLeft();
    ProjectileFlight::ShowAt(Object(), SeenPosition(), way + arch * (4 * (2 * left - 1)),
                             size * (1 + kNearer * Height(left)));
    ProjectileFlight::ShowBehind(Object(), PassesBystander());
    if (arrives) Finish();
}

/// On its way it goes behind them, or it would seem to hit them.
bool Projectile::PassesBystander() const {
    const Vec2 here = SeenPosition();
    return Distance(here, target_pos + endAside) > kAtVictim &&
           std::ranges::any_of(Bystanders(order), [&](const Rect& body) {
               return Rect{body.corner - kNear, body.size + kNear * 2}.Contains(here);
           });
}

/// Of its way.
float Projectile::ShareLeft() const {
    const float left = Distance(Object().WorldPosition(), target_pos) - ProjectileFlight::kArrival;
    return left > 0 ? left / std::max(wayLength - ProjectileFlight::kArrival, left) : 0;
}

/// On its victim's side when it strikes, or in front of it if it bursts over more than one.
Vec2 Projectile::SeenPosition() const {
    const float left = ShareLeft();
    return Mix(target_pos + endAside, seenStart, left) + arch * Height(left);
}

void Projectile::Finish() {
    CharacterCore* victim = order.TargetCharacterCore.Get();
    if (victim && victim->IsAlive() && !victim->IsInHand()) {
        if (order.damageType == ProjectileOrder::DamageType::NormalAttack)
            HandleNormalAttack(*victim);
        else
            SpellHit(*victim, order.Skill.get(), order.DirectDamageParameter, order.NormalAttackDamage,
                     order.ThisCharacterCore.Get());
    }
    SetExplosionObject();
    Object().Destroy();
}

void Projectile::SetExplosionObject() {
    auto* room = Object().GetInParents<Room>();
    if (!order.IsAreaEffectExplosion || !order.Skill || !room ||
        order.Skill->SkillContent.EffectAreaParameter.AreaSize <= 0) {
        const float scale = order.ProjectileEndSize > 0 ? order.ProjectileEndSize : size;
        Effects::Show(explosion, SeenPosition(), kExplosionSeconds, {.scale = scale});
        return;
    }
    const SkillContent& spell = order.Skill->SkillContent;
    EffectArea::Create(explosion, *room, Object().WorldPosition(), spell.EffectAreaParameter,
                       {.Skill = order.Skill,
                        .CharacterCoreAttack = order.NormalAttackDamage,
                        .Target_group = order.TargetGroup,
                        .DirectDamageParameter = spell.DirectDamageParameter,
                        .Aside = SeenPosition() - Object().WorldPosition()});
}

void Projectile::HandleNormalAttack(CharacterCore& victim) {
    CharacterCore* shooter = order.ThisCharacterCore.Get();
    if (victim.CharacterStatusHandler.Get(StatusTime::Invincible) > 0)
        return victim.HealthCalculatingHandler.ShowDamageText("Invincible", kPlainText);
    if (!shooter) return victim.HealthCalculatingHandler.ShowMiss("MISS");
    if (shooter->IsAlive()) return shooter->AttackHandler.DamageCalculate(victim);
    const float bonus = shooter->AttackHandler.AttributeBonus(victim);
    const float damage =
        GetProjectileTrueDamage(victim) * bonus / static_cast<float>(shooter->AttackHandler.HitCount());
    victim.LoseHealth(damage, shooter);
    victim.HealthCalculatingHandler.ShowDamage(AnimationDamageType::NormalDamage, damage, bonus);
}

float Projectile::GetProjectileTrueDamage(const CharacterCore& victim) const {
    float damage = std::max(order.NormalAttackDamage - victim.baseAbility.Defense, 0.0f);
    if (damage <= 0) damage = 1;
    for (const auto& skill : victim.skills)
        if (skill->SkillContent.SkillContentType == SkillContentType::RangedAttackResistance)
            damage *= (100 - skill->SkillContent.SelfBoostingParameter.Defense) / 100;
    return damage;
}
