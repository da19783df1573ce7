#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/SingletonTool.h"
#include "platform/ui/ScrollView.h"

class ListedMonster;

enum class SearchTypeState : std::int32_t { All, Melee, Speed, Ranged, Demon };
enum class ArrangeState : std::int32_t { Rarity, BagIndex, Level };

/// Narrows a list of monster cards to one fighting style and puts them in an order. The cards stay; what doesn't match
/// is hidden.
class SearchHandler : public SingletonTool<SearchHandler> {
public:
    ::SearchTypeState SearchTypeState = ::SearchTypeState::All;
    ::ArrangeState ArrangeState = ::ArrangeState::BagIndex;
    bool IsDescende = false;

    /// The list; its cards are ListedMonsters.
    Ref<ScrollView> ContentScrollRect;
    /// Tabs named after the styles.
    Ref<SceneObject> SearchTabContent;
    Ref<SceneObject> SelectTabImage;
    /// Its children are the orders to choose from, named after them.
    Ref<SceneObject> ArrangePopup;

    void OnStart() override;

    /// Again after the cards have changed.
    void ShowSelectTab();
    void ScrollToTop();

    void Btn_Selected(const std::string& type);
    void Btn_OpenArrangePopup();
    /// The order chosen already turns round.
    void Btn_Arrange(const std::string& order);

    /// Equals stand as they do in the bag.
    static void Arrange(std::vector<ListedMonster*>& cards, ::ArrangeState order, bool descending);

private:
    void MoveTabImage(bool glide);
    void ShowOrder();
};
