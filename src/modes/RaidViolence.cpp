/*
 * Chooses how strong fighters are by how long the battle has lasted. A caller takes a schedule, by
 * number of floors or the one for attacks, and hands it over together with the seconds passed and
 * both sides. The schedule's targets go to the clock on the screen, while its begins decide which
 * of three steps is applied to the fighters. No step is remembered between calls: it follows from
 * the seconds alone.
 */
#include "modes/RaidViolence.h"

#include "combat/CharacterCore.h"
#include "platform/ui/Slider.h"
#include "stages/BossBattleProgress.h"

namespace {

using RaidViolence::Schedule;

// The row for one floor comes first. Its clock shows 80, 120 and 180, but the steps begin after
// 80, 100 and 130 seconds.
constexpr Schedule kSchedules[] = {
    {{80, 120, 180}, {80, 100, 130}, false},
    {{110, 150, 210}, {120, 140, 170}, true},
    {{140, 180, 240}, {150, 170, 200}, true},
};
constexpr Schedule kAttack = {{30, 40, 50}, {30, 40, 50}, false};
constexpr float kSearchRange = 8;

void SetRates(BaseAbility& stats, float attack, float defence) {
    stats.Attack.SetRate(attack);
    stats.Defense.SetRate(defence);
    // Dodge shares the rate of the defence, so a rate of 0 takes away both.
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
    // Monsters get a smaller rate than heroes in this last step.
    SetSpeed(stats, fighter.IsMonster() ? 2 : 3);
    stats.AttackInterval.SetBasic(0);
    stats.AttackAnimationSpeed.SetBasic(doublesSpeed ? stats.AttackAnimationSpeed * 2 : 2);
    // Who can't walk reaches everybody.
    const bool isRooted = stats.MoveSpeed == 0 && stats.RunSpeed == 0;
    // The range equals the search range that SetRates has just set, so a rooted monster can strike
    // whomever it can find. Heroes are left out.
    if (fighter.IsMonster() && isRooted) stats.AttackRange.SetBasic(kSearchRange);
}

}  // namespace

const Schedule* RaidViolence::HeadHunting(int floors) {
    // 0 or 4 floors would read outside the table, so they give null, which the caller must check.
    const bool isKnown = floors >= 1 && floors <= static_cast<int>(std::size(kSchedules));
    return isKnown ? &kSchedules[floors - 1] : nullptr;
}

const Schedule& RaidViolence::Attack() {
    return kAttack;
}

void RaidViolence::SetTimeOutAbility(const Schedule& schedule, float seconds,
                                     const std::vector<Ref<CharacterCore>>& monsters,
                                     const std::vector<Ref<CharacterCore>>& heroes) {
    // Done before the early return below, so the clock has its marks from the first call on, long
    // before a step begins.
    if (BossBattleProgress* clock = BossBattleProgress::Instance()) {
        clock->ViolentMode1TargatTime = schedule.targets[0];
        clock->ViolentMode2TargatTime = schedule.targets[1];
        clock->ViolentMode3TargatTime = schedule.targets[2];
        if (clock->ProgressBar) clock->ProgressBar->SetRange(0, schedule.targets[2]);
    }
    // A step begins just after its time. With kAttack, 30 seconds change nothing, 35 and 40 give
    // the first step, 45 the second and 51 the last.
    if (seconds <= schedule.begins[0]) return;
    for (const auto* side : {&monsters, &heroes})
        for (const auto& fighter : *side) {
            // The lists hold references that can be empty, so each is tested before use.
            if (!fighter) continue;
            if (seconds <= schedule.begins[1])
                SetRates(fighter->baseAbility, 1.5f, 0.6f);
            else if (seconds <= schedule.begins[2])
                Hurry(fighter->baseAbility);
            else
                Rage(*fighter, schedule.endsAtDoubleSpeed);
        }
}
