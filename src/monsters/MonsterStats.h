#pragma once

struct BaseData;
struct MonsterItem;

/// How strong an owned monster is, with its level, its passive skills and the ruler's talents.
struct MonsterStats {
    float HealthPoint = 0;
    float Attack = 0;
    float Defense = 0;
    float Evasion = 0;

    static MonsterStats Of(const BaseData& kind, const MonsterItem& monster);
    /// Each counts without its fraction, as it is shown.
    int CombatPower() const;
};
