#pragma once

class CharacterCore;

/// What the treasures that are equipped on a floor do to everyone there, for as long as they lie in its slots.
namespace TreasureEffectCalcHandler {

/// Changes the stats of a fighter that has just come to a floor.
void SetRoomTreasureEffect(int floor, CharacterCore& fighter);
/// Added to the damage of skills: 0.1 is ten percent more.
float GetTreasureSkillDamageEffect(int floor);
/// How much of the type triangle is left.
float TypeTriangleShare(int floor);

}  // namespace TreasureEffectCalcHandler
