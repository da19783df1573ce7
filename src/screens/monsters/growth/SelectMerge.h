#pragma once

#include "platform/object/SceneObject.h"

class MonsterAvatar;

/// One of the kinds that a monster can become.
class SelectMerge : public Component {
public:
    Ref<MonsterAvatar> NewMonsterAvatar;
    Ref<SceneObject> Chosen;

    void Btn_SelectThisWay();
};
