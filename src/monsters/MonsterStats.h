#pragma once

struct BaseData;
struct MonsterItem;

/// How strong a monster is, with its level and its passive skills; the player's own ones also with his talents.
struct MonsterStats {
    float HealthPoint = 0;
    float Attack = 0;
    float Defense = 0;
    float Evasion = 0;

    static MonsterStats Of(const BaseData& kind, const MonsterItem& monster, bool isPlayers = true);
    /// Each counts without its fraction, as it is shown.
    int CombatPower() const;
};
