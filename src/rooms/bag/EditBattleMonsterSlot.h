#pragma once

#include <memory>

#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"

class CharacterStandBase;
class MonsterAvatar;
class MonsterHealthPointAddCounter;
class Summoning;

/// A monster's card in the deployment bag. A tap places the monster on the chosen stand base, or takes it off when it
/// stands there; holding the card tells more about the monster.
class EditBattleMonsterSlot : public Component {
public:
    std::shared_ptr<::MonsterItem> MonsterItem;
    std::shared_ptr<const ::BaseData> BaseData;

    Ref<::MonsterAvatar> MonsterAvatar;
    Ref<Text> Level;
    Ref<::MonsterHealthPointAddCounter> MonsterHealthPointAddCounter;
    Ref<SceneObject> ResurrectingMask;
    Ref<SceneObject> ChoosingMask;
    Ref<SceneObject> RemoveSign;
    TemplateName RirekiTemplate;

    void ShowItem(std::shared_ptr<::MonsterItem> monsteritem, bool showsRest);
    void SetChosen(bool isChosen, Colour colour);

    void Btn_Click();
    void ShowMonsterRireki();

private:
    void ShowRest();
    Routine ClickSlot();
    void UpdateMonsterItem();
    void InstantiateMonster();
    void InstantiateMonsterFromBag();
    void CheckWhichSlotClickNow();
    void SelectOwnStandBase();
    void Remove(Summoning& button);
    void ShowRestoreMonsterPopup();
};
