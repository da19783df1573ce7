#pragma once

#include <array>

#include "missions/records/Mission.h"

/// Where red dots tell that something can be claimed.
struct MissionDots {
    static constexpr int kFullDay = 10;

    /// The day's stars are complete: more missions bring nothing.
    bool isDayFull = false;
    bool daily = false;
    bool achievement = false;
    bool beginner = false;
    std::array<bool, 7> days{};

    struct Lists {
        const std::vector<Mission>& daily;
        const std::vector<Mission>& stars;
        const std::vector<Mission>& premiumStars;
        const std::vector<Mission>& achievements;
        const std::vector<BeginnerMission>& beginner;
    };
    /// Days of the beginner's week count up to the selected one.
    static MissionDots Of(const Lists& lists, bool hasPremiumPass, int selectedDay);
};
