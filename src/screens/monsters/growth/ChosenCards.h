#pragma once

#include <vector>

#include "core/ItemManager.h"

class UpgradeMonsterSlot;

/// Cards that were picked one after the other; each shows its place in that order.
class ChosenCards {
public:
    /// Chooses a card, or takes it back.
    void Toggle(UpgradeMonsterSlot& card);
    bool Contain(const UpgradeMonsterSlot& card) const;
    int Count() const { return static_cast<int>(cards.size()); }
    void Clear();
    std::vector<ItemManager::Monster> Monsters() const;

private:
    void ShowNumbers();

    std::vector<Ref<UpgradeMonsterSlot>> cards;
};
