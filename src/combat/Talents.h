/*
 * A plain record of talent levels, each 0 by default; a new field must also join Sum.
 */
#pragma once

/// The ruler's talent levels.
struct Talents {
    int Attack = 0;
    int Defence = 0;
    int HealthPoint = 0;
    int Evasion = 0;
    int CriticalRate = 0;
    int CriticalDamage = 0;

    int Sum() const { return Attack + Defence + HealthPoint + Evasion + CriticalRate + CriticalDamage; }
    static Talents Stored();
};
