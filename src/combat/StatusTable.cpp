/*
 * Holds the fixed rules for statuses: how a granted one joins what is there, which value ends with
 * which time, and how freezing or petrification wears off. The two lookups keep no state, while
 * HeldTime changes its own two numbers with each countdown.
 */
#include "combat/StatusTable.h"

#include <algorithm>
#include <array>

const StatusRule& RuleOf(CharacterStatus status) {
    using enum StatusMerge;
    // The position of a row is the number of its status, so empty rows have to stay: number 12
    // finds Shield_A.
    static constexpr std::array<StatusRule, 25> rules = {{
        {},
        {LongerWins, StatusTime::Poisoning},
        {LongerWins, StatusTime::Stagnation},
        {LongerWins, StatusTime::Restraint},
        {LongerWins, StatusTime::Seal},
        {LongerWins, StatusTime::Charm},
        {LongerWins, StatusTime::Weaken},
        {LongerWins, StatusTime::Dullness},
        {LongerWins, StatusTime::Darkness},
        {LongerWins, StatusTime::Slowness},
        {LongerWins, StatusTime::Petrified},
        {AddTime, StatusTime::SelfHealing},
        {Raise, StatusTime::Shield_A, StatusValue::Shield_A},
        {Raise, StatusTime::Shield_B, StatusValue::Shield_B},
        {Raise, StatusTime::Shield_C, StatusValue::Shield_C},
        {},  // ATTACK_TIME_SHIELD
        {Raise, StatusTime::Cheer, StatusValue::Cheer},
        {LongerWins, StatusTime::Frozen},
        {AddCount, StatusTime::Count, StatusValue::ScorpionVenom},
        {Raise, StatusTime::PhoenixBlessing, StatusValue::PhoenixBlessing},
        {Raise, StatusTime::WindBlessing, StatusValue::WindBlessing},
        {Raise, StatusTime::ChaoticBlessing, StatusValue::ChaoticBlessing},
        {},  // INVINCIBLE
        {RaiseValue, StatusTime::Count, StatusValue::TelekinesisBuff},
        {RaiseValue, StatusTime::Count, StatusValue::TelekinesisDebuff},
    }};
    const auto index = static_cast<std::size_t>(status);
    // A negative number becomes a huge index in the cast, so it too ends at row 0, which grants
    // nothing.
    return rules[index < rules.size() ? index : 0];
}

StatusValue ValueOf(StatusTime time) {
    switch (time) {
        case StatusTime::Shield_A:
            return StatusValue::Shield_A;
        case StatusTime::Shield_B:
            return StatusValue::Shield_B;
        case StatusTime::Shield_C:
            return StatusValue::Shield_C;
        case StatusTime::Cheer:
            return StatusValue::Cheer;
        case StatusTime::PhoenixBlessing:
            return StatusValue::PhoenixBlessing;
        case StatusTime::WindBlessing:
            return StatusValue::WindBlessing;
        case StatusTime::ChaoticBlessing:
            return StatusValue::ChaoticBlessing;
        default:
            return StatusValue::Count;
    }
}

void HeldTime::CountDown(float seconds) {
    const auto pass = [&](float time) {
        left -= time;
        suffered += time;
    };
    pass(seconds);
    // The extra passes add up, to 1.5, 2.25 and at last 3.25 times the normal speed. They also
    // count as suffered, so one pass can lead to the next threshold: from 4.9 suffered, a frame of
    // 0.2 gives 5.1, then 0.1 more is passed, and 0.3 in all is taken from the time left.
    if (suffered > 5) pass(0.5f * seconds);
    if (suffered > 10) pass(0.75f * seconds);
    if (suffered > 20) pass(seconds);
    // Beyond 30 a new hold ends in its first frame, as nothing here lowers what was suffered.
    if (suffered > 30) left = 0;
    left = std::max(left, 0.0f);
}
