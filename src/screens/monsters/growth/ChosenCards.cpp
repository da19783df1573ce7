/*
 * Keeps picked cards in the order of picking and tells them their places, counted from 1.
 */
#include "screens/monsters/growth/ChosenCards.h"

#include <algorithm>

#include "cards/UpgradeMonsterSlot.h"

void ChosenCards::Toggle(UpgradeMonsterSlot& card) {
    if (Contain(card)) {
        std::erase_if(cards, [&card](const auto& chosen) { return chosen == &card; });
        card.ShowChosen(0);
    } else {
        cards.push_back(&card);
    }
    // Taking back the second of four cards moves the later ones up: the third now shows 2, the
    // fourth 3.
    ShowNumbers();
}

bool ChosenCards::Contain(const UpgradeMonsterSlot& card) const {
    return std::ranges::any_of(cards, [&card](const auto& chosen) { return chosen == &card; });
}

void ChosenCards::Clear() {
    for (const auto& card : cards) {
        // A list may destroy its cards before it clears the choice, so an empty reference is
        // skipped.
        if (card) card->ShowChosen(0);
    }
    cards.clear();
}

std::vector<ItemManager::Monster> ChosenCards::Monsters() const {
    std::vector<ItemManager::Monster> monsters;
    for (const auto& card : cards) {
        if (card) monsters.push_back(card->MonsterItem);
    }
    return monsters;
}

void ChosenCards::ShowNumbers() {
    for (std::size_t place = 0; place < cards.size(); ++place) {
        if (cards[place]) cards[place]->ShowChosen(static_cast<int>(place) + 1);
    }
}
