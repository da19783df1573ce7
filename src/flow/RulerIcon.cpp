#include "flow/RulerIcon.h"

#include <fmt/format.h>

#include "core/DataStorageHandler.h"

Picture RulerIcon() {
    return RulerIcon(DataStorageHandler::GetKingCostumeId());
}

Picture RulerIcon(int costume) {
    constexpr int kOwnClothes = 400, kLastCostume = 410;
    if (costume <= kOwnClothes || costume > kLastCostume) return "place/player";
    return fmt::format("portrait/ruler/{}", costume);
}
