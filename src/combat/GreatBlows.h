#pragma once

#include "platform/Geometry.h"

class CharacterCore;

/// What is seen of the mightiest spells and blows.
namespace GreatBlows {

/// From the ceiling; it lights up the floor and leaves its victim black and smoking.
void ShowLightning(CharacterCore& victim);
/// The floor breaks open, and who watches that floor feels it.
void ShowEarthquake(Vec2 place, float scale = 1);
/// It sees stars for as long as the blow holds it.
void ShowDazed(const CharacterCore& victim);

}  // namespace GreatBlows
