/*
 * Runs the popup in which a monster is merged into a new one. Open looks up its recipes and lists
 * them, then ShowMergePopUp turns the selected recipe into slots for the needed monsters and cards
 * for the fitting ones in the bag. Taps on cards and automatic selection both go through Choose,
 * which keeps slots, marks and merge button in step. The choices live in the slots, so selecting a
 * recipe anew discards them. At the end the chosen monsters are collected from the slots and
 * handed to GrowthRequests.
 */
#include "screens/monsters/growth/MonsterMerge.h"

#include <algorithm>

#include "cards/MonsterAvatar.h"
#include "cards/UpgradeMonsterSlot.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/records/MonsterItem.h"
#include "core/state/Values.h"
#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"
#include "screens/monsters/MonsterWindow.h"
#include "screens/monsters/bag/MonsterBag.h"
#include "screens/monsters/growth/GrowthRequests.h"
#include "screens/monsters/growth/NeedMonsterSlot.h"
#include "screens/monsters/growth/NoItemPopup.h"
#include "screens/monsters/growth/SelectMerge.h"

SCENE_COMPONENT(MonsterMerge, MergePopUp, SelectMergeWayContent, SelectMergeWayTemplate, Hint,
                MergePopUpNowMonsterAvatar, MergePopUpNewMonsterAvatar, NeedMonsterContent, NeedMonsterTemplate,
                MergePopUpContent, Card, NobodyText, MergeBtn, Btn_AutoSelect, Btn_MergeMonster, Btn_CloseMergePopUp)

void MonsterMerge::Open(ItemManager::Monster monster) {
    auto* merge = Templates::Create("monster-merge", *PopUpManager::Instance()->ShardCanvas).Get<MonsterMerge>();
    merge->monster = std::move(monster);
    Follow(merge->monster, *merge);
    // Reads the number from the member, because the parameter was moved from above.
    merge->ways = MergeRecipes::Of(merge->monster->MonsterNo);
    // The entries must exist before ShowMergePopUp, which marks the selected one among them.
    merge->ShowWays();
    merge->ShowMergePopUp();
    PopupMotion::Open(*merge->MergePopUp);
}

// Creates the entries in the order of `ways`, so that an entry's sibling index is also the index
// of its recipe. SelectWay and the marking in ShowMergePopUp both rely on this.
void MonsterMerge::ShowWays() {
    for (const MonsterMergeData& recipe : ways) {
        auto* entry = SelectMergeWayTemplate.Create(*SelectMergeWayContent).Get<SelectMerge>();
        Silhouette::Show(*entry->NewMonsterAvatar, recipe.NewMonsterNo, true);
    }
    // With a single recipe there is nothing to pick, so the hint takes the place of the list.
    SelectMergeWayContent->SetShown(ways.size() > 1);
    Hint->SetShown(ways.size() == 1);
}

void MonsterMerge::SelectWay(const SceneObject& entry) {
    way = static_cast<std::size_t>(entry.SiblingIndex());
    ShowMergePopUp();
}

// Rebuilds everything that depends on the selected recipe. It needs a valid `way`, since at()
// throws otherwise, and a recipe with at least one needed monster, since the first slot is opened
// at the end.
void MonsterMerge::ShowMergePopUp() {
    const MonsterMergeData& recipe = ways.at(way);
    for (SceneObject* entry : SelectMergeWayContent->Children())
        entry->Get<SelectMerge>()->Chosen->SetShown(entry->SiblingIndex() == static_cast<int>(way));
    Silhouette::Show(*MergePopUpNowMonsterAvatar, monster->MonsterNo, false);
    Silhouette::Show(*MergePopUpNewMonsterAvatar, recipe.NewMonsterNo, false);

    NeedMonsterContent->DestroyChildren();
    MergePopUpContent->DestroyChildren();
    for (const auto& need : recipe.NeedMonsterItems) {
        NeedMonsterTemplate.Create(*NeedMonsterContent).Get<NeedMonsterSlot>()->SetMonster(need.NeedMonsterNo);
        for (const auto& owned : MonsterBag::Instance()->upgradeMonsterSlot) {
            if (owned->MonsterItem->MonsterNo != need.NeedMonsterNo) continue;
            // The monster being merged can't be its own material. The bag index tells it apart
            // from others of the same number, which stay available.
            if (owned->MonsterItem->BagIndex == monster->BagIndex) continue;
            auto* card = Card.Create(*MergePopUpContent).Get<UpgradeMonsterSlot>();
            card->ShowItem(owned->MonsterItem, owned->BaseData);
            card->Tapped.Subscribe(*this, [this](UpgradeMonsterSlot& tapped) { Choose(tapped); });
        }
    }
    // Cards for all needed kinds were created above; this leaves just those for the first slot in
    // view.
    ToSelectMonster(*Slots().front());
    MergeBtn->isUnready = true;
}

std::vector<NeedMonsterSlot*> MonsterMerge::Slots() const {
    return NeedMonsterContent->GetAllBelow<NeedMonsterSlot>();
}

/// Shows who can take a place of the recipe.
void MonsterMerge::ToSelectMonster(const NeedMonsterSlot& chosen) {
    for (NeedMonsterSlot* slot : Slots()) slot->SetIsSelectMonster(slot == &chosen);
    bool isAnybodyThere = false;
    for (SceneObject* card : MergePopUpContent->Children()) {
        // Cards of other kinds are hidden, not destroyed, and the slots keep what was chosen. The
        // player can go back and forth between slots without losing a choice.
        const bool fits = card->Get<UpgradeMonsterSlot>()->MonsterItem->MonsterNo == chosen.MonsterNo;
        card->SetShown(fits);
        isAnybodyThere |= fits;
    }
    NobodyText->SetShown(!isAnybodyThere);
}

/// One for each place; a second tap takes it back.
void MonsterMerge::Choose(UpgradeMonsterSlot& card) {
    for (NeedMonsterSlot* slot : Slots()) {
        if (slot->MonsterNo != card.MonsterItem->MonsterNo) continue;
        // Tapping another monster replaces the chosen one, tapping the same one empties the slot:
        // with A chosen, a tap on B gives B, and a second tap on B gives null.
        slot->Choose(slot->Chosen == card.MonsterItem ? nullptr : card.MonsterItem);
        // Goes over all cards of this kind, not just the tapped one, so that a replaced monster
        // loses its mark.
        for (SceneObject* object : MergePopUpContent->Children()) {
            auto* other = object->Get<UpgradeMonsterSlot>();
            if (other->MonsterItem->MonsterNo == slot->MonsterNo)
                other->ShowChosen(other->MonsterItem == slot->Chosen ? 1 : 0);
        }
    }
    MergeBtn->isUnready = !std::ranges::all_of(Slots(), [](const NeedMonsterSlot* slot) { return bool(slot->Chosen); });
}

/// The weakest of each kind.
void MonsterMerge::Btn_AutoSelect() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    for (const NeedMonsterSlot* slot : Slots()) {
        UpgradeMonsterSlot* weakest = nullptr;
        for (SceneObject* object : MergePopUpContent->Children()) {
            auto* card = object->Get<UpgradeMonsterSlot>();
            if (card->MonsterItem->MonsterNo != slot->MonsterNo) continue;
            // The strict comparison keeps the first of equals: of levels 5, 3, 3 the second card
            // wins.
            if (!weakest || card->MonsterItem->Level < weakest->MonsterItem->Level) weakest = card;
        }
        // Choose would take back a monster that is already chosen, so it is left alone. A stronger
        // one picked by hand is replaced, and a slot without any matching card stays empty.
        if (weakest && slot->Chosen != weakest->MonsterItem) Choose(*weakest);
    }
}

void MonsterMerge::Btn_MergeMonster() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    // Coins are checked before the slots, so a player short of both hears about the coins first.
    if (DataStorageHandler::GetCurrencyCoin() < Protocol::kMergeCoins) return NoItemPopup::Open(ItemNumbers::kCoins);
    std::vector<ItemManager::Monster> materials;
    for (const NeedMonsterSlot* slot : Slots()) {
        // One empty slot stops the merge before anything is requested.
        if (!slot->Chosen) return Message::Show(Terms::Find("Monsters/MergeNeedsMore"));
        materials.push_back(slot->Chosen);
    }
    GrowthRequests::PHP_MergeMonster(monster, std::move(materials), ways[way].NewMonsterNo);
}

void MonsterMerge::Btn_CloseMergePopUp() {
    PopupMotion::Close(*MergePopUp, [this] { Object().Destroy(); });
}
