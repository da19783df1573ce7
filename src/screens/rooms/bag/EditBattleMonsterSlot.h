#pragma once

#include <memory>

#include "cards/ListedMonster.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "platform/draw/Text.h"
#include "rooms/Placement.h"

class CharacterStandBase;
class MonsterAvatar;
class MonsterHealthPointAddCounter;
class Summoning;

/// A monster's card in the deployment bag. A tap places the monster on the chosen stand base, or takes it off when it
/// stands there; holding the card tells more about the monster.
class EditBattleMonsterSlot : public ListedMonster {
public:
    std::shared_ptr<::MonsterItem> MonsterItem;
    std::shared_ptr<const ::BaseData> BaseData;

    Ref<::MonsterAvatar> MonsterAvatar;
    Ref<Text> Level;
    Ref<::MonsterHealthPointAddCounter> MonsterHealthPointAddCounter;
    Ref<SceneObject> ResurrectingMask;
    Ref<SceneObject> ChoosingMask;
    Ref<SceneObject> RemoveSign;

    void ShowItem(std::shared_ptr<::MonsterItem> monsteritem, bool showsRest);
    const ::MonsterItem* ListedItem() const override { return MonsterItem.get(); }
    const ::BaseData* ListedKind() const override { return BaseData.get(); }
    int ListedRank() const override { return Placement::RecoveryRank(*MonsterItem); }

    void SetChosen(bool isChosen, Colour colour);

    void Btn_Click();
    void ShowMonsterRireki();

private:
    void ShowRest();
    Routine ClickSlot();
    void UpdateMonsterItem();
    void InstantiateMonster();
    void CheckWhichSlotClickNow();
    void SelectOwnStandBase();
    void ShowRestoreMonsterPopup();

    RoutineHandle tap;
};
