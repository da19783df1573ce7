#pragma once

class Room;

/// What the treasures in a room's two slots do to the fights there.
namespace RoomTreasures {

/// Added to the damage of skills: 0.1 is ten percent more.
float SkillDamageEffect(const Room& room);
/// How much of the type triangle is left.
float TypeTriangleShare(const Room& room);

}  // namespace RoomTreasures
