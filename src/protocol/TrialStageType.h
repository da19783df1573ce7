#pragma once

#include <array>
#include <cstdint>
#include <string>

/// The day of the week on which a trial is held.
enum class TrialStageType : std::int32_t { None, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday };

/// Attempts of a day; a video brings one more.
inline constexpr int kFreeTrials = 2;

/// A value without a name is written as its number.
inline std::string TrialStageTypeName(int type) {
    constexpr std::array names = {"None", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday"};
    const auto index = static_cast<std::size_t>(type);
    return index < names.size() ? names[index] : std::to_string(type);
}
