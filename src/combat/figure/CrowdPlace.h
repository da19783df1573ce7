#pragma once

class CharacterCore;

/// How a fighter stands in the crowd.
struct CrowdPlace {
    static constexpr float kCrowded = 0.3f;  ///< the density from which less is told of each

    float density = 0;       ///< from 0 to 1: how much smaller all are drawn
    float stature = 0;       ///< the same: how much larger it can be drawn than in an even fight
    int row = -1;            ///< of its side in a crowded fight, 0 at the front; -1: in none
    float away = 0;          ///< seconds on its way to its place in its row
    bool isBeset = false;    ///< several strike it: they stand behind it
    bool isAmongFew = true;  ///< there are no rows
};

/// How large a fighter is drawn there, against what the rules make of it: smaller in a crowd, but nobody gets lost.
float DrawnSize(const CharacterCore& fighter);

/// Who has more stands before the others.
int DrawnDepth(const CharacterCore& fighter);

/// Where monsters stand before the fight.
bool IsOnCircle(const CharacterCore& fighter);

/// Comes up to the floor.
bool Climbs(const CharacterCore& fighter);
