/*
 * Runs one exchange from the choice of target to the amount selected for payment. Open takes the
 * Exchange and builds a slot for each payment the player holds; the slots report changes to the
 * selection, and SetProgressBar derives the bar, the count and the button from it.
 * ChangeTargetPopup sends a new target back through SetTarget, while MakeSureChangePopup reads
 * Units and Payment and closes this window after a successful trade.
 */
#include "screens/monsters/exchange/ExchangePopup.h"

#include <algorithm>

#include "cards/StyleTab.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Heroes.h"
#include "core/state/Items.h"
#include "platform/ui/Button.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"
#include "rewards/GetItem.h"
#include "screens/monsters/exchange/ChangeTargetPopup.h"
#include "screens/monsters/exchange/ExchangeTexts.h"
#include "screens/monsters/exchange/MakeSureChangePopup.h"
#include "screens/monsters/exchange/MonsterShardSlot.h"

SCENE_COMPONENT(ExchangePopup, Panel, Title, InfomationText, Target, EnemyRandomImage, PaymentImage, TargetQuantity,
                ChangeTargetBtn, ProgressBar, ProgressBarText, ChangeBtn, TypeTabs, NothingToPay, PaymentScrollRect,
                PaymentContent, PaymentSlot, Places, ChangeTargetPopup, MakeSureChangePopup, Btn_ChangePiece,
                Btn_ChangeTarget, Btn_SearchEnemyCharacterType, Btn_ClosePopup)

void ExchangePopup::Open(Exchange newExchange) {
    exchange = std::move(newExchange);
    const bool isOfHeroes = exchange.kind == ExchangeKind::Enemy;
    Object().SetShown(true);
    Title->term = ExchangeTexts::Title(exchange.kind);
    InfomationText->text = ExchangeTexts::Hint(exchange);
    TypeTabs->SetShown(isOfHeroes);
    ChangeTargetBtn->SetShown(!isOfHeroes);
    Target->Object().SetShown(!isOfHeroes);
    EnemyRandomImage->SetShown(isOfHeroes);
    PaymentImage->picture = ExchangeTexts::PaymentPicture(exchange.kind);
    // The first target is preselected. Without targets it is 0, which names no item, so ShowTarget
    // is skipped.
    target = exchange.targets.empty() ? 0 : exchange.targets.front();
    if (target != 0) ShowTarget();
    // Needs the target to be set already, since a call is paid with the target's own shards.
    ShowPayments();
    // Comes after the slots are made, so that they exist if switching the tab runs the type
    // filter.
    if (isOfHeroes) TypeTabs->GetBelow<Toggle>()->SetOn(true);
    PopupMotion::Open(*Panel);
}

// Starts the selection from nothing and makes new slots, since old slots would report to amounts
// that are gone.
void ExchangePopup::ShowPayments() {
    selection = {};
    slots.clear();
    PaymentContent->DestroyChildren();
    const bool isCall = exchange.kind == ExchangeKind::CallFiveStarMonster;
    for (const int payment : isCall ? std::vector{target} : exchange.payments) {
        const int held = exchange.kind == ExchangeKind::Enemy ? DataStorageHandler::GetNewEnemyQuantity(payment)
                                                              : DataStorageHandler::GetItemValue(payment);
        if (held <= 0) continue;
        auto* slot = PaymentSlot.Create(*PaymentContent).Get<MonsterShardSlot>();
        slots.emplace_back(slot);
        // A call is limited to the price of one monster: with a price of 50 and 70 held, the slot
        // gets 50 as its limit. Other kinds may use all that is held.
        slot->SetPayment(exchange.kind, payment, held, isCall ? std::min(held, exchange.price) : held,
                         [this, payment](int change) {
                             selection.Change(payment, change);
                             SetProgressBar();
                         });
    }
    NothingToPay->SetShown(slots.empty());
    // With eight places, one to eight slots show them; none or nine hide them.
    Places->SetShown(!slots.empty() && slots.size() <= Places->Children().size());
    PaymentScrollRect->SetPosition({0.5f, 1});
    SetProgressBar();
}

// Whole units only: 25 selected at a price of 10 make 2. The price must not be zero.
int ExchangePopup::Units() const {
    return selection.Total() / exchange.price;
}

// Asks for the amount that is really spent, so 25 selected at a price of 10 pay 20 and the other 5
// are left out.
std::string ExchangePopup::Payment() const {
    return selection.Payment(Units() * exchange.price);
}

/// The bar shows how far it is to the next one.
void ExchangePopup::SetProgressBar() {
    // A call that is paid up shows a full bar, as 50 of 50 would otherwise leave a remainder of 0
    // and look empty. Other kinds start over: 25 at a price of 10 show 5/10 beside a count of 2.
    const bool isFull = exchange.kind == ExchangeKind::CallFiveStarMonster && Units() > 0;
    const int towardNext = isFull ? exchange.price : selection.Total() % exchange.price;
    ProgressBar->SetRange(0, static_cast<float>(exchange.price));
    ProgressBar->SetValue(static_cast<float>(towardNext));
    ProgressBarText->text = fmt::format("{}/{}", towardNext, exchange.price);
    TargetQuantity->text = fmt::format("× {}", Units());
    ChangeBtn->Get<Button>()->interactable = Units() > 0;
}

void ExchangePopup::ShowTarget() {
    ExchangeTexts::ShowTarget(*Target, exchange.kind, target);
}

void ExchangePopup::SetTarget(int newTarget) {
    target = newTarget;
    ShowTarget();
    // For the other kinds the payments don't depend on the target, so the selection survives the
    // change.
    if (exchange.kind == ExchangeKind::CallFiveStarMonster) ShowPayments();
}

void ExchangePopup::Close() {
    Object().SetShown(false);
}

void ExchangePopup::Btn_ChangePiece() {
    MakeSureChangePopup->Open(*this);
}

void ExchangePopup::Btn_ChangeTarget() {
    ChangeTargetPopup->Open(*this);
}

// Hides slots without touching the selection, so heroes picked under another tab still count. It
// looks the slots' numbers up as heroes, which fits only an exchange of heroes.
void ExchangePopup::Btn_SearchEnemyCharacterType(int characterType) {
    for (const auto& slot : slots) {
        const auto hero = BaseDataLoadingHandler::Instance()->GetEnemyBaseData(slot->No);
        slot->Object().SetShown(IsOnStyleTab(characterType, hero->CharacterType));
    }
    PaymentScrollRect->SetPosition({0.5f, 1});
}

// Closes with a motion, whereas Close hides the window at once for callers that go on to show
// something else.
void ExchangePopup::Btn_ClosePopup() {
    PopupMotion::Close(*Panel, [this] { Close(); });
}
