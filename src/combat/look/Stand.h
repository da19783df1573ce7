#pragma once

#include <optional>
#include <vector>

#include "platform/Geometry.h"
#include "platform/object/Ref.h"

class CharacterCore;
class Room;

/// Where a fighter would like to be drawn in a crowd, and the room that it needs there.
struct Stand {
    /// Of the room that two need: what is left in a full row, and to those who run past each other outside of rows.
    static constexpr float kSqueezed = 0.87f;

    CharacterCore* fighter = nullptr;
    Vec2 size;
    Vec2 rest;  ///< where the rules know it
    Vec2 place;
    Vec2 lowest, highest;  ///< where it may be drawn
    float edge = 0;        ///< so far from the middle of the floor all of it is seen
    bool heedsWalls = false;
    bool isFree = false;        ///< chooses its place: not who is dead, in the air, on its way or on its circle
    bool fights = false;        ///< before its target
    bool isSent = false;        ///< by a fight, maybe around walls
    int row = -1;               ///< of its side in a crowded fight, 0 at the front; -1: in none
    bool isAway = false;        ///< from its place in its row
    Stand* opponent = nullptr;  ///< with whom it fights hand to hand
    float side = 0;             ///< from which it strikes him, -1: the left
    int attackers = 0;
    float sumOfFoes = 0;          ///< of where they and its opponent are, from left to right
    std::optional<Vec2> allowed;  ///< the last place that was found to be on the floor

    /// Nobody hides others, not even heroes who share a square.
    static std::vector<Stand> OfAll(const std::vector<Ref<CharacterCore>>& fighters, Room& room);
};
