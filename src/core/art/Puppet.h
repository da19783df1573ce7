#pragma once

#include <string>
#include <string_view>

#include "platform/Geometry.h"

struct Clip;

/// Moves drawings: their parts turn about their joints, as assets/figures/poses.tsv says.
namespace Puppet {

/// Gives a figure's clip its pictures: "figure/hero/mage@attack-1.33" is a third of the way from one pose to the next.
/// The second pose of a strike is reached when the blow counts.
void Play(Clip& clip, std::string_view name, const std::string& standing);

/// The drawing in the pose that its picture's name ends with, without the shadow on the ground; after "@shadow" only
/// that.
std::string Posed(const std::string& drawing, std::string_view picture);

/// How far one step with each leg takes it, in lengths of the drawing; 0 for insects and who has no legs.
float Stride(const std::string& drawing);

/// Where its shots leave a mouth, a hand or a weapon in a movement: "cast", "cast-up" or "cast-down".
Vec2 Muzzle(const std::string& drawing, std::string_view movement);

/// How far down the pose of a picture moves the top of its head, which is drawn so high.
float Sinking(const std::string& drawing, float top, std::string_view picture);

/// His own, not those of an animal that carries him.
Vec2 Eyes(const std::string& drawing);

/// Only the head around them, without loose hair and fire; nothing if it is one with the body.
std::string Head(const std::string& drawing);

}  // namespace Puppet
