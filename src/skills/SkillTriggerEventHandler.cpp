/*
 * Carries one skill from its trigger to its cast. Events and the frame timer lead to Fire, which
 * starts TriggerSkill; that routine waits until there is a target and no other clip is in the way,
 * then casts at once or prepares the casting clip. CastSkill runs the action that SkillFamily
 * holds for the kind and sets the counters back. CanCastSpell, CheckingSkill and isCasting
 * together keep a second cast from starting while one is under way.
 */
#include "skills/SkillTriggerEventHandler.h"

#include <algorithm>

#include "combat/AnimatorAttackEventReciever.h"
#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "combat/look/GreatBlows.h"
#include "core/art/Effect.h"
#include "flow/PlayMode.h"
#include "flow/PlayState.h"
#include "platform/Log.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTargets.h"

namespace {

constexpr float kRetrySeconds = 1;
constexpr float kLongDuration = 30;

bool IsBattleQuiet() {
    return !PlayState::Allows(Play::Skills);
}

/// Until the clip begins, what fires the skill goes on.
bool AwaitsItsClip(const SkillTriggerEventHandler& skill) {
    const CharacterCore& caster = skill.Caster();
    // Both must hold: the caster's pending skill is this one, and its body is still casting.
    return caster.NextTimeAnimatorActionSkillTriggerEventHandler == &skill && caster.Body.IsCasting();
}

}  // namespace

void SkillTriggerEventHandler::InitializedSkillSetting(std::shared_ptr<::Skill> skill, ::CharacterCore& characterCore) {
    Skill = std::move(skill);
    CharacterCore = &characterCore;
    // Skill and CharacterCore must be set by now, because the subscriptions read the trigger from
    // one and the events from the other.
    SubscribeEvents();
    for (const std::string_view effect : SkillFamily::ActionOf(Content().SkillContentType).effects)
        Effect::Prepare(effect);
    Effect::Prepare("wave");
    SetSkillReadyToAction();
}

void SkillTriggerEventHandler::SubscribeEvents() {
    ::CharacterCore& caster = Caster();
    switch (Skill->SkillTrigger.SkillTriggerCondition) {
        case SkillTriggerCondition::HpBelow:
            return caster.baseAbility.HealthPointChanged.Subscribe(*this,
                                                                   &SkillTriggerEventHandler::OnHealthPointChanged);
        case SkillTriggerCondition::TriggerOnceEveryFewAttack:
            if (auto* attacks = Object().GetBelow<AnimatorAttackEventReciever>())
                attacks->AttackedEvent.Subscribe(*this, [this](const AttackedEventArgs&) { OnAttacked(); });
            return;
        case SkillTriggerCondition::Dead:
            return caster.DieEventHandler.DeadEvent.Subscribe(*this, [this](const DeadEventArgs&) { Fire(); });
        case SkillTriggerCondition::Kill:
            return caster.KilledEvent.Subscribe(*this, [this](const KilledEventArgs&) { Fire(); });
        case SkillTriggerCondition::StageLoaded:
            if (BattleRoster* battle = BattleRoster::Current())
                battle->StageLoadedEvent.Subscribe(*this, [this] { Fire(); });
            return;
        // Nothing to subscribe to: OnFrame counts the time for the first, and a passive skill is
        // not fired from here.
        case SkillTriggerCondition::TriggerOnceEveryWhile:
        case SkillTriggerCondition::Passive:
            return;
    }
}

void SkillTriggerEventHandler::SetSkillReadyToAction() {
    Skill->CanCastSpell = true;
    const SkillTrigger& trigger = Skill->SkillTrigger;
    // Idle mode gives a shorter head start. With an interval of 5, AttackTimes begins at 3 and the
    // second attack fires; in other modes it begins at 5 and the first attack does. A Duration of
    // 20 starts the timer at 10 in idle mode and at 17 elsewhere, one of 30 at 20 and 29.
    if (PlayMode::Now().mode == GameStageMode::IdleMode) {
        AttackTimes = trigger.AttackInterval - 2;
        Timer = trigger.Duration - 10;
    } else {
        AttackTimes = trigger.AttackInterval;
        Timer = trigger.Duration - (trigger.Duration >= kLongDuration ? 1 : 3);
    }
    // Short intervals would start below zero and wait longer than their full length: a Duration of
    // 8 in idle mode gives -2, which becomes 0.
    AttackTimes = std::max(AttackTimes, 0);
    Timer = std::max(Timer, 0.0f);
}

void SkillTriggerEventHandler::ResetCounters() {
    AttackTimes = 0;
    Timer = 0;
    // Another skill may be waiting for the next attack.
    if (Caster().NextTimeAnimatorActionSkillTriggerEventHandler == this) Caster().CastSkillOnNextAttack = false;
}

void SkillTriggerEventHandler::OnFrame() {
    const SkillTrigger& trigger = Skill->SkillTrigger;
    const ::CharacterCore& caster = Caster();
    if (trigger.SkillTriggerCondition != SkillTriggerCondition::TriggerOnceEveryWhile || IsBattleQuiet() ||
        caster.PreparingBattle || caster.fingerChoosing || caster.IsProcessingCharacterDeath ||
        caster.Body.IsAnimatorObjectPlayingSpecificAnimation("Skill"))
        return;
    // Time stands still in all the states above. Once past Duration the timer stays there until a
    // cast resets it, so a refused Fire is tried again on the next frame.
    Timer += Time::Delta();
    if (Timer > trigger.Duration) Fire();
}

void SkillTriggerEventHandler::Forgo() {
    // Must be read first, as ForgetPendingSkill may change the pointer that it compares.
    const bool awaitsClip = CharacterCore && CharacterCore->NextTimeAnimatorActionSkillTriggerEventHandler == this;
    if (awaitsClip) CharacterCore->ForgetPendingSkill();
    // Fire may already have spent a skill that casts once only; as the cast did not come about, it
    // is given back. A skill that was not waiting keeps its state.
    if (awaitsClip || CheckingSkill) Skill->CanCastSpell = true;
    CheckingSkill = false;
}

void SkillTriggerEventHandler::OnHealthPointChanged(const HealthPointChangedEventArgs& health) {
    // The threshold is in percent and the comparison strict: with 200 health at most and a
    // threshold of 30, 59 fires and 60 does not.
    if (health.HealthPoint < health.MaxHealthPoint * Skill->SkillTrigger.HealthPointThreshold / 100) Fire();
}

void SkillTriggerEventHandler::OnAttacked() {
    // Attacks made while the skill is searching, casting or spent do not count towards the next
    // cast.
    if (!IsReady()) return;
    AttackTimes++;
    if (AttackTimes >= Skill->SkillTrigger.AttackInterval) Fire();
}

/// A cast may hurt or heal its own caster, which must not cast it again.
bool SkillTriggerEventHandler::IsReady() const {
    return Skill->CanCastSpell && !CheckingSkill && !isCasting;
}

void SkillTriggerEventHandler::Fire() {
    if (!IsReady() || IsBattleQuiet() || AwaitsItsClip(*this)) return;
    Run(TriggerSkill());
    // Spent as soon as the search has been started, whether or not a target was found.
    if (Skill->CastOnceOnly) Skill->CanCastSpell = false;
}

Routine SkillTriggerEventHandler::TriggerSkill() {
    // One clip casts one skill: the next one waits for its end.
    const auto isClipTaken = [this] { return Skill->NeedCastingAction && Caster().Body.IsCasting(); };
    // A quiet battle holds back just a search that has already waited; on the first pass Fire has
    // made that check itself.
    while (!IsSkillTargetAvailable(Caster(), *Skill) || isClipTaken() || (CheckingSkill && IsBattleQuiet())) {
        CheckingSkill = true;
        // A clip can end at any frame, so it is watched closely; looking for targets again can
        // wait a second.
        co_await (isClipTaken() ? NextFrame() : RealSeconds(kRetrySeconds));
        if (Caster().IsAlive()) continue;
        CheckingSkill = false;
        co_return;
    }
    // Cleared before the cast, or IsReady would go on refusing the skill.
    CheckingSkill = false;
    Skill->NeedCastingAction ? PrepareClip() : CastAtOnce();
}

void SkillTriggerEventHandler::CastAtOnce() {
    // A sealed cast is dropped without resetting the counters, so a timed or counted skill that
    // may be cast again soon gets another try.
    if (Caster().CharacterStatusHandler.Get(StatusTime::Seal) > 0) return;
    Log::Debug("TriggerSkill({})...瞬發", Skill->SkillName);
    CastSkill();
}

/// Skills that count attacks take the place of the next one.
void SkillTriggerEventHandler::PrepareClip() {
    if (Skill->SkillTrigger.SkillTriggerCondition != SkillTriggerCondition::TriggerOnceEveryFewAttack) {
        Log::Debug("TriggerSkill({})...施法...立即施放施法動作", Skill->SkillName);
        return PlayCastingClip();
    }
    Log::Debug("TriggerSkill({})...施法...下一次普攻時施放施法動作", Skill->SkillName);
    Caster().NextTimeAnimatorActionSkillTriggerEventHandler = this;
    Caster().CastSkillOnNextAttack = true;
}

void SkillTriggerEventHandler::PlayCastingClip() {
    // Set before the trigger, since AwaitsItsClip and Forgo tell by this pointer whose clip it is.
    Caster().NextTimeAnimatorActionSkillTriggerEventHandler = this;
    Caster().Body.SetTrigger("skill");
}

void SkillTriggerEventHandler::CastSkill() {
    Log::Debug("CastSkill => {}", Skill->SkillName);
    isCasting = true;
    const SkillAction& action = SkillFamily::ActionOf(Content().SkillContentType);
    if (action.isForMany) GreatBlows::ShowWave(Caster());
    // Kinds without a cast function, such as TripleEarthquakeStrike, do their work in SkillBeats.
    // A cast that starts a routine or a delayed strike returns at once, so isCasting does not
    // cover those later hits.
    if (action.cast) action.cast(*this);
    isCasting = false;
    ResetCounters();
}
