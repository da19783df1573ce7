#pragma once

#include <span>
#include <string_view>

/// Places that have their button and can't be entered yet. Whoever builds one takes it off the list.
namespace ClosedPlaces {

/// Scenes by their names, everything else by a word of its own.
std::span<const std::string_view> All();
bool Contain(std::string_view place);

/// Tells the player that a place is still being built; false when it isn't on the list.
bool Refuse(std::string_view place);

}  // namespace ClosedPlaces
