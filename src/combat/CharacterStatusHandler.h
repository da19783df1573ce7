#pragma once

#include <array>

#include "combat/DamageCalculator.h"
#include "combat/StatusTable.h"
#include "platform/object/Ref.h"

class CharacterCore;
class SceneObject;
struct DirectDamageParameter;

/// Everything that holds, weakens, strengthens or shields a fighter for a time. A status begins and ends only in the
/// setters here, which also change its stats and looks.
class CharacterStatusHandler {
public:
    explicit CharacterStatusHandler(CharacterCore& owner) : self(owner) {}

    int FlashAttackTimes = 0;  ///< leaps to the target that are still to come
    bool IsDamageAccumulationActive = false;
    float AccumulatedDamageValue = 0;

    float Get(StatusTime time) const { return times[static_cast<std::size_t>(time)]; }
    void Set(StatusTime time, float seconds);
    void AddTime(StatusTime time, float seconds) { Set(time, Get(time) + seconds); }

    float Get(StatusValue value) const { return values[static_cast<std::size_t>(value)]; }
    void Set(StatusValue value, float amount);

    float ShieldTotal() const;
    /// The shields take what they can; the answer is what is left for the health.
    float AbsorbDamage(float damage);

    /// Unable to do anything at all.
    bool IsHeld() const;

    /// What a skill's hit brings: its first or second status.
    void SetCharacterStatus(const DirectDamageParameter& parameter, int index);
    /// Once a frame.
    void CountCharacterStatus();
    /// Hides what death ends.
    void RemoveEffectObjects();

private:
    float Resisted(StatusTime time, float seconds) const;
    void OnBegin(StatusTime time);
    void OnEnd(StatusTime time);
    void Count(StatusTime time, float seconds);
    void CountHeld(StatusTime time, float& suffered, float seconds);
    void PoisonTick(float seconds);
    void Grant(CharacterStatus status, float seconds, float amount);
    void ShowLook(Ref<SceneObject>& look, const char* effect, bool show);
    void ShowValueLook(StatusValue value);

    CharacterCore& self;
    std::array<float, static_cast<std::size_t>(StatusTime::Count)> times{};
    std::array<float, static_cast<std::size_t>(StatusValue::Count)> values{};
    std::array<Ref<SceneObject>, static_cast<std::size_t>(StatusValue::Count)> valueLooks;
    Ref<SceneObject> poisonLook;
    float poisonTimer = 0;
    float frozenSuffered = 0;
    float petrifiedSuffered = 0;
};
