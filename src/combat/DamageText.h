#pragma once

#include <string_view>

#include "combat/DamageCalculator.h"

class CharacterCore;

/// A number or word that pops out of a fighter, rises and fades.
namespace DamageText {

void Show(CharacterCore& fighter, std::string_view text, DamageTextStyle style, AnimationDamageType type, Vec2 offset);

}  // namespace DamageText
