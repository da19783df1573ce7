/*
 * Keeps the marks for a second try in the stored state, under the ruler's id and the floor of the
 * present raid. Both are read anew on each call, so they must be stored before a mark is asked for
 * or set.
 */
#include "modes/attack/ContinueFlags.h"

#include <algorithm>

#include "core/state/Battles.h"
#include "core/state/Values.h"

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
    // An entry looks like "812,2" for ruler 812 on floor 2, and a floor already listed isn't added
    // twice.
    if (std::ranges::find(floors, present) != floors.end()) return;
    floors.push_back(present);
    SetPvPUserIDList(floors);
}
