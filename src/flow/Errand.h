#pragma once

#include <string_view>

/// What the next scene is to open as soon as it is there, such as "Mission" in the main scene. Both
/// sides agree on the word.
namespace Errand {

/// Goes there, also when the scene is the one that is open.
void Go(std::string_view scene, std::string_view place);
/// True once for the place that was asked for.
bool Take(std::string_view place);

}  // namespace Errand
