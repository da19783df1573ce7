#pragma once

/// What the player is up to between the hub and the raid, across scenes.
namespace PvPTarget {

/// The raid pays somebody back: it costs nothing and goes straight for the ruler.
inline bool IsRevenge = false;
/// The hub opens the history of raids as soon as it has it.
inline bool OpenRevengePopup = false;

}  // namespace PvPTarget
