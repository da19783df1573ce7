#pragma once

#include <array>
#include <string_view>

/// One of the ruler's talents, which make all its monsters stronger.
struct TalentKind {
    std::string_view name;  // term
    std::string_view icon;
    /// Percent for each level.
    float perLevel;
    /// Term of what a level brings.
    std::string_view effect;
    int highest;
    int (*level)();
    void (*setLevel)(int);
};

/// By their numbers, counted from 1.
extern const std::array<TalentKind, 6> kTalents;

/// The levels as the server tells them: "talent,level;talent,level".
void StoreTalentLevels(std::string_view levels);
