#pragma once

#include "platform/Geometry.h"

class CharacterCore;

/// What is seen of the mightiest spells and blows.
namespace GreatBlows {

/// From the ceiling to so far above its victim's feet; it lights up the floor and leaves him sooty and smoking.
void ShowLightning(CharacterCore& victim, float aboveFeet = 0);
/// The floor breaks open, and who watches that floor feels it.
void ShowEarthquake(Vec2 place, float scale = 1);
/// From there the floor tears open as far as to its victim.
void ShowRift(Vec2 from, const CharacterCore& victim);
/// A mark on the victim and a light from its striker, in the colour of his side: one sees who it was when he has gone
/// back to his place. Neighbours among few have none. A boss's weapon sweeps through the air and breaks the floor.
void ShowBlow(CharacterCore& striker, CharacterCore& victim);
/// That light alone.
void ShowReach(CharacterCore& striker, CharacterCore& victim);
/// Thrown by its caster, his skill's light runs over the floor.
void ShowWave(CharacterCore& caster);
/// Behind who was struck, the larger the greater the blow was, from 0 to 1.
void ShowImpact(const CharacterCore& victim, float force);
/// It sees stars for as long as the blow holds it.
void ShowDazed(const CharacterCore& victim);

}  // namespace GreatBlows
