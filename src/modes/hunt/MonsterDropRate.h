#pragma once

#include "core/records/HeadHuntingStage.h"
#include "platform/object/SceneObject.h"

class MonsterAvatar;

/// One defender of a head-hunting stage; tapped, it shows what it may bring.
class MonsterDropRate : public Component {
public:
    SpawnHeadHuntingMonsterInfo MonsterInfo;
    Ref<::MonsterAvatar> MonsterAvatar;
    Ref<SceneObject> SelectBg;
    Ref<SceneObject> Mask;
    Ref<SceneObject> IsBossImage;

    void SetMonster(const SpawnHeadHuntingMonsterInfo& info);
    void SetIsSelectTab(bool selected);

    void Btn_Selected();
};
