/*
 * Shows the popup of the ruler's fall, counts down to his return and offers three ways to bring
 * him back at once. The fall is heard from the home's RoomManager, and the popup fades in after a
 * delay. Coins, a draught or a video each lead to Reborn, which runs only from the callback of the
 * payment or reward. Reborn clears the stored times, revives the ruler and hides the popup.
 */
#include "screens/ruler/fall/DruvanDeadPopUpManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "core/state/Items.h"
#include "core/state/Life.h"
#include "core/state/ServerTime.h"
#include "core/state/Values.h"
#include "home/RoomManager.h"
#include "platform/animation/Tween.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Camera.h"
#include "protocol/ItemNumbers.h"
#include "rooms/DruvanCharacterCore.h"
#include "rooms/Room.h"
#include "shop/ads/AdManager.h"
#include "shop/ads/RewardVideoHandler.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(DruvanDeadPopUpManager, DruvanDeadPopUp, DruvanLevel, BossLevel, FightTime, FightTimeDetailInfoPopUp,
                Waiting, RebornTime, RebornPopUp, RebornItems, Btn_OpenDruvanDeadPopUp, Btn_CloseDruvanDeadPopUp,
                Btn_OpenFightTimeDetailInfoPopUp, Btn_CloseFightTimeDetailInfoPopUp, Btn_OpenRebornPopUp,
                Btn_CloseRebornPopUp, Btn_SelectRebornWay, Btn_RebornAndCloseAllPopUp)

namespace {

constexpr int kPriceCoins = 1500;
constexpr float kBlowStrength = 0.1f, kBlowSeconds = 0.3f;
constexpr float kFallSeconds = 1.3f, kAppearSeconds = 0.3f;

}  // namespace

// Takes the time away off the seconds, less one second if it is longer than one, and drops
// fractions. With 100 seconds left and 30.5 away, 29.5 becomes 29 and 71 remain. A return dated
// before the leaving counts as no time, and the result never falls below zero.
int DeadTime::After(int seconds, DateTime left, DateTime back) {
    float away = std::max(0.0f, std::chrono::duration<float>(back - left).count());
    if (away > 1) away -= 1;
    return std::max(0, seconds - static_cast<int>(away));
}

// 45 gives seconds alone, 75 gives 1 minute and 15 seconds, and 3725 gives 1:2:5, without leading
// zeros.
std::string DeadTime::Text(int seconds) {
    const int second = seconds % 60, minute = seconds / 60 % 60, hour = seconds / 3600;
    if (seconds < 60) return Terms::Fill("Ruler/Seconds", "xx", std::to_string(second));
    if (seconds < 3600)
        return Terms::Fill("Ruler/Minutes", {{"xx", std::to_string(minute)}, {"aa", std::to_string(second)}});
    return fmt::format("{}:{}:{}", hour, minute, second);
}

void DruvanDeadPopUpManager::OnStart() {
    // Outside the home there is no RoomManager to listen to, and the popup opens only by its
    // button.
    if (RoomManager* home = RoomManager::Instance()) home->RulerFallen.Subscribe(*this, [this] { AwaitFall(); });
}

void DruvanDeadPopUpManager::AwaitFall() {
    Btn_OpenDruvanDeadPopUp();
    if (Camera* camera = Camera::Main()) camera->Shake(kBlowStrength, kBlowSeconds);
    auto& box = *DruvanDeadPopUp->Get<AlphaGroup>();
    // The popup is already open but unseen: it stays clear for 1.3 seconds and then appears within
    // 0.3, in real time.
    box.alpha = 0;
    Tween::Alpha(box, 1, kAppearSeconds).Delay(kFallSeconds).OnRealTime();
}

void DruvanDeadPopUpManager::OnFrame() {
    if (DruvanDeadPopUp->IsShown()) RebornTime->text = DeadTime::Text(GetIdleModeDruvanDeadTime());
}

/// While the program runs the game's own clock counts. What has passed since it last did is counted here.
void DruvanDeadPopUpManager::OnPause(bool paused) {
    const int seconds = GetIdleModeDruvanDeadTime();
    // Only the return matters, and only while a countdown is left; zero must not be written anew.
    if (paused || seconds <= 0) return;
    SetIdleModeDruvanDeadTime(
        DeadTime::After(seconds, GetLocalPreviousDruvanDeadTimeRemainingDateTime(), ServerTime::Now()));
}

void DruvanDeadPopUpManager::Btn_OpenDruvanDeadPopUp() {
    DruvanLevel->text = "Lv " + std::to_string(GetDruvanLevel());
    BossLevel->text = "Lv " + std::to_string(GetIdleLevel());
    FightTime->text = DeadTime::Text(GetIdleModeFightTime());
    Waiting->SetShown(GetIdleModeDruvanDeadTime() > 0);
    // Both inner popups are closed first, so that one left open last time doesn't show again.
    FightTimeDetailInfoPopUp->SetShown(false);
    RebornPopUp->SetShown(false);
    DruvanDeadPopUp->SetShown(true);
}

void DruvanDeadPopUpManager::Btn_CloseDruvanDeadPopUp() {
    DruvanDeadPopUp->SetShown(false);
}

void DruvanDeadPopUpManager::Btn_OpenFightTimeDetailInfoPopUp() {
    FightTimeDetailInfoPopUp->SetShown(true);
}

void DruvanDeadPopUpManager::Btn_CloseFightTimeDetailInfoPopUp() {
    FightTimeDetailInfoPopUp->SetShown(false);
}

void DruvanDeadPopUpManager::Btn_OpenRebornPopUp() {
    // A choice from an earlier opening is forgotten.
    chosen.reset();
    ShowChoice();
    RebornPopUp->SetShown(true);
}

void DruvanDeadPopUpManager::Btn_CloseRebornPopUp() {
    RebornPopUp->SetShown(false);
}

void DruvanDeadPopUpManager::Btn_SelectRebornWay(RebornWayType way) {
    // A second tap on the same way takes the choice back.
    if (chosen == way)
        chosen.reset();
    else
        chosen = way;
    ShowChoice();
}

void DruvanDeadPopUpManager::ShowChoice() {
    // Must match the order of RebornItems, which may hold three at most, as its index is used here
    // too.
    constexpr RebornWayType kWays[] = {RebornWayType::COIN, RebornWayType::PHOENIX, RebornWayType::ADS};
    for (std::size_t i = 0; i < RebornItems.size(); ++i)
        RebornItems[i]->FindBelow("Chosen")->SetShown(chosen == kWays[i]);
}

void DruvanDeadPopUpManager::Btn_RebornAndCloseAllPopUp() {
    if (!chosen) return Message::Show(Terms::Find("Popup/Popup_DruvanDead_NoChooseItem"));
    if (chosen == RebornWayType::COIN) return PayCoins();
    if (chosen == RebornWayType::PHOENIX) return UsePotion();
    WatchVideo();
}

void DruvanDeadPopUpManager::PayCoins() {
    // Checked before anything is sent, so a player with 1499 coins only gets the message and one
    // with exactly 1500 can pay.
    if (GetCurrencyCoin() < kPriceCoins) return Message::Show(Terms::Find("Popup/Popup_DruvanDead_NoCoinToReborn"));
    CurrencyManager::Instance()->AddCoin(-kPriceCoins, CurrencyManager::kUseType, [this] { Reborn(); });
}

void DruvanDeadPopUpManager::UsePotion() {
    // With a draught in store, one is used up and the revival waits for the server's success.
    // Without one, the player is offered to pay coins instead, which goes through the same check
    // as choosing coins.
    if (GetItemValue(ItemNumbers::kRulersDraught) > 0)
        return GetItemHandler::Change(ItemNumbers::kRulersDraught, -1)
            .HoldsScreen()
            .Success([this](const ServerReply&) { Reborn(); })
            .Send(*this);
    PopUpManager::Instance()->SetPopup(
        PopUpTemplate::Instance()->RebornPopUp(Terms::Find("Ruler/BuyRevival"), [this] { PayCoins(); }, {}));
}

void DruvanDeadPopUpManager::WatchVideo() {
    // Two steps must succeed: the video first, then the report of its reward. The manager may be
    // gone by the time the second answers, hence the Ref.
    AdManager::WatchFor(*this, [this] {
        if (auto* videos = RewardVideoHandler::Instance())
            videos->PHP_SetRewardVideoInfoCor(RewardVideoType::DruvanReborn, 0,
                                              [manager = Ref<DruvanDeadPopUpManager>(this)] {
                                                  if (manager) manager->Reborn();
                                              });
    });
}

void DruvanDeadPopUpManager::Reborn() {
    SetIdleModeDruvanDeadTime(0);
    SetIdleModeFightTime(0);
    const RoomManager* home = RoomManager::Instance();
    // The ruler is looked up in the first room, so a home must have at least one. Without a home
    // or a ruler, the times are still cleared and the popup still closes.
    if (DruvanCharacterCore* ruler = home ? home->Rooms().front()->DruvanCharacterCore.Get() : nullptr) {
        ruler->SetDruvanIsAlive(true);
        ruler->IdleModeAttackResultProcessed = false;
    }
    DruvanDeadPopUp->SetShown(false);
}
