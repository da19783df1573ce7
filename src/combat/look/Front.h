#pragma once

#include <vector>

class Room;
struct Stand;

/// Where the two sides of a crowd meet: monsters stand in rows above, heroes in rows below. Who strikes or is struck by
/// hand stands in front, a step from his foe; who only shoots or finds no room there stands behind.
namespace Front {

/// Chooses the places of all who belong in a row, for as long as both sides are there. Few are drawn to the middle of
/// the room instead, and out from between walls.
void LineUp(std::vector<Stand>& stands, const Room& room);

}  // namespace Front
