/*
 * Decides whether a sprung trap works, whom it hits and what it does to them. Apply draws once for
 * the whole trap, so a failed draw spares everyone. Cage and trapdoor then hit the hero who
 * stepped on them, while the others hit the heroes around the trap. Hit chooses damage, statuses
 * and push by the trap's number, and Strike sizes the damage by the victim's full health and the
 * room's treasures.
 */
#include "rooms/traps/TrapEffect.h"

#include "combat/CharacterCore.h"
#include "core/SoundBase.h"
#include "core/state/Items.h"
#include "platform/Random.h"
#include "platform/object/SceneObject.h"
#include "rooms/Room.h"
#include "rooms/traps/TrapKind.h"

namespace {

constexpr int kPoison = 4, kPetrify = 5, kCage = 6, kTrapdoor = 7;
constexpr int kTrapTreasure = 18;
constexpr float kTreasureShare = 0.05f;  // for each of its levels, the first of which is 0
constexpr float kBossShare = 0.25f;

constexpr float kStunSeconds = 0.25f;
constexpr float kPoisonSeconds = 15;
constexpr float kPetrifiedSeconds = 5;
// Percent of the victim's full health.
constexpr float kCageDamage = 20;
constexpr float kTrapdoorDamage = 60;
constexpr float kBombDamage = 40;

constexpr DamageTextStyle kNameText{{1, 1, 1, 1}, 1};
constexpr DamageTextStyle kFailText{{1, 0, 0, 1}, 1};

bool IsImmune(const CharacterCore& hero) {
    return hero.FindSkill(SkillContentType::TrapNullify) || hero.FindSkill(SkillContentType::TrapDestroy);
}

// Measured from the trap and not from the target, who may have walked on since the step and escape
// the blow. A hero exactly at the range is out of it.
std::vector<CharacterCore*> HeroesAround(const Trap& trap, const CharacterCore& target, float range) {
    if (!target.Room) return {};
    std::vector<CharacterCore*> heroes = target.Room->Characters(CharacterGroup::ENEMY);
    const Vec2 place = trap.Object().WorldPosition();
    std::erase_if(heroes, [&](const CharacterCore* hero) {
        return !hero->IsAlive() || IsImmune(*hero) || Distance(hero->Position(), place) >= range;
    });
    return heroes;
}

/// True damage that nothing evades.
void Strike(const Trap& trap, CharacterCore& victim, float percent) {
    DirectDamageParameter whole;
    whole.TrueDamage = 100;
    const float share = victim.IsBoss ? kBossShare : 1;
    // A cage takes 400 from a victim with 2000 full health. A trap treasure at level 1 makes that
    // 440, of which a boss takes a quarter, 110.
    const float damage = percent * victim.baseAbility.MaxHealthpoint / 100;
    victim.SetDirectDamage(whole, damage * TrapEffect::GetTreasureEffect(trap.Room.Get()) * share, nullptr, true);
}

void Push(const Trap& trap, CharacterCore& victim) {
    // True for a victim left of the trap; one level with its centre counts as being on the right.
    victim.ForceCharacterToBottomOfRoom(victim.Position().x < trap.Object().WorldPosition().x);
}

void Hit(const Trap& trap, CharacterCore& victim) {
    CharacterStatusHandler& statuses = victim.CharacterStatusHandler;
    switch (trap.No) {
        case kPoison:
            statuses.Set(StatusTime::Pause, kStunSeconds);
            statuses.Set(StatusTime::Poisoning, kPoisonSeconds);
            return;
        case kPetrify:
            statuses.Set(StatusTime::Petrified, kPetrifiedSeconds);
            return;
        case kCage:
            Strike(trap, victim, kCageDamage);
            statuses.Set(StatusTime::Pause, kStunSeconds);
            return;
        case kTrapdoor:
            Strike(trap, victim, kTrapdoorDamage);
            return Push(trap, victim);
        // All other numbers share this blow, and differ here only by the chance and range of their
        // kind.
        default:
            Strike(trap, victim, kBombDamage);
            Push(trap, victim);
    }
}

}  // namespace

void TrapEffect::Apply(const Trap& trap, CharacterCore& target) {
    // Drawn before any check, so each sprung trap uses up one number whether or not the hero is
    // immune.
    const int drawn = Random::Rules().Int(0, 100);
    const TrapKind& kind = TrapKind::Of(trap.No);
    if (target.FindSkill(SkillContentType::TrapDestroy)) return;
    // With a chance of 70, draws from 0 to 69 succeed and 70 already fails.
    if (drawn >= kind.chance) return target.HealthCalculatingHandler.ShowDamageText("Fail", kFailText);
    target.HealthCalculatingHandler.ShowDamageText(DataStorageHandler::GetItemInfo(trap.No).InventoryName, kNameText);
    if (trap.No == kPetrify) SoundBase::PlaySound(SoundBase::TrapActivationParalyze);
    if (trap.No == kCage || trap.No == kTrapdoor) return Hit(trap, target);
    for (CharacterCore* victim : HeroesAround(trap, target, kind.range)) Hit(trap, *victim);
}

// A factor for the damage, so 1 changes nothing, as when there is no room. Two such treasures add
// up: levels 0 and 2 give 1 + 0.05 + 0.15 = 1.2.
float TrapEffect::GetTreasureEffect(const ::Room* room) {
    float effect = 1;
    if (!room) return effect;
    for (const auto& treasure : {room->LeftTreasure, room->RightTreasure})
        if (treasure && treasure->ID == kTrapTreasure)
            effect += kTreasureShare * static_cast<float>(treasure->Level + 1);
    return effect;
}
