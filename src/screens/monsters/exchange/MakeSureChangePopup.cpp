/*
 * Asks for a last confirmation and then carries out the exchange on the server. Open shows what
 * the exchange window has selected; Btn_ChangePiece sends the payment, and Take stores the reply
 * and turns it into a Grant for the reward popup. The target, units and payment are read from
 * ExchangePopup rather than copied, so that window must keep its state until the request is built.
 */
#include "screens/monsters/exchange/MakeSureChangePopup.h"

#include "core/popups/Message.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Reconciliation.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "protocol/replies/Monsters.h"
#include "rewards/GetItem.h"
#include "rewards/GetItemPopup.h"
#include "rewards/TakeRewards.h"
#include "screens/monsters/exchange/ExchangePopup.h"
#include "screens/monsters/exchange/ExchangeTexts.h"

SCENE_COMPONENT(MakeSureChangePopup, Panel, Thing, EnemyRandomImage, Title, Content, Quantity, Btn_ChangePiece,
                Btn_ClosePopup)

namespace {

// Heroes take the default, which also gives every path a return value.
const Operation& OperationOf(ExchangeKind kind) {
    switch (kind) {
        case ExchangeKind::MonsterPiece:
            return URLCommon::URL_ExchangePiece;
        case ExchangeKind::Hammer:
            return URLCommon::URL_ExchangeHammer;
        case ExchangeKind::CallFiveStarMonster:
            return URLCommon::URL_ExchangeMonster;
        default:
            return URLCommon::URL_ExchangeHero;
    }
}

ServerRequest::Fields FieldsOf(const ExchangePopup& exchange) {
    const ExchangeKind kind = exchange.Current().kind;
    ServerRequest::Fields fields{{kind == ExchangeKind::Enemy ? "hero_list" : "item_list", exchange.Payment()}};
    // Only shards and hammers name their target. A call is paid with the target's own shards, so
    // the payment already tells which monster is meant, and heroes have no target to name.
    if (kind == ExchangeKind::MonsterPiece || kind == ExchangeKind::Hammer)
        fields.emplace_back("change_item_id", std::to_string(exchange.TargetNo()));
    return fields;
}

/// Stores the totals and returns what has come.
Grant Take(ExchangeKind kind, const ServerReply& reply) {
    Grant grant;
    if (kind == ExchangeKind::Enemy) {
        // The grant shows the heroes that came, while the totals are what gets stored.
        grant.AddHeroes(reply[ExchangedHeroes::Heroes]);
        TakeRewards::Heroes(reply[ExchangedHeroes::HeroTotals]);
        return grant;
    }
    grant.AddItems(reply[Exchanged::Items]);
    // Reads the reply and not the grant, so the payment still counts here although it is taken out
    // of the grant below. Changes of -50 and +1 are both passed on, but only the +1 is shown as a
    // reward.
    DataStorageHandler::ServerDataCheck_SetItemQuantity(reply[Exchanged::Items], reply[Exchanged::ItemTotals], true);
    // The payment is among the changes, with quantities below zero.
    std::erase_if(grant.items, [](const Grant::Item& item) { return item.quantity <= 0; });
    if (kind == ExchangeKind::CallFiveStarMonster) grant.monsters = TakeRewards::Monsters(reply[Exchanged::Monsters]);
    return grant;
}

}  // namespace

void MakeSureChangePopup::Open(ExchangePopup& newExchange) {
    exchange = &newExchange;
    const ExchangeKind kind = exchange->Current().kind;
    const bool isOfHeroes = kind == ExchangeKind::Enemy;
    Object().SetShown(true);
    EnemyRandomImage->SetShown(isOfHeroes);
    Thing->Object().SetShown(!isOfHeroes);
    // Skipped for heroes, whose target number is 0.
    if (!isOfHeroes) ExchangeTexts::ShowTarget(*Thing, kind, exchange->TargetNo());
    Quantity->text = fmt::format("× {}", exchange->Units());
    Title->term = ExchangeTexts::SureTitle(kind);
    const char* content = ExchangeTexts::SureContent(kind);
    // A call has no content text, so its object is hidden and the term is left alone.
    Content->Object().SetShown(content != nullptr);
    if (content) Content->term = content;
    PopupMotion::Open(*Panel);
}

void MakeSureChangePopup::Btn_ChangePiece() {
    // Copied for the reply handler, which then stores the result without going back to the
    // exchange window.
    const ExchangeKind kind = exchange->Current().kind;
    ServerRequest(OperationOf(kind), FieldsOf(*exchange))
        .Once()
        .Keep([kind](const ServerReply& reply) { return Take(kind, reply); },
              [this](Grant& grant, const ServerReply&) {
                  // Both windows are hidden before the rewards appear, so nothing of the finished
                  // exchange stays open under them. A failure hides just this popup and leaves the
                  // exchange window with its selection.
                  Object().SetShown(false);
                  exchange->Close();
                  GetItemPopup::Show(std::move(grant));
              })
        .Any(Message::ShowRefusal)
        .Failure([this] { Object().SetShown(false); })
        .Send(*this);
}

// Sends nothing and returns the player to the exchange window as it was.
void MakeSureChangePopup::Btn_ClosePopup() {
    PopupMotion::Close(*Panel, [this] { Object().SetShown(false); });
}
