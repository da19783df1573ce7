#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/EffectArea.h"
#include "combat/Projectile.h"
#include "combat/figure/CharacterFigure.h"
#include "platform/Random.h"
#include "platform/object/SceneObject.h"
#include "rooms/Room.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTargets.h"
#include "skills/SkillTriggerEventHandler.h"

/// What flies: a shot after the other, each homing in on somebody.

namespace {

using Targets = std::vector<Ref<CharacterCore>>;

struct Shot {
    ProjectileKind look;
    /// Leaves the skill's area where it ends.
    bool bursts = false;
    /// Does nothing itself; all damage is the area's.
    bool isHarmless = false;
    float speed = 0;  ///< units a second; 0 is the skill's own
};

constexpr Shot kFireball{{"", "FireBall", "FireBall_hit_on_monster"}};
constexpr Shot kBlaze{{"", "FireBall", "EffectAreaBlaze"}, true, true};
constexpr Shot kIceball{{"", "IceBall", "IceBall_hit_on_monster"}};
constexpr Shot kHail{{"", "IceBall", "IceBall_hit_on_monster"}, true};
constexpr Shot kRock{{"", "StoneBall", "StoneBall_hit_on_monster"}, true};
constexpr Shot kVenom{{"", "Poison_shoot", "Poison_hit_on_moster"}, true};
constexpr Shot kPlague{{"", "Poison_shoot", "Poison_hit_on_moster"}, true, false, 15};
constexpr Shot kShuriken{{"", "Shoot_Shuriken", "Shoot_Kunai_hit"}};

constexpr float kRockInterval = 0.1f;
constexpr float kBoostEffectSeconds = 2;

void Throw(SkillTriggerEventHandler& skill, const Shot& shot, CharacterCore& target) {
    CharacterCore& caster = skill.Caster();
    if (!caster.Room) return;
    const SkillContent& content = skill.Content();
    Projectile::Launch(shot.look, caster.Room->Object(), caster.Body.Centre(),
                       {.damageType = ProjectileOrder::DamageType::SkillAttack,
                        .ThisCharacterCore = &caster,
                        .TargetCharacterCore = shot.isHarmless ? nullptr : &target,
                        .target = &target.Object(),
                        .Fly_speed = shot.speed > 0 ? shot.speed : content.ProjectileParameter.Speed,
                        .NormalAttackDamage = caster.baseAbility.Attack,
                        .DirectDamageParameter = content.DirectDamageParameter,
                        .Skill = skill.Skill,
                        .TargetGroup = DamageCalculator::GetOpposingGroup(caster.CharacterGroup),
                        .IsAreaEffectExplosion = shot.bursts,
                        .ProjectileEndSize = content.ProjectileParameter.Size});
}

/// Follows the caster's target as it changes; a shot without one is lost.
Routine SetProjectiles(SkillTriggerEventHandler& skill, Shot shot) {
    for (int i = 0; static_cast<float>(i) < skill.Content().ProjectileParameter.Quantity; i++) {
        if (CharacterCore* target = skill.Caster().TargetCharacterCore.Get()) Throw(skill, shot, *target);
        co_await Seconds(0.2f);
    }
}

void ExecuteFireball(SkillTriggerEventHandler& skill) {
    skill.Run(SetProjectiles(skill, kFireball));
}

void ExecuteFrostbite(SkillTriggerEventHandler& skill) {
    skill.Run(SetProjectiles(skill, kIceball));
}

/// Ends with the caster's target.
Routine SetAreaEffectProjectiles(SkillTriggerEventHandler& skill) {
    for (int i = 0; static_cast<float>(i) < skill.Content().ProjectileParameter.Quantity; i++) {
        CharacterCore* target = skill.Caster().TargetCharacterCore.Get();
        if (!target) co_return;
        Throw(skill, kBlaze, *target);
        co_await Seconds(0.25f);
    }
}

void ExecuteBlaze(SkillTriggerEventHandler& skill) {
    const CharacterCore* target = skill.Caster().TargetCharacterCore.Get();
    if (target && target->CharacterGroup != skill.Caster().CharacterGroup) skill.Run(SetAreaEffectProjectiles(skill));
}

/// As many targets as shots: everybody in turn, and chance decides about the last round.
Targets TargetsOfVolley(const std::vector<CharacterCore*>& candidates, std::size_t quantity) {
    const std::size_t count = candidates.size();
    if (quantity <= count) return {candidates.begin(), candidates.begin() + static_cast<std::ptrdiff_t>(quantity)};
    Targets targets;
    while (quantity - targets.size() > count) targets.insert(targets.end(), candidates.begin(), candidates.end());
    while (targets.size() < quantity)
        targets.emplace_back(candidates[static_cast<std::size_t>(Random::Rules().Int(0, static_cast<int>(count)))]);
    return targets;
}

/// One shot for each target; beyond the list the first target is aimed at again.
Routine ThrowAtEach(SkillTriggerEventHandler& skill, Shot shot, Targets targets, float quantity, float interval) {
    for (std::size_t i = 0; static_cast<float>(i) < quantity; i++) {
        if (CharacterCore* target = targets[i < targets.size() ? i : 0].Get()) Throw(skill, shot, *target);
        co_await Seconds(interval);
    }
}

void ThrowVolley(SkillTriggerEventHandler& skill, const Shot& shot, const std::vector<CharacterCore*>& candidates,
                 float interval) {
    const float quantity = skill.Content().ProjectileParameter.Quantity;
    if (candidates.empty() || quantity < 1) return;
    skill.Run(
        ThrowAtEach(skill, shot, TargetsOfVolley(candidates, static_cast<std::size_t>(quantity)), quantity, interval));
}

void ExecuteBlizzard(SkillTriggerEventHandler& skill) {
    const CharacterCore& caster = skill.Caster();
    ThrowVolley(skill, kHail,
                caster.NormalSearchHandler.GetRoomCharacterCoreList(
                    DamageCalculator::GetOpposingGroup(caster.CharacterGroup), caster.baseAbility.SearchRange, true),
                std::clamp(1.2f / skill.Content().ProjectileParameter.Quantity, 0.04f, 0.12f));
}

void ExecuteMorningStar(SkillTriggerEventHandler& skill) {
    ThrowVolley(skill, kRock, SkillTargets::OpponentsAround(skill.Caster()), kRockInterval);
}

void ExecuteMultiplePoisonBall(SkillTriggerEventHandler& skill) {
    const std::vector<CharacterCore*> victims = SkillTargets::OpponentsAround(skill.Caster());
    if (victims.empty()) return;
    const auto count = static_cast<float>(victims.size());
    skill.Run(
        ThrowAtEach(skill, kVenom, {victims.begin(), victims.end()}, count, std::clamp(0.8f / count, 0.04f, 0.12f)));
}

/// Its first victims make the caster stronger; the one that completes their number doesn't any more.
void FeedOn(SkillTriggerEventHandler& skill, const CharacterCore& victim) {
    const auto limit = static_cast<std::size_t>(std::max(skill.Content().ProjectileParameter.Quantity, 0.0f));
    auto& struck = skill.BeelzebubPoisonTargetList;
    if (struck.size() >= limit || !struck.insert(victim.Object().Id()).second || struck.size() >= limit) return;
    const SelfBoostingParameter& boost = skill.Content().SelfBoostingParameter;
    BaseAbility& stats = skill.Caster().baseAbility;
    stats.Attack.AddRate(boost.Attack / 100);
    stats.Defense.AddRate(boost.Defense / 100);
    stats.Dodge.AddRate(boost.Dodge / 100);
    if (skill.Caster().IsAlive()) stats.SetHealthpoint(stats.MaxHealthpoint);
    skill.Caster().Figure.ShowOnBody("Buff_Up", kBoostEffectSeconds);
}

Routine SetBeelzebubPoisonProjectiles(SkillTriggerEventHandler& skill, Targets targets) {
    const float interval = std::clamp(0.6f / static_cast<float>(targets.size()), 0.03f, 0.1f);
    for (const auto& target : targets) {
        if (target) {
            Throw(skill, kPlague, *target);
            FeedOn(skill, *target);
        }
        co_await Seconds(interval);
    }
}

/// At friend and foe.
void ExecuteBeelzebubPoison(SkillTriggerEventHandler& skill) {
    const Room* room = skill.Caster().Room.Get();
    if (!room) return;
    Targets targets;
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (CharacterCore* each : room->Characters(group))
            if (each != &skill.Caster()) targets.emplace_back(each);
    if (!targets.empty()) skill.Run(SetBeelzebubPoisonProjectiles(skill, std::move(targets)));
}

void ExecuteKunaiShotAttack(SkillTriggerEventHandler& skill) {
    if (CharacterCore* target = skill.Caster().NormalSearchHandler.GetFarthestEnemyInRoom())
        Throw(skill, kShuriken, *target);
}

/// A blade that flies on over everybody in its way.
void ExecuteBladePiercingProjectile(SkillTriggerEventHandler& skill) {
    const CharacterCore& caster = skill.Caster();
    const CharacterCore* target = caster.TargetCharacterCore.Get();
    if (!target || target->CharacterGroup == caster.CharacterGroup || !caster.Room) return;
    const Vec2 way = target->Position() - caster.Position();
    const float length = way.Length();
    const SkillContent& content = skill.Content();
    EffectArea& area =
        EffectArea::Create("EffectArea_BladePiercingProjectile", *caster.Room,
                           caster.Position() + (length > 1e-5f ? way / length : Vec2{}), content.EffectAreaParameter,
                           {.Skill = skill.Skill,
                            .CharacterCoreAttack = caster.baseAbility.Attack,
                            .Target_group = target->CharacterGroup,
                            .DirectDamageParameter = content.DirectDamageParameter,
                            .KeepFlyingSpeed = content.ProjectileParameter.Speed});
    area.Object().SetRotation(Degrees(way));
    const float size = content.EffectAreaParameter.AreaSize;
    area.Object().SetScale(Vec2{size * 0.5f, size});
}

bool AreOthersOnFloor(const CharacterCore& caster, const Skill&) {
    if (!caster.Room) return false;
    return caster.Room->Characters(CharacterGroup::DRUVAN).size() +
               caster.Room->Characters(CharacterGroup::ENEMY).size() >
           2;
}

const SkillFamily kFamily = {
    {.kind = SkillContentType::Fireball, .cast = ExecuteFireball, .effects = {"FireBall", "FireBall_hit_on_monster"}},
    {.kind = SkillContentType::BigFireball,
     .cast = ExecuteFireball,
     .effects = {"FireBall", "FireBall_hit_on_monster"}},
    {.kind = SkillContentType::Frostbite, .cast = ExecuteFrostbite, .effects = {"IceBall", "IceBall_hit_on_monster"}},
    {.kind = SkillContentType::Blaze, .cast = ExecuteBlaze, .effects = {"FireBall", "EffectAreaBlaze"}},
    {.kind = SkillContentType::Blizzard, .cast = ExecuteBlizzard, .effects = {"IceBall", "IceBall_hit_on_monster"}},
    {.kind = SkillContentType::MorningStar,
     .cast = ExecuteMorningStar,
     .effects = {"StoneBall", "StoneBall_hit_on_monster"}},
    {.kind = SkillContentType::MultiplePoisonBall,
     .cast = ExecuteMultiplePoisonBall,
     .canCast = SkillTargets::HasOpponentNear,
     .effects = {"Poison_shoot", "Poison_hit_on_moster"}},
    {.kind = SkillContentType::BeelzebubPoison,
     .cast = ExecuteBeelzebubPoison,
     .canCast = AreOthersOnFloor,
     .effects = {"Poison_shoot", "Poison_hit_on_moster", "Buff_Up"}},
    {.kind = SkillContentType::KunaiShotAttack,
     .cast = ExecuteKunaiShotAttack,
     .effects = {"Shoot_Shuriken", "Shoot_Kunai_hit"}},
    {.kind = SkillContentType::BladePiercingProjectile,
     .cast = ExecuteBladePiercingProjectile,
     .effects = {"EffectArea_BladePiercingProjectile"}},
};

}  // namespace
