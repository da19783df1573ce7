/*
 * Lists the other monsters of the learning one's kind and lets the player give some of them up for
 * shards. Open fills the list and has it filled again when ServerRequest reports something stored,
 * since the bag may have changed. Taps go to SelectSlots, and SetSlot carries that choice over to
 * the new cards. Btn_Delete hands the chosen monsters to GrowthRequests and closes the popup on
 * success.
 */
#include "screens/monsters/growth/GetMonsterShardPopup.h"

#include <algorithm>

#include "cards/UpgradeMonsterSlot.h"
#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/records/MonsterItem.h"
#include "net/ServerRequest.h"
#include "screens/monsters/bag/MonsterBag.h"
#include "screens/monsters/growth/GrowthRequests.h"

SCENE_COMPONENT(GetMonsterShardPopup, PopupBG, Content, Card, NoSameMonsterText, Btn_SelectAllSlot, Btn_Delete,
                Btn_ClosePopup)

void GetMonsterShardPopup::Open(const MonsterItem& learning) {
    auto* popup =
        Templates::Create("monster-shards", *PopUpManager::Instance()->ShardCanvas).Get<GetMonsterShardPopup>();
    popup->SetSlot(learning);
    // The callback keeps its own copy of the record, as the reference need not outlive this call.
    ServerRequest::Stored().Subscribe(*popup, [popup, learning] { popup->SetSlot(learning); });
    PopupMotion::Open(*popup->PopupBG);
}

void GetMonsterShardPopup::SetSlot(const MonsterItem& learning) {
    const auto* bag = MonsterBag::Instance();
    if (!bag) return;
    // The monsters are read out before the cards go, because the choice reaches them through the
    // cards.
    const auto chosen = SelectSlots.Monsters();
    Content->DestroyChildren();
    AllSlots.clear();
    SelectSlots.Clear();
    for (const auto& owned : bag->upgradeMonsterSlot) {
        const MonsterItem& monster = *owned->MonsterItem;
        // The learning monster is of the right kind too, so its place in the bag is what keeps it
        // off the list.
        if (monster.MonsterNo != learning.MonsterNo || monster.BagIndex == learning.BagIndex) continue;
        auto* card = Card.Create(*Content).Get<UpgradeMonsterSlot>();
        card->ShowItem(owned->MonsterItem, owned->BaseData);
        card->Tapped.Subscribe(*this, [this](UpgradeMonsterSlot& tapped) { SelectSlots.Toggle(tapped); });
        AllSlots.push_back(card);
        // A choice is found again by its monster, as the card is a new one. The numbers then
        // follow the bag, not the order of the taps.
        if (std::ranges::any_of(chosen, [&monster](const auto& one) { return one->IsSameAs(monster); }))
            SelectSlots.Toggle(*card);
    }
    NoSameMonsterText->SetShown(AllSlots.empty());
}

void GetMonsterShardPopup::Btn_SelectAllSlot() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    if (AllSlots.empty()) return Message::Show(Terms::Find("Popup/Popup_Skill_NoSameMonster"));
    for (const auto& card : AllSlots) {
        // Toggle would take back a card that is already chosen.
        if (!SelectSlots.Contain(*card)) SelectSlots.Toggle(*card);
    }
}

void GetMonsterShardPopup::Btn_Delete() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    if (SelectSlots.Count() == 0) {
        return Message::Show(Terms::Find(AllSlots.empty() ? "Popup/Popup_Skill_NoSameMonsterToDelete"
                                                          : "Popup/Popup_Skill_NoChooseMonsterToDelete"));
    }
    GrowthRequests::PHP_DeleteMonster(*this, SelectSlots.Monsters(), [this] { Btn_ClosePopup(); });
}

void GetMonsterShardPopup::Btn_ClosePopup() {
    PopupMotion::Close(*PopupBG, [this] { Object().Destroy(); });
}
