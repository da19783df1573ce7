#include "combat/BattleRoster.h"

#include "combat/CharacterCore.h"
#include "protocol/WWWFormHelper.h"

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
    return WWWFormHelper::SetDefeatedEnemiesIDListToPHPString(UsedTrapList);
}
