/*
 * Offers to send heroes in again after a lost raid, for a video or for diamonds. Open shows the
 * ways that ContinueFlags still allows on this floor. Either way of paying first needs chosen
 * heroes, then sets its mark and goes through Continue, which resumes the battle. If no defender
 * is left, the popup closes as if declined, and the callback given to Open runs.
 */
#include "modes/attack/EnemyAllDiePopup.h"

#include "core/popups/Message.h"
#include "modes/attack/AttackOtherDruvanHandler.h"
#include "modes/attack/ContinueFlags.h"
#include "screens/shop/DiamondShortage.h"
#include "shop/ads/AdManager.h"
#include "shop/ads/RewardVideoHandler.h"
#include "wallet/CurrencyManager.h"

SCENE_COMPONENT(EnemyAllDiePopup, Content, AdsButton, AdsBtnText, DiamondButton, CannotAddEnemy, Btn_AdsToAddEnemy,
                Btn_CostDiamondToAddEnemy, Btn_ClosePopup)

namespace {

constexpr int kPrice = 30;
constexpr float kVideoX = -182, kDiamondX = 200;

/// The last defender may still fall to what the heroes have left behind.
bool CanContinue() {
    return !AttackOtherDruvanHandler::Instance()->Monsters.empty();
}

// Tells the player when nobody is chosen, so callers need only return.
bool HasHeroes() {
    if (!AttackOtherDruvanHandler::Instance()->ContinueEnemyDataList.empty()) return true;
    Message::Show(Terms::Find("Popup/AtLeastChooseOneEnemy"));
    return false;
}

void Place(SceneObject& button, bool isShown, float x) {
    button.SetShown(isShown);
    button.SetAnchoredPosition({x, button.AnchoredPosition().y});
}

}  // namespace

void EnemyAllDiePopup::Open(std::function<void()> declined) {
    ButtonClickEvent = std::move(declined);
    Object().SetShown(true);
    AdsBtnText->sprites = {"icon/video"};
    AdsBtnText->text = "<sprite=0> " + Terms::Find("MainScene/MainScene_Patrol_QuickPatrol_AdsText");
    SetButtons();
}

// With both ways left the buttons stand at -182 and 200. A single one moves to 0, and with none
// the notice takes the place of the content.
void EnemyAllDiePopup::SetButtons() {
    const bool hasVideo = !ContinueFlags::HasWatchedVideo(), hasDiamonds = !ContinueFlags::HasUsedDiamonds();
    Content->SetShown(hasVideo || hasDiamonds);
    CannotAddEnemy->SetShown(!hasVideo && !hasDiamonds);
    Place(*AdsButton, hasVideo, hasDiamonds ? kVideoX : 0);
    Place(*DiamondButton, hasDiamonds, hasVideo ? kDiamondX : 0);
}

void EnemyAllDiePopup::Continue() {
    // Checked again here because the last defender can fall between the tap and the answer to the
    // payment.
    if (!CanContinue()) return Btn_ClosePopup();
    Object().SetShown(false);
    AttackOtherDruvanHandler::Instance()->ContinuePVPBattle();
}

void EnemyAllDiePopup::Btn_AdsToAddEnemy() {
    if (!HasHeroes()) return;
    AdManager::WatchFor(*this, [this] {
        // Tests and sets in one step, so a second finished video isn't reported while the first is
        // still on its way.
        if (std::exchange(isPaying, true)) return;
        const auto granted = [this] {
            // Must come before Continue, which may end in Btn_ClosePopup, and that does nothing
            // while isPaying is set.
            isPaying = false;
            ContinueFlags::SetHasWatchedVideo();
            Continue();
        };
        RewardVideoHandler::Instance()->PHP_SetRewardVideoInfoCor(RewardVideoType::PlayPVP, 0, granted,
                                                                  [this] { isPaying = false; });
    });
}

void EnemyAllDiePopup::Btn_CostDiamondToAddEnemy() {
    CurrencyManager* currencies = CurrencyManager::Instance();
    if (isPaying || !HasHeroes()) return;
    if (!CanContinue()) return Btn_ClosePopup();
    // A balance of 29 leads to the shop, 30 is enough.
    if (currencies->GetDiamond() < kPrice) return AskToVisitShop();
    // The mark and the battle wait for the callback, so the diamond offer isn't used up before the
    // payment has gone through.
    currencies->AddDiamond(-kPrice, CurrencyManager::kUseType, [this] {
        ContinueFlags::SetHasUsedDiamonds();
        Continue();
    });
}

void EnemyAllDiePopup::Btn_ClosePopup() {
    // Keeps the raid from being given up while a watched video is still being settled.
    if (isPaying) return;
    Object().SetShown(false);
    if (ButtonClickEvent) ButtonClickEvent();
}
