#pragma once

#include "platform/object/SceneObject.h"

class EnemyAvatar;

/// A place in a row of the hero team.
class EnemyTeam_EnemySlot : public Component {
public:
    int EnemyNo = 0;
    Ref<::EnemyAvatar> EnemyAvatar;
    Ref<SceneObject> ClickBtn;

    /// 0 empties the place.
    void SetEnemySlot(int enemyNo);
    /// Only while the bag is open for the row.
    void Btn_RemoveEnemy();
};
