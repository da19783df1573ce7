#pragma once

#include <string>

/// What happens to fighters, told to whoever wants to know: skills above all.

struct HealthPointChangedEventArgs {
    float HealthPoint = 0;
    float MaxHealthPoint = 0;
};

struct AttackedEventArgs {
    int AttackTimes = 0;  ///< normal hits of the attacker so far
};

struct DeadEventArgs {
    std::string WasAttackedLastTime_EnemyID;
};

struct KilledEventArgs {};
