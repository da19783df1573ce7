#pragma once

#include "core/Session.h"

/// What the player is up to between the hub and the raid, across scenes.
namespace PvPTarget {

/// The raid pays somebody back: it costs nothing and goes straight for the ruler.
inline Session::Value<bool> IsRevenge;
/// The hub opens the history of raids as soon as it has it.
inline Session::Value<bool> OpenRevengePopup;

}  // namespace PvPTarget
