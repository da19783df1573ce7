/*
 * Shows one hammer with its stock and passes a tap on to the ChangePersonalityPopup above it. The
 * popup fills the slot and decides whether it is marked.
 */
#include "screens/monsters/growth/HammerSlot.h"

#include "core/InventoryManager.h"
#include "core/SoundBase.h"
#include "core/state/Items.h"
#include "monsters/Hammers.h"
#include "platform/ui/Button.h"
#include "screens/monsters/growth/ChangePersonalityPopup.h"

SCENE_COMPONENT(HammerSlot, ItemIcon, ItemName, ItemQuantity, SelectMask, NowPersonality, Btn_Selected)

namespace {

constexpr float kOfNoUse = 0.45f, kItsWords = 0.7f;

}  // namespace

void HammerSlot::SetHammer(int item, bool isNowPersonality) {
    ItemID = item;
    ItemIcon->picture = InventoryManager::GetIcon(item);
    ItemName->text = Hammers::PersonalityName(item);
    const int owned = DataStorageHandler::GetItemValue(item);
    ItemIcon->colour.a = owned > 0 && !isNowPersonality ? 1 : kOfNoUse;
    ItemName->colour.a = ItemQuantity->colour.a = isNowPersonality ? kItsWords : 1;
    ItemQuantity->text = std::to_string(owned);
    NowPersonality->SetShown(isNowPersonality);
    // Only the hammer of the present personality is locked. One with none in stock is faded but
    // can be tapped, so its description can still be read.
    Get<Button>()->interactable = !isNowPersonality;
}

void HammerSlot::Btn_Selected() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    Object().GetInParents<ChangePersonalityPopup>()->SelectHammer(*this);
}
