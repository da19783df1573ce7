/*
 * Keeps a row's heroes without gaps and pads them with zeros only when places are asked for or
 * drawn.
 */
#include "screens/heroes/EnemyTeam.h"

#include <algorithm>

#include "screens/heroes/EnemyTeam_EnemySlot.h"

SCENE_COMPONENT(EnemyTeam, EnemyTeamState, OpenBagBtn, EnemySlots)

std::vector<int> EnemyTeam::EnemyNos() const {
    std::vector<int> places = heroes;
    // Fills up with zeros; nothing is cut off, since heroes never outnumber the slots.
    places.resize(EnemySlots.size());
    return places;
}

int EnemyTeam::EnemyQuantity() const {
    return static_cast<int>(EnemySlots.size()) - static_cast<int>(heroes.size());
}

int EnemyTeam::Count(int enemyNo) const {
    return static_cast<int>(std::ranges::count(heroes, enemyNo));
}

void EnemyTeam::SetEnemyTeam(std::span<const int> enemyNos) {
    heroes.assign(enemyNos.begin(), enemyNos.end());
    // Closes gaps: 7,0,9,0,0 leaves 7,9, shown in the first two places.
    std::erase(heroes, 0);
    heroes.resize(std::min(heroes.size(), EnemySlots.size()));
    ShowSlots();
}

void EnemyTeam::Change(int enemyNo, int change) {
    // Stops at a full row, and what is left of the change is dropped.
    for (; change > 0 && EnemyQuantity() > 0; --change) heroes.push_back(enemyNo);
    for (; change < 0; ++change)
        if (const auto first = std::ranges::find(heroes, enemyNo); first != heroes.end()) heroes.erase(first);
    ShowSlots();
}

void EnemyTeam::ShowSlots() {
    const std::vector<int> places = EnemyNos();
    for (std::size_t i = 0; i < places.size(); ++i) EnemySlots[i]->SetEnemySlot(places[i]);
}
