#pragma once

#include <string>
#include <string_view>

struct Clip;

/// Moves the drawings that stand in for the art: their parts turn about their joints, as assets/figures/poses.tsv says.
namespace Puppet {

/// Gives a figure's clip its pictures: "figure/hero/units/elves/elf@attack-1.5" is halfway between two poses. The
/// second pose of a strike is reached when the blow counts.
void Play(Clip& clip, std::string_view name, const std::string& standing);

/// The drawing in the pose that its picture's name ends with.
std::string Posed(const std::string& drawing, std::string_view picture);

}  // namespace Puppet
