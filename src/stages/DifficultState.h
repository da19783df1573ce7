#pragma once

#include <cstdint>
#include <string_view>

/// How hard the player wants a battle of the hub to be.
enum class DifficultState : std::int32_t { Normal, Hard, Extreme };

constexpr std::string_view DifficultyStars(DifficultState difficulty) {
    switch (difficulty) {
        case DifficultState::Normal:
            return "★";
        case DifficultState::Hard:
            return "★★";
        case DifficultState::Extreme:
            return "★★★";
    }
    return {};
}
