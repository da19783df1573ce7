#pragma once

#include <string>
#include <string_view>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"
#include "platform/ui/ScrollView.h"
#include "shop/catalogue/ShopInfo.h"

/// The shop's two pages: what is always there, an area for each kind of goods, and what is special today.
class ShopScreen : public SingletonTool<ShopScreen> {
public:
    Ref<ScrollView> NormalItem;
    Ref<ScrollView> SpecialItem;
    Ref<SceneObject> NormalItemContent;
    /// The ways to the areas of the normal page.
    Ref<SceneObject> AreaButtons;
    Ref<SceneObject> LimitItemContent;
    /// Under the chosen tab.
    Ref<SceneObject> TitleImage;
    Ref<Text> NormalItemTitleText;
    Ref<Text> SpecialItemTitleText;
    Ref<SceneObject> NormalItemRedPoint;
    Ref<SceneObject> SpecialItemRedPoint;

    TemplateName GachaAreaSlot;
    TemplateName AreaSlot;
    TemplateName ItemSlot;
    TemplateName LimitAreaSlot;

    /// Shows the area of what the player is short of, "Coins" or "Diamonds": in the shop itself its page only moves.
    static void Visit(std::string_view errand);

    void OnCreate() override;
    void OnStart() override;

    void Btn_NormalItemTitle();
    void Btn_LimitItemTitle();
    /// Scrolls the normal page to an area.
    void SetScrollRectPosition(const std::string& area);

private:
    void Open();
    void Rebuild();
    void ChooseTab(bool isNormal);
    void BuildNormalPage();
    void BuildSpecialPage();
    void AddArea(SceneObject& page, std::string_view name, std::string_view title, CategoryType category,
                 const std::vector<ShopInfo>& offers);
    void AddCarousel(std::string_view title, CategoryType category);
    void SetTitleRedPoint();
};
