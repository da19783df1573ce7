#pragma once

#include "platform/Geometry.h"

class CharacterCore;
class CharacterStandBase;
class Room;
struct GridSquare;

// What counts as taken is answered here alone, for the finger, for stored layouts and for fights: a square belongs to
// the fighter who has claimed it, and to the stand base that lies there.

/// Where a monster comes to stand that is put at a place: the nearest square, one beside it, or else the nearest one in
/// the open. Its own stand base and claim don't count. Without a monster the place is sought for a stand base, which
/// only heeds the others. None on a floor that is full.
GridSquare* FindFreeSquare(Room& room, Vec2 place, const CharacterStandBase* standBase, const CharacterCore* monster);

/// Puts a monster that was dropped, with its stand base, on a free square, which becomes its home.
void PlaceOnFreeSquare(CharacterCore& monster);
/// Leaves a stand base where it is, unless that is in a wall or taken.
void PlaceOnFreeGround(Room& room, CharacterStandBase& standBase);
