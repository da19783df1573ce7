#pragma once

#include <optional>
#include <string_view>

/// The numbered layers of scene objects: assets/tables/layers.tsv names them and says which notice each other.
namespace Layers {

/// By name, or by a number as text.
std::optional<int> Find(std::string_view name);
/// 0 ("Default") for an unknown one, which is logged.
int Number(std::string_view name);
/// Whether shapes on the two layers notice each other.
bool Meet(int a, int b);

}  // namespace Layers
