/*
 * Fills the card of a pack and starts its purchase. SetPack copies the pack, writes name and
 * price, adds a reward entry for each item and then branches by category: time-limited packs get
 * an end time and a server picture, the others a colour and a likeness chosen by PurchaseID.
 * Btn_Buy works from the stored copy, so SetPack has to come first.
 */
#include "screens/shop/cards/LimitPurchaseSlot.h"

#include <fmt/format.h>

#include <array>

#include "net/ServerPicture.h"
#include "platform/text/Dates.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"
#include "shop/services/InAppPurchaseController.h"

SCENE_COMPONENT(LimitPurchaseSlot, LimitItemImage, Jii_DruvanImage, PackName, PirceText, PackEndTime, BeginnerLimit,
                GetItemContent, GetItem, Btn_Buy)

namespace {

constexpr int kBeginnerPack = 7;
constexpr int kLastBattlePack = 12;
constexpr int kFirstSpecialOffer = 100;

/// From the beginner's pack to that of the last stage.
constexpr std::array<Colour, 6> kPackColours{
    {{0.55f, 0.85f, 0.6f}, {0.55f, 0.7f, 1}, {0.75f, 0.55f, 1}, {1, 0.55f, 0.75f}, {1, 0.6f, 0.45f}, {1, 0.8f, 0.4f}}};

}  // namespace

std::string PackTexts::Name(const ShopLimitInfo& pack) {
    if (pack.SubCatrgoryID >= kFirstSpecialOffer) {
        std::string name = pack.ItemName;
        constexpr std::string_view kMark = "/限時";
        // Searches from the start after each erase until no mark is left: "A/限時B/限時" becomes "AB".
        for (auto at = name.find(kMark); at != std::string::npos; at = name.find(kMark)) name.erase(at, kMark.size());
        return name;
    }
    if (pack.PurchaseID == kBeginnerPack) return Terms::Find("ShopScene/ShopScene_LimitPackName_Beginner");
    if (pack.PurchaseID < kBeginnerPack || pack.PurchaseID > kLastBattlePack) return pack.ItemName;
    // PurchaseID 8 fills in 10, and 12 fills in 50.
    return Terms::Fill("ShopScene/ShopScene_LimitPackName_MainBattle", "xx",
                       std::to_string(10 * (pack.PurchaseID - kBeginnerPack)));
}

std::string PackTexts::EndTime(std::string_view endTime) {
    const auto end = Dates::Read(endTime);
    if (!end) return {};
    // The hours are added before the split into parts, so day and month roll over too: 20:30 on 31
    // January reads as 04:30 on 1 February.
    const Dates::Parts local = Dates::ToParts(*end + std::chrono::hours(8));
    return Terms::Fill("ShopScene/ShopScene_TimeLimitText",
                       {{"xx", std::to_string(local.month)},
                        {"aa", std::to_string(local.day)},
                        {"bb", fmt::format("{:02}:{:02}", local.hour, local.minute)}});
}

void LimitPurchaseSlot::SetPack(const ShopLimitInfo& newPack) {
    pack = newPack;
    PackName->text = PackTexts::Name(pack);
    PirceText->text = fmt::format("{}{}", Terms::Find("ShopScene/ShopScene_PriceIcon"), pack.Price);
    const bool isTimeLimited = pack.CategoryID == CategoryType::TimeLimitItem;
    BeginnerLimit->SetShown(pack.PurchaseID == kBeginnerPack);
    PackEndTime->Object().SetShown(isTimeLimited);
    Jii_DruvanImage->Object().SetShown(!isTimeLimited);
    // An item number of 0 marks an unused place and gets no entry.
    for (const auto& [item, quantity] : pack.Items)
        if (item != 0) GetItem.Create(*GetItemContent).GetBelow<::GetItem>()->SetItem(item, quantity);
    if (isTimeLimited)
        SetTimeLimitPurchaseItem();
    else
        SetLimitPurchaseItem();
}

void LimitPurchaseSlot::SetTimeLimitPurchaseItem() {
    PackEndTime->text = PackTexts::EndTime(pack.EndTime);
    ServerPicture::Show(*LimitItemImage, "purchase/" + pack.UIBannerString);
}

void LimitPurchaseSlot::SetLimitPurchaseItem() {
    // Counts from the beginner's pack and wraps around: 7 gives place 0, 12 gives 5 and 13 gives 0
    // again. The modulo keeps the index inside the array for other ids as well.
    const std::size_t place = static_cast<std::size_t>(pack.PurchaseID - kBeginnerPack) % kPackColours.size();
    LimitItemImage->colour = kPackColours[place];
    Jii_DruvanImage->picture = fmt::format("likeness/{}", ItemNumbers::kFirstCostume + place);
}

void LimitPurchaseSlot::Btn_Buy() {
    auto* store = InAppPurchaseController::Instance();
    // The store is given the SubCatrgoryID, not the PurchaseID. Without a store, or with another
    // currency than Charge, the press does nothing.
    if (store && pack.CurrencyID == CurrencyIDType::Charge) store->PurchaseStart(pack.SubCatrgoryID);
}
