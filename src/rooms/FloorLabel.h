#pragma once

#include <string>

/// Players count floors from the entrance: the deepest is "1F". The ruler's own, floor 0, has a crown instead.
std::string FloorLabel(int floor, int floors);
