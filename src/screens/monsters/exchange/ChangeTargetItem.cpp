/*
 * Fills one entry of the target list and reports a tap to the popup above it. The popup then sets
 * the mask on all entries, so they needn't know of each other.
 */
#include "screens/monsters/exchange/ChangeTargetItem.h"

#include "core/BaseDataLoadingHandler.h"
#include "monsters/Hammers.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"
#include "screens/monsters/exchange/ChangeTargetPopup.h"
#include "screens/monsters/exchange/ExchangeTexts.h"

SCENE_COMPONENT(ChangeTargetItem, Thing, Name, SelectMask, Btn_Selected)

void ChangeTargetItem::SetTarget(ExchangeKind kind, int itemNo) {
    ItemNo = itemNo;
    SelectMask->SetShown(false);
    const auto monster = BaseDataLoadingHandler::Instance()->GetMonsterBaseData(ItemNumbers::MonsterOfShard(itemNo));
    // Hammers are named by personality; the monster found above is used for the other kinds only.
    Name->text = kind == ExchangeKind::Hammer ? Hammers::PersonalityName(itemNo) : monster->Name;
    ExchangeTexts::ShowTarget(*Thing, kind, itemNo);
}

// Searches upwards, so the item must lie below a ChangeTargetPopup.
void ChangeTargetItem::Btn_Selected() {
    Object().GetInParents<ChangeTargetPopup>()->Select(*this);
}
