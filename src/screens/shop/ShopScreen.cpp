/*
 * Builds the shop's two pages from ShopHandler's lists and keeps the red dots in step with them.
 * When the shop opens, a waiting errand decides the page and the area to scroll to; when its
 * offers change, only the visible page is rebuilt and keeps its scroll position. The other page
 * needs no update, because choosing a tab builds it anew. Free videos are first turned into daily
 * counts in DataStorageHandler, which the dots then read, so that order matters.
 */
#include "screens/shop/ShopScreen.h"

#include <algorithm>
#include <array>

#include "core/SoundBase.h"
#include "core/state/Values.h"
#include "flow/Errand.h"
#include "platform/Log.h"
#include "platform/animation/Tween.h"
#include "platform/ui/Grid.h"
#include "screens/flow/FrontUIController.h"
#include "screens/shop/cards/LimitPurchaseSlotArea.h"
#include "screens/shop/cards/ShopItemSlot.h"
#include "shop/ShopHandler.h"

SCENE_COMPONENT(ShopScreen, NormalItem, SpecialItem, NormalItemContent, AreaButtons, LimitItemContent, TitleImage,
                NormalItemTitleText, SpecialItemTitleText, NormalItemRedPoint, SpecialItemRedPoint, GachaAreaSlot,
                AreaSlot, ItemSlot, LimitAreaSlot, Btn_NormalItemTitle, Btn_LimitItemTitle, SetScrollRectPosition)

namespace {

constexpr float kTabX = 252;
constexpr float kTabSeconds = 0.1f;
constexpr float kChosenFont = 48, kOtherFont = 42;
constexpr int kVideosPerDay = 3;
constexpr float kNarrowCard = 195;

struct Area {
    std::string_view name;
    std::string_view title;
    CategoryType category;
    /// What other scenes ask for when they send the player here.
    std::string_view errand;
};

// The order here is the order of the areas on the page. The name is given to the built area and is
// what SetScrollRectPosition searches for, so both sides take it from this table.
constexpr std::array kNormalAreas = {
    Area{"ShopItem_Trap", "GameScene/OnlineMode_EditRoom_Trap", CategoryType::Trap, "Traps"},
    Area{"ShopItem_Item", "ShopScene/ShopScene_Item", CategoryType::Item, "Items"},
    Area{"ShopItem_Enemy", "ShopScene/ShopScene_Enemy", CategoryType::Enemy, "Heroes"},
    Area{"ShopItem_BagSpace", "ShopScene/ShopScene_BagSpace", CategoryType::BagSpace, "BagSpace"},
    Area{"ShopItem_Coin", "ShopScene/ShopScene_Coin", CategoryType::Coin, "Coins"},
    Area{"ShopItem_Diamond", "ShopScene/ShopScene_Diamond", CategoryType::Diamond, "Diamonds"},
};

// The result points into the list that was passed in and is valid only while that list is
// unchanged. It is null when the category has no video offer.
const ShopInfo* FindVideo(const std::vector<ShopInfo>& offers, CategoryType category) {
    const auto found = std::ranges::find_if(offers, [category](const ShopInfo& offer) {
        return offer.CategoryID == category && offer.CurrencyID == CurrencyIDType::Ads;
    });
    return found == offers.end() ? nullptr : &*found;
}

/// The dots of other scenes need to know what was taken today.
void RememberVideos(const ShopHandler& shop) {
    // The offer carries what is left, the stored count is what was taken: with 2 of 3 left, 1 is
    // stored. Without such an offer the old count stays.
    if (const auto* draw = FindVideo(shop.shop_info_list, CategoryType::Gacha))
        DataStorageHandler::SetDailyGachaCount(kVideosPerDay - draw->BuyLimit);
    if (const auto* coins = FindVideo(shop.shop_info_list, CategoryType::Coin))
        DataStorageHandler::SetDailyFreeCoinCount(kVideosPerDay - coins->BuyLimit);
    if (const auto* diamonds = FindVideo(shop.shop_limit_info_list, CategoryType::DailyItem))
        DataStorageHandler::SetDailyFreeDiamondCount(kVideosPerDay - diamonds->BuyLimit);
}

}  // namespace

void ShopScreen::Visit(std::string_view errand) {
    auto* shop = Instance();
    // Outside the shop the errand travels along to the new scene, where Open takes it up.
    if (!shop) return Errand::Go("ShopScene", errand);
    // The page must be built and laid out before it can be scrolled to one of its areas. The
    // errand has to be one from kNormalAreas.
    shop->Btn_NormalItemTitle();
    shop->SetScrollRectPosition(std::string(std::ranges::find(kNormalAreas, errand, &Area::errand)->name));
}

void ShopScreen::OnCreate() {
    SingletonTool::OnCreate();
    auto* shop = ShopHandler::Instance();
    // The base class settles first which object is the instance; one that isn't must not
    // subscribe, or it would build pages as well.
    if (!IsInstance() || !shop) return;
    shop->Opened.Subscribe(*this, [this] { Open(); });
    shop->Changed.Subscribe(*this, [this] { Rebuild(); });
}

void ShopScreen::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_Game);
}

void ShopScreen::Open() {
    RememberVideos(*ShopHandler::Instance());
    SetTitleRedPoint();
    // This errand stands for the whole special page, so it is tried before the areas, which all
    // lie on the normal one.
    if (Errand::Take("LimitedItems")) return Btn_LimitItemTitle();
    Btn_NormalItemTitle();
    for (const Area& area : kNormalAreas)
        if (Errand::Take(area.errand)) return SetScrollRectPosition(std::string(area.name));
}

void ShopScreen::Rebuild() {
    RememberVideos(*ShopHandler::Instance());
    SetTitleRedPoint();
    ScrollView& page = NormalItem->Object().IsShown() ? *NormalItem : *SpecialItem;
    // The offset is read before the children are destroyed and set again after the layout, when
    // the new content has its size.
    const Vec2 place = page.Offset();
    if (&page == NormalItem.Get())
        BuildNormalPage();
    else
        BuildSpecialPage();
    Layout::Rebuild(page.Object());
    page.SetOffset(place);
}

void ShopScreen::Btn_NormalItemTitle() {
    ChooseTab(true);
    BuildNormalPage();
    Layout::Rebuild(NormalItem->Object());
    NormalItem->SetPosition({0, 1});
}

void ShopScreen::Btn_LimitItemTitle() {
    ChooseTab(false);
    BuildSpecialPage();
    Layout::Rebuild(SpecialItem->Object());
    SpecialItem->SetPosition({0, 1});
}

void ShopScreen::ChooseTab(bool isNormal) {
    // The marker slides to -252 for the normal tab and to 252 for the special one.
    Tween::AnchoredX(*TitleImage, isNormal ? -kTabX : kTabX, kTabSeconds);
    NormalItemTitleText->fontSize = isNormal ? kChosenFont : kOtherFont;
    SpecialItemTitleText->fontSize = isNormal ? kOtherFont : kChosenFont;
    NormalItem->Object().SetShown(isNormal);
    AreaButtons->SetShown(isNormal);
    SpecialItem->Object().SetShown(!isNormal);
}

void ShopScreen::BuildNormalPage() {
    NormalItemContent->DestroyChildren();
    SceneObject& gacha = GachaAreaSlot.Create(*NormalItemContent);
    // The dot is shown as long as today's count of draws is 0.
    gacha.FindBelow("RedPoint")->SetShown(DataStorageHandler::GetDailyGachaCount() == 0);
    for (const Area& area : kNormalAreas)
        AddArea(*NormalItemContent, area.name, area.title, area.category, ShopHandler::Instance()->shop_info_list);
}

void ShopScreen::BuildSpecialPage() {
    LimitItemContent->DestroyChildren();
    AddCarousel("ShopScene/ShopScene_LimitPackName_TimeLimitPack", CategoryType::TimeLimitItem);
    AddCarousel("ShopScene/ShopScene_LimitPack", CategoryType::LimitPurchaseItem);
    AddArea(*LimitItemContent, "ShopItem_Daily", "ShopScene/ShopScene_DailyItem", CategoryType::DailyItem,
            ShopHandler::Instance()->shop_limit_info_list);
}

void ShopScreen::AddArea(SceneObject& page, std::string_view name, std::string_view title, CategoryType category,
                         const std::vector<ShopInfo>& offers) {
    std::vector<const ShopInfo*> shown;
    for (const ShopInfo& offer : offers)
        if (offer.CategoryID == category) shown.push_back(&offer);
    // An area without offers is left out entirely, title included, so a later search for its name
    // finds nothing.
    if (shown.empty()) return;
    SceneObject& area = AreaSlot.Create(page, {{"title", std::string(title)}});
    area.name = name;
    SceneObject& cards = *area.FindBelow("Cards");
    for (const ShopInfo* offer : shown) ItemSlot.Create(cards).Get<ShopItemSlot>()->SetShopItemInfo(*offer);
    // One more than a line holds doesn't stand alone in the next one.
    Grid& grid = *cards.Get<Grid>();
    // With 3 columns, 4 offers get a fourth column and cards 195 wide, all on one line. 5 offers
    // keep the 3 columns and fill two lines.
    if (static_cast<int>(shown.size()) != grid.columns + 1) return;
    ++grid.columns;
    grid.cell.x = kNarrowCard;
}

void ShopScreen::AddCarousel(std::string_view title, CategoryType category) {
    std::vector<ShopLimitInfo> packs;
    // Packs that are used up are skipped here, and if none remains the carousel is left out too.
    for (const ShopLimitInfo& pack : ShopHandler::Instance()->shop_limit_purchase_info_list)
        if (pack.CategoryID == category && pack.BuyLimit > 0) packs.push_back(pack);
    if (packs.empty()) return;
    SceneObject& area = LimitAreaSlot.Create(*LimitItemContent, {{"title", std::string(title)}});
    area.Get<LimitPurchaseSlotArea>()->SetPacks(packs);
}

void ShopScreen::SetScrollRectPosition(const std::string& area) {
    const SceneObject* target = NormalItemContent->Find(area);
    if (!target) return Log::Info("找不到 Name 為{}的物件！", area);
    // Heights grow upwards, so the area's upper edge is negated to get its depth. At y -500 with
    // height 200 and pivot 0.5 the edge is at -400, the depth 400.
    const float depth = -(target->Position().y + target->Size().y * (1 - target->Pivot().y));
    // The page can't scroll past its end: content of 1200 in a view of 900 allows 300, so a depth
    // of 400 becomes 300. Content shorter than the view gives 0.
    const float deepest = std::max(0.0f, NormalItem->ContentSize().y - NormalItem->ViewSize().y);
    // A scroll still under way would otherwise carry the page off the area again.
    NormalItem->StopMoving();
    NormalItem->SetOffset({0, std::min(depth, deepest)});
}

void ShopScreen::SetTitleRedPoint() {
    // A missing video offer counts as not free, so it raises no dot.
    const auto isFree = [](const ShopInfo* video) { return video && video->IsFreeNow(); };
    const ShopHandler& shop = *ShopHandler::Instance();
    // The draw count comes from storage, so RememberVideos has to run before this, as it does in
    // Open and Rebuild.
    NormalItemRedPoint->SetShown(isFree(FindVideo(shop.shop_info_list, CategoryType::Coin)) ||
                                 DataStorageHandler::GetDailyGachaCount() == 0);
    SpecialItemRedPoint->SetShown(isFree(FindVideo(shop.shop_limit_info_list, CategoryType::DailyItem)));
    if (auto* ways = FrontUIController::Instance()) ways->SetShopSceneRedPoint();
}
