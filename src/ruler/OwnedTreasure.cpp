/*
 * Gathers a treasure's level, pieces and place from the stored values and from KingStatus, and
 * works out what its next level costs.
 */
#include "ruler/OwnedTreasure.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/state/Items.h"
#include "protocol/ItemNumbers.h"
#include "protocol/TreasurePieces.h"
#include "ruler/KingStatus.h"

using namespace DataStorageHandler;

int OwnedTreasure::ItemOf(int number) {
    return number + ItemNumbers::kTreasures;
}

Picture OwnedTreasure::Icon(int number) {
    return fmt::format("treasure/{}", number);
}

OwnedTreasure OwnedTreasure::Of(int number) {
    const KingStatus* ruler = KingStatus::Instance();
    // Counts changes the server hasn't answered yet, so a treasure just put on a pedestal is
    // already placed. Without a KingStatus the stored list must do.
    const auto placed = ruler ? ruler->AskedTreasures() : KingStatus::StoredTreasures();
    // Rewards count pieces as items.
    return {number, GetTreasure(number).Level, GetItemValue(ItemOf(number)),
            std::ranges::find(placed, number) != placed.end()};
}

int OwnedTreasure::PiecesNeeded() const {
    return TreasurePiecesForNext(level);
}

std::string OwnedTreasure::PiecesText() const {
    // At the highest level nothing is needed, so the bare count stands there instead of "7 / 20".
    return PiecesNeeded() == 0 ? std::to_string(pieces) : fmt::format("{} / {}", pieces, PiecesNeeded());
}
