/*
 * Filters and sorts the monster cards under a scroll list. Tabs set SearchTypeState, the order
 * pop-up sets ArrangeState and IsDescende, and ShowSelectTab applies all three to the cards. Tabs
 * and orders are matched to the enums by their object names, so renaming an object in the scene
 * breaks its link. The sort itself is static and works on any list of filled cards.
 */
#include "cards/SearchHandler.h"

#include <algorithm>

#include "cards/ListedMonster.h"
#include "core/SoundBase.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "platform/animation/Tween.h"
#include "platform/ui/Layout.h"

SCENE_COMPONENT(SearchHandler, ContentScrollRect, SearchTabContent, SelectTabImage, ArrangePopup, Btn_Selected,
                Btn_OpenArrangePopup, Btn_Arrange)

namespace {

constexpr float kHighlightSeconds = 0.2f;
constexpr float kTabSeconds = 0.1f;
constexpr float kTabScale = 0.88f, kChosenTabScale = 1;

bool Matches(const BaseData& kind, SearchTypeState type) {
    switch (type) {
        case SearchTypeState::Melee:
            return kind.CharacterType == CharacterType::MELEE;
        case SearchTypeState::Speed:
            return kind.CharacterType == CharacterType::SPEED;
        case SearchTypeState::Ranged:
            return kind.CharacterType == CharacterType::RANGED;
        case SearchTypeState::Demon:
            return kind.CharacterType == CharacterType::DEMON;
        default:
            return true;
    }
}

// The card must be filled, since its item or kind is read without a test.
int ValueOf(const ListedMonster& card, ArrangeState order) {
    switch (order) {
        case ArrangeState::Rarity:
            return card.ListedKind()->Rarity;
        case ArrangeState::Level:
            return card.ListedItem()->Level;
        default:
            return card.ListedItem()->BagIndex;
    }
}

}  // namespace

void SearchHandler::OnStart() {
    if (ArrangePopup) ArrangePopup->SetShown(false);
    // The tabs need their final places before MoveTabImage reads their positions.
    Layout::Rebuild(*SearchTabContent);
    // At the start the highlight jumps to its tab instead of gliding.
    MoveTabImage(false);
    ShowOrder();
    ShowSelectTab();
}

void SearchHandler::Arrange(std::vector<ListedMonster*>& cards, ::ArrangeState order, bool descending) {
    // Rank is compared first and ignores the direction, then the chosen value, then the bag index,
    // which also ignores it. By descending level, cards of one rank with levels 12, 30, 30 and bag
    // indexes 1, 5, 2 end up with bag indexes 2, 5, 1. The last key matters because this sort
    // isn't stable.
    std::ranges::sort(cards, [=](const ListedMonster* a, const ListedMonster* b) {
        if (a->ListedRank() != b->ListedRank()) return a->ListedRank() < b->ListedRank();
        const int first = ValueOf(*a, order), second = ValueOf(*b, order);
        if (first == second) return a->ListedItem()->BagIndex < b->ListedItem()->BagIndex;
        return descending ? first > second : first < second;
    });
}

void SearchHandler::ShowSelectTab() {
    std::vector<ListedMonster*> cards;
    for (SceneObject* child : ContentScrollRect->content->Children()) {
        auto* card = child->Get<ListedMonster>();
        // The order of the tests matters: the kind is read only once the card is known to hold an
        // item.
        const bool isShown = card && card->ListedItem() && Matches(*card->ListedKind(), SearchTypeState);
        child->SetShown(isShown);
        if (isShown) cards.push_back(card);
    }
    Arrange(cards, ArrangeState, IsDescende);
    // The cards are moved only after the walk over the children is done. Shown cards take the
    // places from 0 on, which pushes the hidden ones behind them.
    for (std::size_t place = 0; place < cards.size(); ++place)
        cards[place]->Object().SetSiblingIndex(static_cast<int>(place));
}

void SearchHandler::ScrollToTop() {
    // Leftover momentum would otherwise carry the list away from the top again.
    ContentScrollRect->StopMoving();
    ContentScrollRect->SetPosition({0.5f, 1});
}

void SearchHandler::Btn_Selected(const std::string& type) {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    // A name that is no style falls back to all monsters.
    SearchTypeState = EnumNames<::SearchTypeState>::Find(type).value_or(::SearchTypeState::All);
    MoveTabImage(true);
    ScrollToTop();
    ShowSelectTab();
}

void SearchHandler::MoveTabImage(bool glide) {
    for (SceneObject* tab : SearchTabContent->Children()) {
        const bool isChosen = tab->name == EnumNames<::SearchTypeState>::Of(SearchTypeState);
        // Every tab is scaled, so the one chosen before shrinks back. Real time keeps the motion
        // independent of the game's time scale.
        Tween::Scale(*tab, isChosen ? kChosenTabScale : kTabScale, kTabSeconds).OnRealTime();
        if (!isChosen) continue;
        if (glide)
            Tween::WorldPosition(*SelectTabImage, tab->WorldPosition(), kHighlightSeconds).OnRealTime();
        else
            SelectTabImage->SetWorldPosition(tab->WorldPosition());
    }
}

void SearchHandler::Btn_OpenArrangePopup() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    ArrangePopup->SetShown(!ArrangePopup->IsShown());
}

void SearchHandler::Btn_Arrange(const std::string& order) {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    const auto chosen = EnumNames<::ArrangeState>::Find(order).value_or(::ArrangeState::BagIndex);
    // The same order again flips the direction; a new one starts descending, except the bag order,
    // which starts ascending. From bag order, a tap on Level gives descending, a second tap
    // ascending. This must be worked out before ArrangeState is overwritten below.
    IsDescende = chosen == ArrangeState ? !IsDescende : chosen != ::ArrangeState::BagIndex;
    ArrangeState = chosen;
    ShowOrder();
    ScrollToTop();
    ShowSelectTab();
}

void SearchHandler::ShowOrder() {
    if (!ArrangePopup) return;
    for (SceneObject* order : ArrangePopup->Children()) {
        SceneObject* mark = order->Find("Chosen");
        if (!mark) continue;
        mark->SetShown(order->name == EnumNames<::ArrangeState>::Of(ArrangeState));
        // The mark is upright for descending and turned by 180 degrees for ascending.
        mark->SetRotation(IsDescende ? 0.0f : 180.0f);
    }
}
