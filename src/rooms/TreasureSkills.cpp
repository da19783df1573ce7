/*
 * Casts the spells of a room's treasures, on a timer for some and at a hero's entrance for one.
 * OnFrame passes each filled slot to Count, which adds up time in that slot's own counter and
 * calls Trigger when the cast is due and has somebody to act on. Trigger either acts at once or
 * starts a routine that spreads the blows over several moments. The poison takes another path: the
 * room's EnemyEntered event leads straight to OnEnemyEnterRoom, without a counter. Both paths stop
 * while the play state doesn't allow shooting.
 */
#include "rooms/TreasureSkills.h"

#include <algorithm>
#include <array>

#include "combat/CharacterCore.h"
#include "combat/Projectile.h"
#include "combat/look/Effects.h"
#include "combat/look/GreatBlows.h"
#include "flow/PlayState.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"
#include "skills/SkillManager.h"

namespace {

// These are compared with treasure IDs. Count tests for a timer with the range from kFireBalls to
// kIceShields, 21 to 26, so a treasure without a timer must stay outside it, as 28 does.
enum TreasureNo {
    kFireBalls = 21,
    kCriticalHits,
    kThunder,
    kLeaps,
    kIceBalls,
    kIceShields,
    kPoisonAtTheDoor = 28,
};
constexpr int kFireBallSkill = 1, kThunderSkill = 3, kIceBallSkill = 4, kPoisonSkill = 12, kShieldSkill = 29;
constexpr int kSlowestInterval = 13;  // seconds, one less for each level

// Of the casts, which have no caster.
constexpr float kFireBallAttack = 3000, kThunderAttack = 500, kIceBallAttack = 250, kShieldAttack = 100,
                kPoisonAttack = 100;
constexpr int kGrantedCriticalHits = 3;
constexpr float kShieldSeconds = 10, kShieldPoints = 200;
constexpr float kPoisonDamage = 50;
// Indexed by the treasure's level, from 3 seconds at level 0 to 20 at level 9.
constexpr std::array kPoisonSeconds = {3, 4, 5, 7, 9, 11, 13, 15, 17, 20};

constexpr float kEffectSeconds = 5;
constexpr float kIceBallDelay = 0.25f;
constexpr float kThunderDelay = 0.2f, kBetweenStrikes = 0.05f;

constexpr ProjectileKind kFire{"", "FireBall", "FireBall_hit_on_monster"};
constexpr ProjectileKind kIce{"", "IceBall", "IceBall_hit_on_monster"};
constexpr ProjectileKind kPoison{"", "Poison_shoot", "Poison_hit_on_moster"};

bool IsQuiet() {
    return !PlayState::Allows(Play::Shoot);
}

// Null when there is no manager, so a caller has to check before it reads the skill.
std::shared_ptr<const Skill> FindSkill(int serialNumber, int level) {
    SkillManager* skills = SkillManager::Instance();
    return skills ? skills->GetSkill(serialNumber, level) : nullptr;
}

// Treasures that strengthen monsters wait for a monster, the others for a hero to strike.
bool IsTargetAvailable(const Treasure& treasure, const Room& room) {
    switch (treasure.ID) {
        case kCriticalHits:
        case kLeaps:
        case kIceShields:
            return room.IsMonsterExist();
        default:
            return room.IsEnemyExist();
    }
}

// The skill and the hero's room are read without a check, so the caller must make sure of both.
void Shoot(const ProjectileKind& kind, const std::shared_ptr<const Skill>& skill, float baseAttack, Vec2 slot,
           CharacterCore& hero) {
    const SkillContent& spell = skill->SkillContent;
    Projectile::Launch(kind, hero.Room->Object(), slot,
                       {.damageType = ProjectileOrder::DamageType::SkillAttack,
                        .TargetCharacterCore = &hero,
                        .target = &hero.Object(),
                        .Fly_speed = spell.ProjectileParameter.Speed,
                        .NormalAttackDamage = baseAttack,
                        .DirectDamageParameter = spell.DirectDamageParameter,
                        .Skill = skill,
                        .TargetGroup = CharacterGroup::ENEMY,
                        .ProjectileEndSize = spell.ProjectileParameter.Size});
}

// The routines wait between two heroes, and a hero may be gone by its turn; a Ref can be tested
// then, a plain pointer could not.
std::vector<Ref<CharacterCore>> HeroesOn(const Room& room) {
    const auto heroes = room.Characters(CharacterGroup::ENEMY);
    return {heroes.begin(), heroes.end()};
}

}  // namespace

void TreasureSkills::OnCreate() {
    Get<Room>()->EnemyEntered.Subscribe(*this, &TreasureSkills::OnEnemyEnterRoom);
}

void TreasureSkills::OnFrame() {
    const Room& room = *Get<Room>();
    // The counters stand still during a quiet time but are not reset, so a cast that was half due
    // stays half due.
    if ((!room.LeftTreasure && !room.RightTreasure) || IsQuiet()) return;
    if (room.LeftTreasure) Count(room.LeftTreasure.get(), room.LeftTreasureTransform->WorldPosition(), LeftTimeNow);
    if (room.RightTreasure) Count(room.RightTreasure.get(), room.RightTreasureTransform->WorldPosition(), RightTimeNow);
}

void TreasureSkills::Count(const Treasure* treasure, Vec2 slot, float& timeNow) {
    if (treasure->ID < kFireBalls || treasure->ID > kIceShields) return;
    timeNow += Time::Delta();
    // Level 0 waits 13 seconds, level 4 waits 9, and from level 12 on the wait stays at 1.
    const auto interval = static_cast<float>(std::max(kSlowestInterval - treasure->Level, 1));
    // Without a target the counter keeps its time, so a treasure that is overdue casts on the
    // first frame with somebody to act on.
    if (timeNow <= interval || !IsTargetAvailable(*treasure, *Get<Room>())) return;
    timeNow = 0;
    Trigger(*treasure, slot);
}

void TreasureSkills::Trigger(const Treasure& treasure, Vec2 slot) {
    const std::vector<CharacterCore*> monsters = Get<Room>()->Characters(CharacterGroup::DRUVAN);
    // Cases that return skip the lightning at the slot; those that break out of the switch show
    // it.
    switch (treasure.ID) {
        case kFireBalls:
            return ShootFireBall(treasure.Level, slot);
        case kIceBalls:
            Run(ShootIceBalls(treasure.Level, slot));
            return;
        case kIceShields:
            return ShieldMonsters(treasure.Level);
        case kThunder:
            Run(Thunderstrike(treasure.Level));
            break;
        case kCriticalHits:
            for (CharacterCore* monster : monsters) {
                CharacterStatusHandler& statuses = monster->CharacterStatusHandler;
                // Added to what the monster still has, so unused hits pile up: 2 left become 5.
                statuses.Set(StatusValue::AbsoluteCritical,
                             statuses.Get(StatusValue::AbsoluteCritical) + kGrantedCriticalHits);
            }
            break;
        case kLeaps:
            for (CharacterCore* monster : monsters) monster->CharacterStatusHandler.FlashAttackTimes++;
            break;
    }
    Effects::Show("LightningSelf", slot, kEffectSeconds);
}

void TreasureSkills::ShootFireBall(int level, Vec2 slot) {
    const auto skill = FindSkill(kFireBallSkill, level);
    const auto heroes = Get<Room>()->Characters(CharacterGroup::ENEMY);
    // One ball at the first hero in the room's list; the test for an empty list protects front().
    if (skill && !heroes.empty()) Shoot(kFire, skill, kFireBallAttack, slot, *heroes.front());
}

Routine TreasureSkills::ShootIceBalls(int level, Vec2 slot) {
    const auto skill = FindSkill(kIceBallSkill, level);
    if (!skill) co_return;
    const auto heroes = HeroesOn(*Get<Room>());
    for (const Ref<CharacterCore>& hero : heroes) {
        // Checked anew for each hero, because one may have vanished or left its floor during the
        // last wait, and Shoot needs its room.
        if (!hero || !hero->Room) continue;
        Shoot(kIce, skill, kIceBallAttack, slot, *hero);
        co_await Seconds(kIceBallDelay);
    }
}

Routine TreasureSkills::Thunderstrike(int level) {
    const auto skill = FindSkill(kThunderSkill, level);
    if (!skill) co_return;
    co_await Seconds(kThunderDelay);
    // The heroes are listed after the wait, so one who came in meanwhile is struck too and one who
    // left is not.
    const auto heroes = HeroesOn(*Get<Room>());
    for (const Ref<CharacterCore>& hero : heroes) {
        if (!hero) continue;
        GreatBlows::ShowLightning(*hero);
        hero->SetDirectDamage(skill->SkillContent.DirectDamageParameter, kThunderAttack, nullptr, false);
        co_await Seconds(kBetweenStrikes);
    }
}

void TreasureSkills::ShieldMonsters(int level) {
    const auto skill = FindSkill(kShieldSkill, level);
    if (!skill) return;
    // A copy, because the skill is shared and must keep its own values. The status fields are
    // overwritten, which makes the shield certain and equally strong at each level; the other
    // parameters stay the skill's.
    DirectDamageParameter shield = skill->SkillContent.DirectDamageParameter;
    shield.CharacterStatus01_Probability = 100;
    shield.CharacterStatus01 = CharacterStatus::SHIELD_C;
    shield.CharacterStatus01_Time = kShieldSeconds;
    shield.CharacterStatus01_Value = kShieldPoints;
    for (CharacterCore* monster : Get<Room>()->Characters(CharacterGroup::DRUVAN))
        monster->SetDirectDamage(shield, kShieldAttack, nullptr, true);
}

// Runs for each hero the room reports, and looks at both slots, so two such treasures shoot twice.
void TreasureSkills::OnEnemyEnterRoom(CharacterCore& hero) {
    if (IsQuiet()) return;
    const Room& room = *Get<Room>();
    for (const auto& [treasure, place] : {std::pair(room.LeftTreasure, room.LeftTreasureTransform),
                                          std::pair(room.RightTreasure, room.RightTreasureTransform)}) {
        const auto skill =
            treasure && treasure->ID == kPoisonAtTheDoor ? FindSkill(kPoisonSkill, treasure->Level) : nullptr;
        if (!skill) continue;
        // The projectile gets a skill of its own to carry the changes below, so that the one from
        // FindSkill stays as it was.
        auto poison = std::make_shared<Skill>(*skill);
        DirectDamageParameter& hit = poison->SkillContent.DirectDamageParameter;
        hit.CharacterStatus01_Probability = 100;
        hit.CharacterStatus01 = CharacterStatus::POISONING;
        // The level is clamped because it serves as an index: level 12 would lie past the end and
        // uses the last entry, 20 seconds.
        hit.CharacterStatus01_Time =
            static_cast<float>(kPoisonSeconds[static_cast<std::size_t>(std::clamp(treasure->Level, 0, 9))]);
        // Fixed whatever the level, which lengthens the poison instead.
        hit.Damage = kPoisonDamage;
        hit.TrueDamage = 0;
        Shoot(kPoison, std::move(poison), kPoisonAttack, place->WorldPosition(), hero);
    }
}
