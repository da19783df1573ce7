/*
 * Names the portrait of the player's ruler by the stored costume number.
 */
#include "flow/header/RulerIcon.h"

#include <fmt/format.h>

#include "core/DataStorageHandler.h"

Picture RulerIcon() {
    constexpr int kOwnClothes = 400, kLastCostume = 410;
    const int costume = DataStorageHandler::GetKingCostumeId();
    // Only 401 to 410 have a portrait; 400 and 411 both give place/player.
    if (costume <= kOwnClothes || costume > kLastCostume) return "place/player";
    return fmt::format("portrait/ruler/{}", costume);
}
