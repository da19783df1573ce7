/*
 * Shares a fixture, two kinds that differ in nothing but their figure, and a helper that crowds
 * paused heroes onto one spot.
 */
#pragma once

#include <vector>

#include "combat/CharacterCore.h"
#include "core/GameTest.h"
#include "fight/FightBench.h"
#include "fight/Kinds.h"

inline const BaseData kBeast = Kind(2, "monster/2");
inline const BaseData kSoldier = Kind(2, "hero/2");

struct Fight : GameTest {};

/// Heroes on one spot who only stand there.
inline std::vector<CharacterCore*> PutIdlers(FightBench& bench, int count, Vec2 place) {
    std::vector<CharacterCore*> idlers;
    for (int i = 0; i < count; i++) {
        idlers.push_back(&bench.PutHero(kSoldier, place));
        // The pause runs out, so a longer test sees them act.
        idlers.back()->CharacterStatusHandler.Set(StatusTime::Pause, 10);
    }
    return idlers;
}
