#include "combat/AnimatorSpecialAttackEvents.h"

#include <algorithm>

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "combat/DirectedProjectile.h"
#include "combat/Effects.h"
#include "core/BaseDataLoadingHandler.h"
#include "flow/PlayState.h"
#include "platform/Random.h"
#include "platform/object/ClassInfo.h"
#include "rooms/Room.h"
#include "skills/PlainDamage.h"
#include "skills/SkillManager.h"
#include "skills/SkillTriggerEventHandler.h"
#include "skills/SpawnMonster.h"

SCENE_COMPONENT(AnimatorSpecialAttackEvents, AnimatorEvent_Attack, AnimatorEvent_ShootProjectile,
                AnimatorEvent_ForceFacing, AnimatorEvent_RotateAttack, AnimatorEvent_JacksonDeathAttack,
                AnimatorEvent_VenomConditionNormalAttack, AnimatorEvent_MekurabeQuakeAttack, AnimatorEvent_NormalSummon,
                AnimatorEvent_SniperSetTargetPosition, AnimatorEvent_SniperAttack,
                AnimatorEvent_GrenadeLauncherSetTargetPosition, AnimatorEvent_GrenadeLauncherAreaAttack)

namespace {

constexpr float kSniperRange = 10;
constexpr float kSniperSpeed = 15;
constexpr float kGrenadeSpeed = 4;
constexpr float kWarningSeconds = 5;  // at most; it ends with the explosion
constexpr float kWarningScale = 0.6f;
constexpr float kServantStrength = 0.9f;
constexpr float kSummonSeconds = 0.5f;

}  // namespace

bool AnimatorSpecialAttackEvents::HasLivingTarget() const {
    return character && character->TargetCharacterCore && character->TargetCharacterCore->IsAlive();
}

bool AnimatorSpecialAttackEvents::Land() {
    if (character) character->SetTriggeringAttackAnimation(false);
    return HasLivingTarget();
}

void AnimatorSpecialAttackEvents::AnimatorEvent_RotateAttack() {
    if (!character) return;
    character->SetTriggeringAttackAnimation(false);
    const Skill* skill = character->FindSkill(SkillContentType::RotateAreaAttack);
    if (!skill) return AnimatorEvent_Attack();
    for (CharacterCore* victim : character->NormalSearchHandler.GetAttackRangeCharacterCoreList())
        if (victim->CharacterGroup != character->CharacterGroup)
            victim->SetDirectDamage(skill->SkillContent.DirectDamageParameter, character->baseAbility.Attack,
                                    character.Get(), false);
}

/// Whom a blow leaves weak enough is executed with the next.
void AnimatorSpecialAttackEvents::AnimatorEvent_JacksonDeathAttack() {
    if (!Land()) return;
    AnimatorEvent_Attack();
    SkillTriggerEventHandler* execution = character->FindSkillHandler(SkillContentType::JacksonDeathAttack);
    if (!execution || !HasLivingTarget()) return;
    const BaseAbility& victim = character->TargetCharacterCore->baseAbility;
    if (victim.Healthpoint() / victim.MaxHealthpoint <= execution->Content().DirectDamageParameter.Damage / 100)
        execution->PlayCastingClip();
}

/// When the venom in its target can kill it, the next clip lets it burst.
void AnimatorSpecialAttackEvents::AnimatorEvent_VenomConditionNormalAttack() {
    if (!Land()) return;
    const Skill* skill = character->FindSkill(SkillContentType::VenomConditionNormalAttack);
    if (!skill) return AnimatorEvent_Attack();
    CharacterCore& target = *character->TargetCharacterCore;
    target.SetDirectDamage(skill->SkillContent.DirectDamageParameter, character->baseAbility.Attack, character.Get(),
                           false);
    SkillTriggerEventHandler* burst = character->FindSkillHandler(SkillContentType::VenomConditionBurst);
    if (!burst) return;
    const float venom = target.CharacterStatusHandler.Get(StatusValue::ScorpionVenom);
    if (target.baseAbility.Healthpoint() < burst->Content().DirectDamageParameter.TrueDamage * venom)
        burst->PlayCastingClip();
}

void AnimatorSpecialAttackEvents::AnimatorEvent_MekurabeQuakeAttack() {
    if (!character) return;
    const Skill* skill = character->FindSkill(SkillContentType::MekurabeQuakeAttack);
    if (!skill) return AnimatorEvent_Attack();
    OnAttacked();
    const ::DirectDamageParameter& strength = skill->SkillContent.DirectDamageParameter;
    const float base = strength.TrueDamage + strength.Damage / 100 * character->baseAbility.MaxHealthpoint;
    const CharacterGroup opponents = DamageCalculator::GetOpposingGroup(character->CharacterGroup);
    for (CharacterCore* victim :
         character->NormalSearchHandler.GetRoomCharacterCoreList(opponents, character->baseAbility.AttackRange, true))
        victim->SetDirectDamage(PlainDamage(100), base, character.Get(), false);
}

void AnimatorSpecialAttackEvents::AnimatorEvent_SniperSetTargetPosition() {
    if (!character || !character->TargetCharacterCore) return;
    const Vec2 way = character->TargetCharacterCore->Position() - character->Position();
    const float length = way.Length();
    SniperTargetPosition = character->Figure.Centre() + (length > 1e-5f ? way * (kSniperRange / length) : Vec2{});
}

void AnimatorSpecialAttackEvents::AnimatorEvent_SniperAttack() {
    if (!Land()) return;
    DirectedProjectile::Launch(*projectile, *character, SniperTargetPosition, kSniperSpeed,
                               {.DirectDamageParameter = PlainDamage(100)});
    OnAttacked();
}

void AnimatorSpecialAttackEvents::AnimatorEvent_GrenadeLauncherSetTargetPosition() {
    if (!character || !character->TargetCharacterCore) return;
    GrenadeLauncherTargetPosition = character->TargetCharacterCore->Position();
    ExplosionWarningIndicatorObject =
        Effects::Show("grenade_launcher_explosion_warning_indicator", GrenadeLauncherTargetPosition, kWarningSeconds,
                      {.scale = kWarningScale});
}

void AnimatorSpecialAttackEvents::AnimatorEvent_GrenadeLauncherAreaAttack() {
    if (!Land()) {
        if (ExplosionWarningIndicatorObject) ExplosionWarningIndicatorObject->Destroy();
        return;
    }
    DirectedProjectile::Launch(*projectile, *character, GrenadeLauncherTargetPosition, kGrenadeSpeed,
                               {.burst = DirectedShot::Burst{EffectAreaParameter("1,1,0,0"), PlainDamage(100)},
                                .ExplosionWarningIndicatorObject = ExplosionWarningIndicatorObject});
    OnAttacked();
}

void AnimatorSpecialAttackEvents::AnimatorEvent_NormalSummon(int rarity) {
    const BaseDataLoadingHandler* kinds = BaseDataLoadingHandler::Instance();
    if (!character || !character->TargetCharacterCore || !character->MonsterItem || !character->Room || !kinds) return;
    const Skill* skill = character->FindSkill(SkillContentType::Rarity1Summon);
    std::erase_if(Summoned_Characters, [](const auto& servant) { return !servant || !servant->IsAlive(); });
    if (!skill || std::ssize(Summoned_Characters) >= static_cast<int>(skill->SkillContent.DirectDamageParameter.Damage))
        return;
    std::vector<std::shared_ptr<BaseData>> candidates = kinds->MonsterBaseDatas;
    std::erase_if(candidates, [&](const auto& kind) { return kind->Rarity != rarity; });
    if (candidates.empty()) return;

    Random& random = Random::Rules();
    const BaseData& chosen = *candidates[static_cast<std::size_t>(random.Int(0, static_cast<int>(candidates.size())))];
    const Vec2 way{random.Float(-0.5f, 0.5f), random.Float(-2, 0)};
    const Vec2 place = character->Room->Inside(character->TargetCharacterCore->Position() + way);
    Effects::Show(rarity > 1 ? "summon_skill_particle" : "summon_particle", place, 3);
    if (rarity > 1) ResetSkillTimer();
    character->After(kSummonSeconds, [this, kind = std::make_shared<const BaseData>(chosen, kServantStrength), place] {
        if (PlayState::Allows(Play::Skills)) Summon(kind, place);
    });
}

void AnimatorSpecialAttackEvents::ResetSkillTimer() {
    for (const SkillContentType kind : {SkillContentType::Rarity3Summon, SkillContentType::Rarity4Summon})
        if (SkillTriggerEventHandler* skill = character->FindSkillHandler(kind)) skill->Timer = 0;
    character->Figure.ResetTrigger("skill");
}

void AnimatorSpecialAttackEvents::Summon(const std::shared_ptr<const BaseData>& kind, Vec2 place) {
    auto record = std::make_shared<MonsterItem>();
    record->Level = character->MonsterItem->Level;
    record->SkillSerialNumbers = SkillManager::GetMonsterItemSkillSerialNumbers(*kind);
    record->SkillLevels = SkillManager::GetMonsterItemSkillLevels(*kind);
    CharacterCore& servant = SpawnMonster(*character, kind, std::move(record), place);
    servant.SummonerCharacterCore = character;
    servant.CharacterStatusHandler.Set(StatusTime::Pause, kSummonSeconds);
    Summoned_Characters.emplace_back(&servant);
    BattleRoster* roster = BattleRoster::Current();
    if (roster && roster->Mode() == GameStageMode::TrialMode) roster->Forget(servant);  // a trial doesn't count them
}
