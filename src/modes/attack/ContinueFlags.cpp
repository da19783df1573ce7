#include "modes/attack/ContinueFlags.h"

#include <algorithm>

#include "core/DataStorageHandler.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

using namespace DataStorageHandler;

bool ContinueFlags::HasWatchedVideo() {
    return GetPvPThisUserHasWatchAds(GetPvPModeUserID(), GetPvPAttackFloorNo());
}
void ContinueFlags::SetHasWatchedVideo() {
    SetPvPThisUserHasWatchAds(GetPvPModeUserID(), GetPvPAttackFloorNo(), true);
}
bool ContinueFlags::HasUsedDiamonds() {
    return GetPvPThisUserHasUseDiamond(GetPvPModeUserID(), GetPvPAttackFloorNo());
}
void ContinueFlags::SetHasUsedDiamonds() {
    SetPvPThisUserHasUseDiamond(GetPvPModeUserID(), GetPvPAttackFloorNo(), true);
}

void ContinueFlags::Remember() {
    auto floors = GetPvPUserIDList();
    const std::string present = fmt::format("{},{}", GetPvPModeUserID(), GetPvPAttackFloorNo());
    if (std::ranges::find(floors, present) != floors.end()) return;
    floors.push_back(present);
    SetPvPUserIDList(floors);
}

void ContinueFlags::ForgetAll() {
    for (const std::string& entry : GetPvPUserIDList()) {
        const auto parts = Split(std::string_view(entry), ",");
        if (parts.size() < 2) continue;
        const int floor = Numbers::IntOr(parts[1]);
        SetPvPThisUserHasWatchAds(parts[0], floor, false);
        SetPvPThisUserHasUseDiamond(parts[0], floor, false);
    }
    SetPvPUserIDList({});
}
