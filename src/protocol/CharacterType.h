#pragma once

#include <cstdint>

/// The fighting style of a kind; it decides who has the advantage over whom.
enum class CharacterType : std::int32_t { MELEE, SPEED, RANGED, ANGEL, DEMON };

/// The two sides of a battle: the ruler's monsters and the invading heroes.
enum class CharacterGroup : std::int32_t { DRUVAN, ENEMY };
