/*
 * Builds a fighter's data from a number and a figure, with fixed stats that a test changes on its
 * own copy.
 */
#pragma once

#include <string>

#include "core/records/BaseData.h"

/// A fighter with round numbers, whatever the game's balance is.
inline BaseData Kind(int number, std::string figure) {
    // Fields that aren't set below keep the defaults of BaseData.
    BaseData kind;
    kind.No = number;
    kind.PrefabAddress = std::move(figure);
    kind.HealthPoint = 300;
    kind.Attack = 50;
    kind.Defense = 10;
    kind.CriticalDamage = 1.5f;
    kind.MoveSpeed = 40;
    kind.RunSpeed = 80;
    kind.AttackRange = 1.5f;
    kind.SearchRange = 8;
    kind.AttackInterval = 0.5f;
    kind.AttackAnimationSpeed = 1;
    kind.Scale = 1;
    return kind;
}
