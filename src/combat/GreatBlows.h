#pragma once

#include "platform/Geometry.h"

class CharacterCore;

/// What is seen of the mightiest spells and blows.
namespace GreatBlows {

/// From the ceiling; it lights up the floor and leaves its victim sooty and smoking.
void ShowLightning(CharacterCore& victim);
/// The floor breaks open, and who watches that floor feels it.
void ShowEarthquake(Vec2 place, float scale = 1);
/// What has flown from its striker to a victim out of reach, in the colour of the striker's style: it bursts at once.
void ShowFromAfar(const CharacterCore& striker, const CharacterCore& victim);
/// It sees stars for as long as the blow holds it.
void ShowDazed(const CharacterCore& victim);

}  // namespace GreatBlows
