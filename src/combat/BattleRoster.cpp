/*
 * Keeps the fighters of both sides, along with the fallen heroes and used traps. Deaths, traps and
 * pauses lead to Foresee, which renews the defeat request that would hold if the program ended
 * now. BreakOff turns that foreseen defeat into a real one.
 */
#include "combat/BattleRoster.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "core/records/Stage.h"
#include "flow/PlayState.h"
#include "net/OpenRequests.h"
#include "protocol/WWWFormHelper.h"

void BattleRoster::Add(CharacterCore& fighter) {
    (fighter.IsMonster() ? Monsters : Enemies).emplace_back(&fighter);
    if (!fighter.IsMonster()) OnHeroJoined(fighter);
}

void BattleRoster::Forget(const CharacterCore& fighter) {
    std::erase(fighter.IsMonster() ? Monsters : Enemies, &fighter);
}

void BattleRoster::RecordDeath(CharacterCore& fighter) {
    // Comes first, so that the mode's hook and the foreseen defeat no longer find the fighter in
    // the lists.
    Forget(fighter);
    LastFall = fighter.Figure.SeenCentre();
    if (fighter.IsMonster())
        OnMonsterFallen(fighter);
    else if (fighter.EnemyItem && !fighter.IsContinueEnemy)
        DefeatedEnemiesIDList.push_back(fighter.EnemyItem->EnemyNo);
    Foresee();
}

void BattleRoster::RecordTrap(int trap) {
    UsedTrapList.push_back(trap);
    Foresee();
}

void BattleRoster::OnPause(bool paused) {
    if (paused) Foresee();
}

void BattleRoster::Foresee() const {
    if (IsDecided() || !PlayState::Allows(Play::Slow)) return;
    if (const auto defeat = Defeat()) defeat->Foresee();
}

void BattleRoster::BreakOff() {
    // Must precede IsLose, since Foresee does nothing once the battle is decided.
    Foresee();
    IsLose = true;
    // Also one that was lost before, but not told yet: others might still have followed the fallen.
    if (!OpenRequests::HasForeseen()) return;
    if (auto defeat = Defeat()) defeat->Send(*this);
}

void BattleRoster::AwaitHeroes(float seconds) {
    // Lowered at once, so AreHeroesBeaten stays false while the heroes are still on their way and
    // Enemies is empty.
    IsFinalEnemySpawned = false;
    After(seconds, [this] { IsFinalEnemySpawned = true; });
}

void BattleRoster::AwaitHeroes(const std::vector<SpawnEnemyInfo>& heroes, float margin) {
    // Spawn times of 3, 12 and 7 with a margin of 2 wait 14 seconds; an empty list waits just the
    // margin.
    float last = 0;
    for (const SpawnEnemyInfo& hero : heroes) last = std::max(last, hero.SpawnTime);
    AwaitHeroes(last + margin);
}

std::string BattleRoster::GetUsedTrapListInfo() const {
    return WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(UsedTrapList);
}
