#pragma once

#include <string>
#include <vector>

#include "core/SingletonTool.h"
#include "core/state/ItemBag.h"
#include "core/state/Items.h"
#include "platform/assets/Templates.h"
#include "platform/ui/ScrollView.h"

class ItemSlot;

/// Everything countable that the player owns, under four tabs. New things carry a red dot until the bag is closed.
class ItemBagManager : public SingletonTool<ItemBagManager> {
public:
    TemplateName Slot;
    Ref<SceneObject> ItemBag;
    Ref<ScrollView> ItemScrollRect;
    Ref<SceneObject> NoItemText;
    /// Named after the tabs; each has a dot.
    Ref<SceneObject> ItemTab;

    ::ItemTabState ItemTabState = ::ItemTabState::All;

    void Btn_OpenItemBag();
    void Btn_CloseItemBag();
    void Btn_Selected(const std::string& tab);

    void SetBagTabRedPoint();

    void OnCreate() override;

private:
    void SetItemSlot();
    void FillUp(int items);
    void ShowTab();

    DataStorageHandler::ItemDictionary shown;
};
