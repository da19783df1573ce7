#pragma once

#include <array>

/// Where the five buttons of the stand bases stand when one is chosen: its neighbours move aside.
std::array<float, 5> SpreadSummoningRow(const std::array<float, 5>& places, int chosen, float offset);
