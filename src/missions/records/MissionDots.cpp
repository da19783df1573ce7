/*
 * Works out the red dots from the mission lists in one pass, without changing them.
 */
#include "missions/records/MissionDots.h"

MissionDots MissionDots::Of(const Lists& lists, bool hasPremiumPass, int selectedDay) {
    using MissionLists::HasClaimable;
    MissionDots dots;
    dots.isDayFull = !lists.stars.empty() && lists.stars.front().NowValue >= kFullDay;
    // A full day silences the daily missions, but star rewards still waiting keep the dot lit.
    dots.daily = (!dots.isDayFull && HasClaimable(lists.daily)) || HasClaimable(lists.stars) ||
                 (hasPremiumPass && HasClaimable(lists.premiumStars));
    dots.achievement = HasClaimable(lists.achievements);
    for (const BeginnerMission& mission : lists.beginner) {
        // Relies on the list being in order of days: the first later day ends the search.
        if (mission.Day() > selectedDay) break;
        if (mission.GetCheck != RewardGetCheck::Claimable) continue;
        dots.beginner = true;
        const int day = mission.Day();
        // Day 3 lights index 2.
        if (day >= 1 && day <= static_cast<int>(dots.days.size())) dots.days[static_cast<std::size_t>(day - 1)] = true;
    }
    return dots;
}
