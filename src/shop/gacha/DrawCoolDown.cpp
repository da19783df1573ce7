/*
 * Tests a wait against today's 04:00 and writes seconds as a clock, dropping fractions: 3723.9
 * gives 01:02:03.
 */
#include "shop/gacha/DrawCoolDown.h"

#include <fmt/format.h>

bool DrawCoolDown::IsOver(DateTime begun, DateTime now) {
    const DateTime turn = std::chrono::floor<std::chrono::days>(now) + std::chrono::hours(4);
    return begun < turn && now >= turn;
}

std::string DrawCoolDown::Clock(float seconds) {
    const int whole = static_cast<int>(seconds);
    return fmt::format("{:02}:{:02}:{:02}", whole / 3600, whole / 60 % 60, whole % 60);
}
