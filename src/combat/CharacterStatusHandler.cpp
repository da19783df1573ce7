/*
 * Keeps two tables, seconds left and amounts, and turns their changes into effects on stats,
 * animation, looks and health. Grant merges a new status with what is there by its rule, and
 * CountCharacterStatus runs the times down. Both go through the Set methods: the one for times
 * calls OnBegin and OnEnd when a time leaves or reaches zero, the one for amounts applies the
 * difference from the old amount. When a time with no ending of its own runs out, OnEnd also
 * clears the amount that belongs to it.
 */
#include "combat/CharacterStatusHandler.h"

#include <algorithm>
#include <cmath>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "flow/PlayState.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "skills/Skill.h"

namespace {

// Also the order in which the shields are used up, since AbsorbDamage hands them on in this order.
constexpr std::array kShields = {StatusValue::Shield_A, StatusValue::Shield_B, StatusValue::Shield_C};
constexpr Colour kHitFlash{0.92f, 0.92f, 0.92f, 1};
constexpr float kPoisonTickSeconds = 1;

/// Times that toughness shortens and that a skill's own movement throws off.
bool IsHolding(StatusTime time) {
    // SkeletonDominance counts as held in IsHeld, too, but is neither shortened nor thrown off.
    return time == StatusTime::Pause || time == StatusTime::Frozen || time == StatusTime::Petrified;
}

const char* LookOf(StatusValue value) {
    switch (value) {
        case StatusValue::Shield_A:
            return "CharacterStatusShader/ShieldAObj";
        case StatusValue::Shield_B:
            return "CharacterStatusShader/ShieldBObj";
        case StatusValue::Shield_C:
            return "CharacterStatusShader/ShieldCObj";
        case StatusValue::PhoenixBlessing:
            return "M034_skill_effect_on_partner";
        case StatusValue::WindBlessing:
            return "M038_effect_on_partner";
        case StatusValue::ChaoticBlessing:
            return "M047_effect_on_partner";
        default:
            return nullptr;
    }
}

}  // namespace

void CharacterStatusHandler::Set(StatusTime time, float seconds) {
    float& stored = times[static_cast<std::size_t>(time)];
    // The old time is needed to tell a beginning from a mere extension: going from 2 to 5 seconds
    // calls neither OnBegin nor OnEnd.
    const float before = stored;
    stored = std::max(IsHolding(time) ? Resisted(time, seconds) : seconds, 0.0f);
    if (stored > 0 && before <= 0) OnBegin(time);
    if (stored <= 0 && before > 0) OnEnd(time);
}

float CharacterStatusHandler::Resisted(StatusTime time, float seconds) const {
    // Countdowns come through here as well, so a hold that is already running ends at its next
    // count during such a skill.
    if (self.TriggeringMovingSkill) return 0;
    // A countdown always asks for less than is left and must pass unchanged, or toughness would
    // shorten the hold anew in each frame.
    if (seconds <= Get(time)) return seconds;
    // With a toughness of 30, a hold of 4 seconds becomes 2.8; if 3 seconds were still left from
    // before, it stays at 3.
    const Skill* toughness = self.FindSkill(SkillContentType::ToughnessBoost);
    if (!toughness) return seconds;
    // What holds it already is not cut short by something weaker.
    return std::max(seconds * (100 - toughness->SkillContent.DirectDamageParameter.Damage) / 100, Get(time));
}

void CharacterStatusHandler::OnBegin(StatusTime time) {
    switch (time) {
        case StatusTime::Poisoning:
            return ShowLook(poisonLook, "CharacterStatusShader/Poison", true);
        case StatusTime::SwitchingColor:
            // A poisoned fighter keeps its colour when hit.
            if (Get(StatusTime::Poisoning) <= 0) self.Figure.SetAnimatorObjectsColor(kHitFlash);
            return;
        case StatusTime::Stagnation:
            // Count repeats this in each frame while the time lasts, so it must stay harmless to
            // call again.
            self.baseAbility.MoveSpeed.SetRate(0);
            self.baseAbility.RunSpeed.SetRate(0);
            return;
        case StatusTime::Pause:
            return self.Body.SetAnimatorObjectsEnabling(false);
        case StatusTime::Frozen:
        case StatusTime::Petrified:
            self.Body.SetAnimatorObjectsEnabling(false);
            return self.Figure.UpdateLook();
        case StatusTime::Invincible:
            return self.HealthCalculatingHandler.SetInvincible(true);
        case StatusTime::SkeletonDominance:
            return self.Figure.SetHidden(true);
        default:
            return;
    }
}

void CharacterStatusHandler::OnEnd(StatusTime time) {
    switch (time) {
        case StatusTime::Poisoning:
            return ShowLook(poisonLook, "CharacterStatusShader/Poison", false);
        case StatusTime::SwitchingColor:
            return self.Figure.SetAnimatorObjectsColor({});
        case StatusTime::Stagnation:
            self.baseAbility.MoveSpeed.SetRate(1);
            self.baseAbility.RunSpeed.SetRate(1);
            return self.Body.SetAnimatorObjectsEnabling(true);
        case StatusTime::Frozen:
        case StatusTime::Petrified:
            // The stored time is already zero here, so the look is updated without this status.
            self.Figure.UpdateLook();
            [[fallthrough]];
        case StatusTime::Pause:
            return self.Body.SetAnimatorObjectsEnabling(true);
        case StatusTime::Invincible:
            return self.HealthCalculatingHandler.SetInvincible(false);
        case StatusTime::SkeletonDominance:
            return self.Figure.SetHidden(false);
        default:
            break;
    }
    // Only times without a case of their own get here. Setting the amount to 0 takes back what it
    // gave to the stats and hides its look.
    if (const StatusValue value = ValueOf(time); value != StatusValue::Count) Set(value, 0);
}

void CharacterStatusHandler::Set(StatusValue value, float amount) {
    float& stored = values[static_cast<std::size_t>(value)];
    // Stats get only the change, so repeated calls don't pile up: going from 20 to 50 adds 0.3 to
    // a rate, and going from 50 to 0 takes 0.5 away.
    const float percent = (amount - stored) / 100;
    BaseAbility& stats = self.baseAbility;
    switch (value) {
        case StatusValue::Cheer:
            stats.Attack.AddRate(percent);
            break;
        case StatusValue::PhoenixBlessing:
            stats.Attack.AddRate(percent);
            stats.Defense.AddRate(percent);
            break;
        case StatusValue::WindBlessing:
            // An amount of 30 shortens the interval's rate by 0.2 and raises the animation's by
            // 0.2, so that both change together.
            stats.AttackInterval.AddRate(-percent / 1.5f);
            stats.AttackAnimationSpeed.AddRate(percent / 1.5f);
            break;
        case StatusValue::ChaoticBlessing:
            // Added as it is, not as a percentage: the amount is in the unit of the critical rate
            // itself.
            stats.CriticalRate += amount - stored;
            break;
        case StatusValue::TelekinesisBuff:
            stats.Defense.AddRate(percent);
            break;
        case StatusValue::TelekinesisDebuff:
            stats.Defense.AddRate(-percent);
            break;
        default:
            break;
    }
    // Stored after the stats have used the old amount, but before the look and the shield total,
    // which read the new one.
    stored = std::max(amount, 0.0f);
    ShowValueLook(value);
    if (std::ranges::find(kShields, value) != kShields.end())
        self.HealthCalculatingHandler.SetShieldpoint(ShieldTotal());
}

float CharacterStatusHandler::ShieldTotal() const {
    return Get(StatusValue::Shield_A) + Get(StatusValue::Shield_B) + Get(StatusValue::Shield_C);
}

float CharacterStatusHandler::AbsorbDamage(float damage) {
    if (ShieldTotal() <= 0) return damage;
    // The calculator works on a copy. Writing the results back through Set keeps the health's
    // shield points and the looks in step, and shields that lost nothing are left alone.
    DamageCalculator::Shields shields{};
    std::ranges::transform(kShields, shields.begin(), [this](StatusValue shield) { return Get(shield); });
    const float rest = DamageCalculator::AbsorbDamage(shields, damage);
    for (std::size_t i = 0; i < kShields.size(); i++)
        if (shields[i] != Get(kShields[i])) Set(kShields[i], shields[i]);
    return rest;
}

bool CharacterStatusHandler::IsHeld() const {
    return Get(StatusTime::Petrified) > 0 || Get(StatusTime::Frozen) > 0 || Get(StatusTime::Pause) > 0 ||
           Get(StatusTime::SkeletonDominance) > 0;
}

void CharacterStatusHandler::SetCharacterStatus(const DirectDamageParameter& parameter, int index) {
    // Any index but 1 and 2 brings nothing.
    if (index == 1)
        Grant(parameter.CharacterStatus01, parameter.CharacterStatus01_Time, parameter.CharacterStatus01_Value);
    if (index == 2)
        Grant(parameter.CharacterStatus02, parameter.CharacterStatus02_Time, parameter.CharacterStatus02_Value);
}

void CharacterStatusHandler::Grant(CharacterStatus status, float seconds, float amount) {
    // Without a time nothing is granted, not even by the rules that only change an amount.
    if (seconds <= 0) return;
    const auto& [merge, time, value] = RuleOf(status);
    switch (merge) {
        case StatusMerge::Nothing:
            return;
        case StatusMerge::AddTime:
            return AddTime(time, seconds);
        case StatusMerge::AddCount:
            // Fractions are cut off before adding: 2.9 adds 2. No time is started.
            return Set(value, Get(value) + std::trunc(amount));
        case StatusMerge::LongerWins:
            break;
        case StatusMerge::Raise:
        case StatusMerge::RaiseValue:
            // Amount and time are compared separately. If 20 is held with 10 seconds left, a grant
            // of 30 for 5 seconds gives 30 for the remaining 10.
            if (amount > Get(value)) Set(value, amount);
            if (merge == StatusMerge::RaiseValue) return;
    }
    if (seconds > Get(time)) Set(time, seconds);
}

void CharacterStatusHandler::CountCharacterStatus() {
    if (!PlayState::Allows(Play::Status)) return;
    const float seconds = Time::Delta();
    for (std::size_t i = 0; i < times.size(); i++)
        if (times[i] > 0) Count(static_cast<StatusTime>(i), seconds);
}

void CharacterStatusHandler::Count(StatusTime time, float seconds) {
    switch (time) {
        case StatusTime::Frozen:
            return CountHeld(time, frozenSuffered, seconds);
        case StatusTime::Petrified:
            return CountHeld(time, petrifiedSuffered, seconds);
        case StatusTime::Poisoning:
            // The time is lowered first, but the tick still gets this frame, even if the poisoning
            // ends in it.
            Set(time, Get(time) - seconds);
            return PoisonTick(seconds);
        default:
            Set(time, Get(time) - seconds);
    }
    // Something else may have given the fighter speed again.
    if (time == StatusTime::Stagnation && Get(time) > 0) OnBegin(time);
}

// The suffered time is kept apart for frozen and petrified and outlasts the single hold, so the
// next one starts its count from it. What is left goes through Set, so that OnEnd runs at zero.
void CharacterStatusHandler::CountHeld(StatusTime time, float& suffered, float seconds) {
    HeldTime held{Get(time), suffered};
    held.CountDown(seconds);
    suffered = held.suffered;
    Set(time, held.left);
}

void CharacterStatusHandler::PoisonTick(float seconds) {
    poisonTimer += seconds;
    // The timer starts again from 0, without carrying over what exceeded the second.
    if (poisonTimer <= kPoisonTickSeconds) return;
    poisonTimer = 0;
    // An invincible fighter uses up the tick without harm; it isn't made up for later.
    if (Get(StatusTime::Invincible) > 0) return;
    // A hundredth of full health, taken from the health directly: shields don't absorb poison.
    const float damage = self.baseAbility.MaxHealthpoint / 100;
    self.baseAbility.SetHealthpoint(self.baseAbility.Healthpoint() - damage);
    self.HealthCalculatingHandler.ShowDamageText(fmt::format("{}", std::lrint(damage)), {{0.75f, 0.75f, 0.75f, 1}, 1},
                                                 AnimationDamageType::PoisonDamage);
}

void CharacterStatusHandler::ShowLook(Ref<SceneObject>& look, const char* effect, bool show) {
    // A dying fighter gets no new looks, and a request to show one hides it instead.
    show = show && !self.IsProcessingCharacterDeath;
    // Made when first shown and kept in the caller's member, then only hidden and shown again.
    // Hiding one that was never made does nothing.
    if (show && !look) look = self.Figure.ShowOnBody(effect);
    if (look) look->SetShown(show);
}

void CharacterStatusHandler::ShowValueLook(StatusValue value) {
    if (const char* effect = LookOf(value))
        ShowLook(valueLooks[static_cast<std::size_t>(value)], effect, Get(value) > 0);
}

// Changes only what is seen: times, amounts and stats stay as they are.
void CharacterStatusHandler::RemoveEffectObjects() {
    ShowLook(poisonLook, "CharacterStatusShader/Poison", false);
    for (const Ref<SceneObject>& look : valueLooks)
        if (look) look->SetShown(false);
    self.Figure.UpdateLook();
}
