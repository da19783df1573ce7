/*
 * Shows the player's items as cells that can be filtered by tab, with red dots on new ones.
 * SetItemSlot rebuilds the cells from the stored quantities, then the tab dots are worked out from
 * the cells, and ShowTab hides what doesn't belong to the chosen tab. Changing the tab runs only
 * this last step. An ItemID of 0 marks a cell that merely fills up the grid.
 */
#include "screens/monsters/bag/ItemBagManager.h"

#include <algorithm>
#include <set>

#include "core/SoundBase.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Items.h"
#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "screens/monsters/bag/ItemSlot.h"

SCENE_COMPONENT(ItemBagManager, Slot, ItemBag, ItemScrollRect, NoItemText, ItemTab, Btn_OpenItemBag, Btn_CloseItemBag,
                Btn_Selected)

namespace {

constexpr int kFewestCells = 10;

std::set<int> NewItems() {
    std::set<int> items;
    // The split pieces are views into this string, so it has to be held by name until the loop is
    // done.
    const std::string list = DataStorageHandler::GetAddItmeInfo();
    for (const auto item : SplitFilled(std::string_view(list), ",")) items.insert(Numbers::IntOr(item));
    return items;
}

}  // namespace

void ItemBagManager::OnCreate() {
    SingletonTool::OnCreate();
    ServerRequest::Stored().Subscribe(*this, [this] {
        // Compares with the quantities last drawn, so a reply that changes no item leaves the
        // cells alone, as does any reply while the bag is hidden.
        if (Object().IsShown() && DataStorageHandler::GetItemDictionary() != shown) SetItemSlot();
    });
}

void ItemBagManager::Btn_OpenItemBag() {
    DataStorageHandler::SetAddNewItem(false);
    Object().SetShown(true);
    // Has to be set before the cells are made, since that ends in ShowTab, which reads it.
    ItemTabState = ::ItemTabState::All;
    SetItemSlot();
    PopupMotion::Open(*ItemBag);
}

void ItemBagManager::Btn_CloseItemBag() {
    // Empties the list of new items, so the next opening doesn't mark them again.
    DataStorageHandler::SetAddItemInfo("");
    PopupMotion::Close(*ItemBag, [this] { Object().SetShown(false); });
}

void ItemBagManager::Btn_Selected(const std::string& tab) {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    ItemTabState = EnumNames<::ItemTabState>::Find(tab).value_or(::ItemTabState::All);
    ItemScrollRect->SetPosition({0.5f, 1});
    ShowTab();
}

void ItemBagManager::SetItemSlot() {
    SceneObject& cells = *ItemScrollRect->content;
    cells.DestroyChildren();
    const std::set<int> newItems = NewItems();
    shown = DataStorageHandler::GetItemDictionary();
    for (const auto& [item, quantity] : shown) {
        // Items with none left stay in the remembered quantities but get no cell.
        if (quantity == 0 || !ItemBag::IsListed(item)) continue;
        Slot.Create(cells).Get<ItemSlot>()->SetItem(item, quantity, newItems.contains(item));
    }
    SetBagTabRedPoint();
    ShowTab();
}

void ItemBagManager::ShowTab() {
    int items = 0;
    for (SceneObject* cell : ItemScrollRect->content->Children()) {
        const int item = cell->Get<ItemSlot>()->ItemID;
        const bool isShown = ItemTabState == ::ItemTabState::All || ItemBag::TabOf(item) == ItemTabState;
        // Fillers of the previous tab are dropped here, because the number needed depends on how
        // many items the new tab shows.
        if (item == 0)
            cell->Destroy();
        else
            cell->SetShown(isShown);
        if (item != 0 && isShown) ++items;
    }
    FillUp(items);
    NoItemText->SetShown(items == 0);
    for (SceneObject* tab : ItemTab->Children())
        tab->Find("Chosen")->SetShown(tab->name == EnumNames<::ItemTabState>::Of(ItemTabState));
}

/// There is always room for one more.
void ItemBagManager::FillUp(int items) {
    if (items == 0) return;
    // Fills up to ten cells, and adds one even when there are ten or more: 3 items get 7 fillers,
    // 10 get 1, and 25 get 1. An empty tab gets none and shows its text instead.
    for (int cells = std::max(kFewestCells - items, 1); cells > 0; --cells)
        Slot.Create(*ItemScrollRect->content).Get<ItemSlot>()->SetItem(0, 0, false);
}

void ItemBagManager::SetBagTabRedPoint() {
    std::set<::ItemTabState> marked;
    for (SceneObject* cell : ItemScrollRect->content->Children()) {
        const auto* slot = cell->Get<ItemSlot>();
        if (slot->ItemID == 0 || !slot->RedPoint->IsShown()) continue;
        marked.insert(ItemBag::TabOf(slot->ItemID));
        // A single marked item also marks the tab for everything.
        marked.insert(::ItemTabState::All);
    }
    // Each tab object has to be named exactly like a value of the enum, as value() throws for an
    // unknown name.
    for (SceneObject* tab : ItemTab->Children())
        tab->Find("Dot")->SetShown(marked.contains(EnumNames<::ItemTabState>::Find(tab->name).value()));
}
