#pragma once

#include "core/ItemManager.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class MonsterAvatar;

/// A monster that a recipe needs: dark until one was chosen for it.
class NeedMonsterSlot : public Component {
public:
    int MonsterNo = 0;
    Ref<::MonsterAvatar> MonsterAvatar;
    Ref<Text> NeedQuantity;
    Ref<SceneObject> SelectMask;

    ItemManager::Monster Chosen;

    void SetMonster(int monsterNo);
    void Choose(ItemManager::Monster monster);
    void SetIsSelectMonster(bool selected) { SelectMask->SetShown(selected); }

    void Btn_Selected();
};

/// Portraits of monsters that aren't there yet.
namespace Silhouette {

void Show(MonsterAvatar& avatar, int monsterNo, bool isDark);

}  // namespace Silhouette
