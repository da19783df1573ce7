#pragma once

#include <vector>

#include "platform/assets/Templates.h"
#include "screens/monsters/growth/ChosenCards.h"

/// A monster lacks shards of its own kind: others of that kind can turn into some.
class GetMonsterShardPopup : public Component {
public:
    Ref<SceneObject> PopupBG;
    Ref<SceneObject> Content;
    TemplateName Card;
    Ref<SceneObject> NoSameMonsterText;

    ChosenCards SelectSlots;
    std::vector<Ref<UpgradeMonsterSlot>> AllSlots;

    static void Open(const MonsterItem& learning);

    void Btn_SelectAllSlot();
    void Btn_Delete();
    void Btn_ClosePopup();

private:
    /// Those in the bag; who fights in the main battle stays.
    void SetSlot(const MonsterItem& learning);
};
