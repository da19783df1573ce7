#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "platform/object/SceneObject.h"

class EnemyTeam_EnemySlot;

enum class EnemyTeamState : std::int32_t { None, FrontTeam, MiddleTeam, BackTeam };

/// One of the three rows of a hero team. Its heroes stand from the left; what is left over is empty.
class EnemyTeam : public Component {
public:
    ::EnemyTeamState EnemyTeamState{};
    Ref<SceneObject> OpenBagBtn;
    std::vector<Ref<EnemyTeam_EnemySlot>> EnemySlots;

    /// A number for each place, 0 where it is empty.
    std::vector<int> EnemyNos() const;
    /// How many places are free.
    int EnemyQuantity() const;
    int Count(int enemyNo) const;

    /// Zeros are skipped.
    void SetEnemyTeam(std::span<const int> enemyNos);
    /// Adds heroes of a kind at the end, or takes the first ones away.
    void Change(int enemyNo, int change);

private:
    void ShowSlots();

    std::vector<int> heroes;
};
