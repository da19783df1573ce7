/*
 * Labels a floor by its distance from the entrance: of 5 floors, floor 4 is "1F" and floor 1 is
 * "4F".
 */
#include "rooms/FloorLabel.h"

#include <fmt/format.h>

std::string FloorLabel(int floor, int floors) {
    return floor == 0 ? std::string() : fmt::format("{}F", floors - floor);
}
