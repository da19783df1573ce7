/*
 * Offers an immediate batch of patrol rewards, paid for with a video or with lives. Open fills the
 * window from the given batch and the stored numbers of remaining uses, and each button leads to
 * the same request in PatrolHandler, differing only in the payment.
 */
#include "screens/missions/patrol/QuickPatrolPopup.h"

#include "core/popups/Message.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Terms.h"
#include "protocol/Lives.h"
#include "screens/missions/patrol/PatrolHandler.h"
#include "shop/ads/AdManager.h"
#include "wallet/LifeCalculateHandler.h"

SCENE_COMPONENT(QuickPatrolPopup, Popup, Content, AdsBtn, LifeBtn, LifeRemainText, Close, Btn_AdsGetOfflineItem,
                Btn_LifeGetOfflineItem)

void QuickPatrolPopup::Open(const GetOfflineItem& batch) {
    constexpr float kScale = 1.2f;
    const int byLife = DataStorageHandler::GetUseLifeToQuickPatrolQuantity();
    // A way of paying that has no uses left today or in store is hidden, not greyed out.
    AdsBtn->SetShown(DataStorageHandler::GetHasDailyQuickPatrol() > 0);
    LifeBtn->SetShown(byLife > 0);
    LifeRemainText->text =
        Terms::Fill("MainScene/MainScene_Patrol_QuickPatrol_UseLifeCount", "xx", std::to_string(byLife));
    Popup->SetShown(true);
    batch.ShowItemQuantity(*Content, kScale);
    PopupMotion::Open(*Popup->FindBelow("QuickWindow"));
}

void QuickPatrolPopup::Close() {
    Popup->SetShown(false);
}

void QuickPatrolPopup::Btn_AdsGetOfflineItem() {
    // Checked before the video starts, so that nobody watches one while the same request is still
    // out.
    if (ServerRequest::IsOut(URLCommon::URL_GetOfflineIncrementalItemStatic)) return;
    AdManager::WatchFor(
        *this, [] { PatrolHandler::Instance()->HTTP_GetOfflineIncrementalItemStatic(PatrolHandler::Payment::Video); });
}

void QuickPatrolPopup::Btn_LifeGetOfflineItem() {
    const LifeCalculateHandler* life = LifeCalculateHandler::Instance();
    // Without a life counter the player is treated as having too few lives: he gets the message
    // and no request is sent.
    if (!life || life->local_life < Lives::kForAPatrol)
        return Message::Show(Terms::Find("Popup/Popup_Patrol_NoLifeToQuickPatrol"));
    PatrolHandler::Instance()->HTTP_GetOfflineIncrementalItemStatic(PatrolHandler::Payment::Life);
}
