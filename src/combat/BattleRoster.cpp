#include "combat/BattleRoster.h"

#include <algorithm>

#include "combat/CharacterCore.h"

void BattleRoster::Add(CharacterCore& fighter) {
    (fighter.IsMonster() ? Monsters : Enemies).emplace_back(&fighter);
    if (!fighter.IsMonster()) OnHeroJoined(fighter);
}

void BattleRoster::Forget(const CharacterCore& fighter) {
    std::erase(fighter.IsMonster() ? Monsters : Enemies, &fighter);
}

void BattleRoster::RecordDeath(CharacterCore& fighter) {
    Forget(fighter);
    LastFall = fighter.Figure.SeenCentre();
    if (fighter.IsMonster()) return OnMonsterFallen(fighter);
    if (fighter.EnemyItem && !fighter.IsContinueEnemy) DefeatedEnemiesIDList.push_back(fighter.EnemyItem->EnemyNo);
}

std::string BattleRoster::GetUsedTrapListInfo() const {
    std::vector<std::string> groups;
    for (auto trap = UsedTrapList.begin(); trap != UsedTrapList.end(); ++trap)
        if (std::find(UsedTrapList.begin(), trap, *trap) == trap)
            groups.push_back(fmt::format("{},{}", *trap, std::ranges::count(UsedTrapList, *trap)));
    return fmt::format("{}", fmt::join(groups, ";"));
}
