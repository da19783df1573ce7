#pragma once

#include "core/ItemManager.h"
#include "platform/object/SceneObject.h"

class MonsterSheet;

/// A new monster steps out of the circle and introduces itself.
class NewMonster : public Component {
public:
    Ref<SceneObject> AnimationContent;
    Ref<SceneObject> RirekiContent;
    Ref<SceneObject> Behind;
    Ref<MonsterSheet> Rireki;

    static void Show(const ItemManager::Monster& monster);

    void Btn_Close();

private:
    Routine SpawnMonster();
    void SpawnRireki();

    ItemManager::Monster monster;
    std::shared_ptr<BaseData> kind;
};
