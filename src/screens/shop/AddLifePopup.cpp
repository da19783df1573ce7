/*
 * Offers lives for a video or for diamonds, and a notice when neither is left. The counts are read
 * once, on creation. The buttons share isChosen, so a single choice goes through: closing and
 * diamonds claim it at the tap, the video only when its reward is due.
 */
#include "screens/shop/AddLifePopup.h"

#include "core/popups/Message.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Values.h"
#include "protocol/Lives.h"
#include "screens/shop/DiamondShortage.h"
#include "shop/ads/AdManager.h"
#include "shop/ads/RewardVideoHandler.h"
#include "wallet/LifeCalculateHandler.h"

SCENE_COMPONENT(AddLifePopup, PopUpPrefab, AdsWay, DiamondWay, NoChargeWay, AdsBtnText, AdsViewCount, DiamondViewCount,
                Btn_CloseButton, Btn_Ads, Btn_Diamond)

namespace {

void ShowWay(SceneObject& way, Text& count, int left) {
    // With 0 left the way is hidden, though its text is still filled in.
    way.SetShown(left > 0);
    count.text = Terms::Fill("FrontUI/AddLife_RemainViewCount", "xx", std::to_string(left));
}

void TellRefusal() {
    Message::Show(Terms::Find("Life/NoOffer"));
}

}  // namespace

void AddLifePopup::OnCreate() {
    const int videos = DataStorageHandler::GetLifeAdsQuantity();
    const int diamondOffers = DataStorageHandler::GetLifeDiamondQuantity();
    ShowWay(*AdsWay, *AdsViewCount, videos);
    ShowWay(*DiamondWay, *DiamondViewCount, diamondOffers);
    NoChargeWay->SetShown(videos <= 0 && diamondOffers <= 0);
    AdsBtnText->sprites = {"icon/video"};
    AdsBtnText->text = "<sprite=0> " + Terms::Find("MainScene/MainScene_Patrol_QuickPatrol_AdsText");
    PopupMotion::Open(*PopUpPrefab);
}

bool AddLifePopup::Choose() {
    // The exchange returns the old value while setting the new one: the first call yields true,
    // later ones false.
    return !std::exchange(isChosen, true);
}

void AddLifePopup::Btn_CloseButton() {
    if (Choose()) Close();
}

void AddLifePopup::Btn_Ads() {
    if (isChosen) return;
    // Who closes the video early may still choose.
    AdManager::WatchFor(*this, [this] {
        // The choice is claimed only now, so another button may have been used while the video was
        // on its way.
        if (!Choose()) return;
        // The reply can come after the window is gone, hence the reference that is tested before
        // use.
        const auto close = [popup = Ref<AddLifePopup>(this)] {
            if (popup) popup->Close();
        };
        const auto refused = [close] {
            DataStorageHandler::SetLifeAdsQuantity(0);  // another device has used them
            close();
        };
        if (auto* rewards = RewardVideoHandler::Instance())
            rewards->PHP_SetRewardVideoInfoCor(RewardVideoType::LifeRecovery, 0, close, refused);
    });
}

void AddLifePopup::Btn_Diamond() {
    if (!Choose()) return;
    if (DataStorageHandler::GetCurrencyDiamond() >= Lives::kDiamondsForAnOffer)
        LifeCalculateHandler::Instance()->PHP_UpdateLifeInfo(Lives::kOfAnOffer, Lives::kOffer, {}, TellRefusal);
    else
        AskToVisitShop();
    // The window closes without waiting for the server; TellRefusal is a free function and doesn't
    // need it.
    Close();
}

void AddLifePopup::Close() {
    PopupMotion::Close(*PopUpPrefab, [this] { Object().Destroy(); });
}
