/*
 * Turns costume numbers into picture names, for the player's own ruler and for rivals.
 */
#include "flow/RulerIcon.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/state/Values.h"
#include "protocol/ItemNumbers.h"

Picture RulerIcon() {
    return RulerIcon(DataStorageHandler::GetKingCostumeId());
}

Picture RulerIcon(int costume) {
    // The first costume number itself also gives the plain picture.
    if (costume <= ItemNumbers::kFirstCostume || costume > ItemNumbers::kLastCostume) return "place/player";
    return fmt::format("likeness/{}", costume);
}

Picture RivalIcon(int costume) {
    // Numbers outside the range take the nearest end instead of a plain picture.
    return fmt::format("rival/{}", std::clamp(costume, ItemNumbers::kFirstCostume, ItemNumbers::kLastCostume));
}
