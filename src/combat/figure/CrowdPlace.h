#pragma once

class CharacterCore;

/// How a fighter stands in the crowd; values go from 0 to 1.
struct CrowdPlace {
    float density = 0;      ///< how much smaller all are drawn
    float stature = 0;      ///< how much larger it can be drawn than in an even fight
    float hush = 0;         ///< the density in a fight. Sides part, and the back rows are quieter
    int row = -1;           ///< behind the front, if it has a place there
    bool isBehind = false;  ///< in one of the heroes' back rows
    bool isBeset = false;   ///< several strike it: they stand behind it
};

/// How large a fighter is drawn there, against what the rules make of it: smaller in a crowd, but nobody gets lost.
float DrawnSize(const CharacterCore& fighter);

/// Who has more stands before the others.
int DrawnDepth(const CharacterCore& fighter);

/// Where monsters stand before the fight.
bool IsOnCircle(const CharacterCore& fighter);
