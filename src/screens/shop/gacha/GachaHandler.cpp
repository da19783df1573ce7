/*
 * Takes the taps that ask for a draw, settles bag space and tickets, sends the request and picks
 * the result scene by the number of monsters that came. An ordinary draw passes HasRoomFor, then
 * the tickets, then perhaps BuyTicket_popup; the tutorial draw goes to HTTP_GetGacha at once. The
 * monsters travel through DrawnMonsters: the reply is stored there, and ShowMonsters loads it
 * back, so the storing has to come first.
 */
#include "screens/shop/gacha/GachaHandler.h"

#include "core/ItemManager.h"
#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Items.h"
#include "core/state/Reconciliation.h"
#include "core/state/Values.h"
#include "flow/Errand.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/object/Scenes.h"
#include "protocol/DrawRules.h"
#include "protocol/ItemNumbers.h"
#include "protocol/replies/Shop.h"
#include "screens/shop/gacha/BuyTicketPopup.h"
#include "screens/shop/gacha/CoinGachaCount.h"
#include "shop/gacha/DrawnMonsters.h"
#include "shop/gacha/GachaCounters.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(GachaHandler, BuyTicket_popup, BuyBagSpacePopup, BuyDiamondPopup, AvoidToTouch, Btn_OpenBuyTicketPopUp,
                Btn_TutorialGacha, Btn_BuyBagSpace, Btn_CloseBuyBagSpacePopup, Btn_GoToBuyDiamond,
                Btn_CloseGoToBuyDiamond)

namespace {

void OpenBox(SceneObject& popup) {
    popup.SetShown(true);
    PopupMotion::Open(*popup.Find("Panel"));
}

// The box is hidden only in the callback, or the closing motion would not be seen. The callback
// holds a reference, so the popup has to outlive the motion.
void CloseBox(SceneObject& popup) {
    PopupMotion::Close(*popup.Find("Panel"), [&popup] { popup.SetShown(false); });
}

}  // namespace

void GachaHandler::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_Game);
}

// Filling the bag to the brim is allowed: with 95 monsters and a limit of 100, five more pass,
// while ten open BuyBagSpacePopup and give false.
bool GachaHandler::HasRoomFor(int monsters) {
    const auto owned = static_cast<int>(ItemManager::Instance()->monster_items.size());
    if (owned + monsters <= GetMaxBagNumCount()) return true;
    OpenBox(*BuyBagSpacePopup);
    return false;
}

void GachaHandler::Btn_OpenBuyTicketPopUp(int gacha_frequency) {
    if (!HasRoomFor(gacha_frequency)) return;
    // Ten draws with seven tickets leave three missing, and only those are offered for diamonds.
    // With ten tickets or more the draw starts without a popup.
    const int missing = gacha_frequency - GetItemValue(ItemNumbers::kDrawTicket);
    if (missing <= 0) return HTTP_GetGacha(gacha_frequency, DrawRules::kOrdinary);
    const auto* counter = CoinGachaCount::Instance();
    const BuyTicketPopup::Offer offer{missing, counter->GachaCost, counter->GachaLevel};
    // The price is captured when the offer is made, while the diamonds are counted when the
    // callback runs, so a balance that changed meanwhile is taken as it then is.
    BuyTicket_popup->Open(offer, [this, gacha_frequency, price = offer.Price()] {
        if (GetCurrencyDiamond() < price)
            OpenBox(*BuyDiamondPopup);
        else
            HTTP_GetGacha(gacha_frequency, DrawRules::kOrdinary);
    });
}

void GachaHandler::Btn_TutorialGacha() {
    HTTP_GetGacha(1, DrawRules::kFirstMonsters);
}

void GachaHandler::HTTP_GetGacha(int gachaFrequency, int gacha_type) {
    // Raised before the request leaves, so that no second draw starts while one waits. It stays up
    // while a result scene loads; a failure, or a count that has no scene, takes it down.
    AvoidToTouch->SetShown(true);
    ServerRequest(URLCommon::URL_GetGacha, {{"gacha_type", std::to_string(gacha_type)},
                                            {"unit_count", std::to_string(gachaFrequency)},
                                            {"coin", std::to_string(GetCurrencyCoin())},
                                            {"diamond", std::to_string(GetCurrencyDiamond())}})
        .ButtonWaits()
        .Any(Message::ShowRefusal)
        .Keep([](const ServerReply& reply) {
            ServerDataCheck_SetCurrency(reply[GachaDraw::Price], reply[GachaDraw::CurrencyTotals], true);
            ServerDataCheck_SetItemQuantity(reply[GachaDraw::Items], reply[GachaDraw::ItemTotals], false);
            GachaCounters::Store(reply[GachaDraw::Counters]);
            DrawnMonsters::Take(reply[GachaDraw::Monsters]);
        })
        .Success([this](const ServerReply&) { ShowMonsters(); })
        .Failure([this] { AvoidToTouch->SetShown(false); })
        .Send(*this);
}

void GachaHandler::ShowMonsters() {
    switch (DrawnMonsters::Load().monsterItems.size()) {
        case 1:
            return Scenes::Load("OneDiamondGachaResultScene");
        case 3:
            SetHasBeginningThreeMonster();
            GetItemHandler::GiveMarker(ItemNumbers::kMonstersStep);
            return Scenes::Load("TutorialGachaResultScene");
        case 10:
            SetHasDidTenGacha();
            return Scenes::Load("TenDiamondGachaResultScene");
        default:
            AvoidToTouch->SetShown(false);
    }
}

void GachaHandler::Btn_BuyBagSpace() {
    Errand::Go("ShopScene", "BagSpace");
}

void GachaHandler::Btn_CloseBuyBagSpacePopup() {
    CloseBox(*BuyBagSpacePopup);
}

void GachaHandler::Btn_GoToBuyDiamond() {
    Errand::Go("ShopScene", "Diamonds");
}

void GachaHandler::Btn_CloseGoToBuyDiamond() {
    CloseBox(*BuyDiamondPopup);
}
