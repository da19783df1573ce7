/*
 * Picks the step of violence from the number of floors and the seconds on the clock and applies it
 * to the abilities of both sides. No state is kept here: each call works out the step anew from
 * its arguments. The steps replace one another, from raised rates through Hurry to Rage.
 */
#include "heroes/RaidViolence.h"

#include "combat/CharacterCore.h"

namespace {

struct Schedule {
    std::array<float, 3> targets;
    std::array<float, 3> begins;  // of the steps
    bool endsAtDoubleSpeed;       // the last step doubles the speed of attacks instead of setting it to 2
};
constexpr Schedule kSchedules[] = {
    {{80, 120, 180}, {80, 100, 130}, false},
    {{110, 150, 210}, {120, 140, 170}, true},
    {{140, 180, 240}, {150, 170, 200}, true},
};
constexpr float kSearchRange = 8;

// Dodge shares the rate of defence, so a weaker defence also means fewer dodges.
void SetRates(BaseAbility& stats, float attack, float defence) {
    stats.Attack.SetRate(attack);
    stats.Defense.SetRate(defence);
    stats.Dodge.SetRate(defence);
    stats.SearchRange.SetBasic(kSearchRange);
}

void SetSpeed(BaseAbility& stats, float rate) {
    stats.MoveSpeed.SetRate(rate);
    stats.RunSpeed.SetRate(rate);
}

void Hurry(BaseAbility& stats) {
    SetRates(stats, 2.2f, 0.25f);
    SetSpeed(stats, 1.5f);
    stats.AttackInterval.SetBasic(stats.AttackInterval * 0.5f);
    stats.AttackAnimationSpeed.SetBasic(stats.AttackAnimationSpeed * 1.5f);
}

void Rage(CharacterCore& fighter, bool doublesSpeed) {
    BaseAbility& stats = fighter.baseAbility;
    SetRates(stats, 4, 0);
    SetSpeed(stats, fighter.IsMonster() ? 2 : 3);
    stats.AttackInterval.SetBasic(0);
    stats.AttackAnimationSpeed.SetBasic(doublesSpeed ? stats.AttackAnimationSpeed * 2 : 2);
    // Who can't walk reaches everybody.
    const bool isRooted = stats.MoveSpeed == 0 && stats.RunSpeed == 0;
    // The same 8 that SetRates gives the search range, so a rooted monster can attack whatever it
    // finds. A rooted hero keeps its range.
    if (fighter.IsMonster() && isRooted) stats.AttackRange.SetBasic(kSearchRange);
}

}  // namespace

std::span<const float> RaidViolence::Targets(int floors) {
    if (floors < 1 || floors > static_cast<int>(std::size(kSchedules))) return {};
    return kSchedules[floors - 1].targets;
}

void RaidViolence::SetHeadHuntTimeOutAbility(int floors, float seconds, const std::vector<Ref<CharacterCore>>& monsters,
                                             const std::vector<Ref<CharacterCore>>& heroes) {
    // An empty span stands for a number of floors outside 1 to 3, which must not reach the index
    // below.
    if (Targets(floors).empty()) return;
    const Schedule& schedule = kSchedules[floors - 1];
    // The bounds belong to the earlier step. With three floors nothing happens up to 150 seconds,
    // the first rates hold up to 170, Hurry up to 200, and Rage follows.
    if (seconds <= schedule.begins[0]) return;
    for (const auto* side : {&monsters, &heroes})
        for (const auto& fighter : *side) {
            // Entries may be empty and are passed over.
            if (!fighter) continue;
            if (seconds <= schedule.begins[1])
                SetRates(fighter->baseAbility, 1.5f, 0.6f);
            else if (seconds <= schedule.begins[2])
                Hurry(fighter->baseAbility);
            else
                Rage(*fighter, schedule.endsAtDoubleSpeed);
        }
}
