#pragma once

class CharacterCore;

/// What the treasures of a floor do to everyone there, for as long as they lie in its slots. In another ruler's dungeon
/// they are his and don't touch the player's heroes.
namespace TreasureEffectCalcHandler {

/// Changes the stats of a fighter that has just come to a floor.
void SetRoomTreasureEffect(CharacterCore& fighter);
/// Added to the damage that skills do to a fighter: 0.1 is ten percent more.
float GetTreasureSkillDamageEffect(const CharacterCore& victim);
/// How much of the type triangle is left for blows at a fighter.
float TypeTriangleShare(const CharacterCore& victim);

}  // namespace TreasureEffectCalcHandler
