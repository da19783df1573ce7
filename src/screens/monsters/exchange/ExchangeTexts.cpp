/*
 * Maps the kind of an exchange to the terms and pictures its windows show. Functions that return a
 * const char* give keys or picture names, while the hints come back as finished strings. Shards,
 * hammers and calls differ in their hints mainly by term and rarity, which Choose puts together.
 */
#include "screens/monsters/exchange/ExchangeTexts.h"

#include "core/BaseDataLoadingHandler.h"
#include "platform/text/Terms.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"

namespace {

/// Stands over what is paid with and over what is to be had.
std::string Choose(ExchangeKind kind, int rarity) {
    // Kinds other than shards and hammers get the monster hint.
    const char* term = kind == ExchangeKind::MonsterPiece ? "BlackMarketScene/ChangePiecePopup_Hint"
                       : kind == ExchangeKind::Hammer     ? "BlackMarketScene/ChangeHammerPopup_Hint"
                                                          : "BlackMarketScene/ChangeMonsterPopup_Hint";
    // Puts the rarity in place of "xx" in the term's text: for 4, "xx" becomes "4".
    return Terms::Fill(term, "xx", std::to_string(rarity));
}

}  // namespace

void ExchangeTexts::ShowTarget(GetItem& place, ExchangeKind kind, int itemNo) {
    // A call's target is numbered by its shard, so the number is turned into the monster's before
    // the lookup. Other kinds show the item itself.
    if (kind == ExchangeKind::CallFiveStarMonster)
        place.SetMonster(*BaseDataLoadingHandler::Instance()->GetMonsterBaseData(ItemNumbers::MonsterOfShard(itemNo)));
    else
        place.SetItem(itemNo, 1);
    // Comes last, to remove the quantity that filling the place may have written. The windows show
    // the count in a text of their own.
    place.Quantity->text.clear();
}

const char* ExchangeTexts::Title(ExchangeKind kind) {
    switch (kind) {
        case ExchangeKind::MonsterPiece:
            return "BlackMarketScene/Shards";
        case ExchangeKind::Hammer:
            return "BlackMarketScene/Hammers";
        case ExchangeKind::CallFiveStarMonster:
            return "BlackMarketScene/FiveStars";
        // Stands for heroes, the one kind without a case here.
        default:
            return "BlackMarketScene/Heroes";
    }
}

// Shards and calls share a picture, since both are paid in shards.
const char* ExchangeTexts::PaymentPicture(ExchangeKind kind) {
    return kind == ExchangeKind::Hammer ? "icon/hammer" : kind == ExchangeKind::Enemy ? "icon/heroes" : "ui/shard";
}

std::string ExchangeTexts::Hint(const Exchange& exchange) {
    switch (exchange.kind) {
        case ExchangeKind::CallFiveStarMonster:
            return Terms::Find("BlackMarketScene/FiveStarsInfo");
        case ExchangeKind::Enemy:
            return Terms::Find("BlackMarketScene/ChangeEnemyPopup_Hint");
        default:
            // The payment is one rarity below the target: an exchange for rarity 4 asks here for
            // 3, while TargetHint names 4.
            return Choose(exchange.kind, exchange.rarity - 1);
    }
}

std::string ExchangeTexts::TargetHint(const Exchange& exchange) {
    return Choose(exchange.kind, exchange.rarity);
}

const char* ExchangeTexts::SureTitle(ExchangeKind kind) {
    return kind == ExchangeKind::CallFiveStarMonster ? "BlackMarketScene/BlackMarketScene_SureToCCallFiveStar_Title"
                                                     : "BlackMarketScene/BlackMarketScene_SureToChange_Title";
}

// Returns null for a call, so callers must test the result before they use it as a term.
// MakeSureChangePopup hides its text in that case.
const char* ExchangeTexts::SureContent(ExchangeKind kind) {
    switch (kind) {
        case ExchangeKind::MonsterPiece:
            return "BlackMarketScene/BlackMarket_SureToChange_PieceContent";
        case ExchangeKind::Hammer:
            return "BlackMarketScene/BlackMarketScene_SureToChange_HammerContent";
        case ExchangeKind::Enemy:
            return "BlackMarketScene/BlackMarketScene_SureToChange_EnemyContent";
        default:
            return nullptr;
    }
}
