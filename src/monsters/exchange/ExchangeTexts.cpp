/*
 * Chooses the wording of the exchange windows by the kind of exchange. The titles and the
 * confirmation texts are returned as term keys, still to be looked up, while the two hints come
 * back as finished text with the rarity filled in where it is used.
 */
#include "monsters/exchange/ExchangeTexts.h"

#include "platform/text/Terms.h"

namespace {

std::string HintWith(ExchangeKind kind, int rarity) {
    const auto fill = [rarity](const char* term) { return Terms::Fill(term, "xx", std::to_string(rarity)); };
    switch (kind) {
        case ExchangeKind::MonsterPiece:
            return fill("BlackMarketScene/ChangePiecePopup_Hint");
        case ExchangeKind::Hammer:
            return fill("BlackMarketScene/ChangeHammerPopup_Hint");
        case ExchangeKind::CallFiveStarMonster:
            return fill("BlackMarketScene/ChangeMonsterPopup_Hint");
        // This hint takes no number, so the rarity has no effect on it.
        default:
            return Terms::Find("BlackMarketScene/ChangeEnemyPopup_Hint");
    }
}

}  // namespace

const char* ExchangeTexts::Title(ExchangeKind kind) {
    switch (kind) {
        case ExchangeKind::MonsterPiece:
            return "BlackMarketScene/Shards";
        case ExchangeKind::Hammer:
            return "BlackMarketScene/Hammers";
        case ExchangeKind::CallFiveStarMonster:
            return "BlackMarketScene/FiveStars";
        // Exchanges for enemies end here too.
        default:
            return "BlackMarketScene/Heroes";
    }
}

std::string ExchangeTexts::Hint(const Exchange& exchange) {
    const bool paysWithItsOwn = exchange.kind == ExchangeKind::CallFiveStarMonster;
    // A call asks for monsters of the exchange's own rarity, the other kinds for one rarity less:
    // with rarity 5 the hint says 5 for a call but 4 for hammers.
    return HintWith(exchange.kind, paysWithItsOwn ? exchange.rarity : exchange.rarity - 1);
}

std::string ExchangeTexts::TargetHint(const Exchange& exchange) {
    return Terms::Fill("BlackMarketScene/ChooseTarget", "xx", std::to_string(exchange.rarity));
}

const char* ExchangeTexts::SureTitle(ExchangeKind kind) {
    return kind == ExchangeKind::CallFiveStarMonster ? "BlackMarketScene/BlackMarketScene_SureToCCallFiveStar_Title"
                                                     : "BlackMarketScene/BlackMarketScene_SureToChange_Title";
}

const char* ExchangeTexts::SureContent(ExchangeKind kind) {
    switch (kind) {
        case ExchangeKind::MonsterPiece:
            return "BlackMarketScene/BlackMarket_SureToChange_PieceContent";
        case ExchangeKind::Hammer:
            return "BlackMarketScene/BlackMarketScene_SureToChange_HammerContent";
        case ExchangeKind::Enemy:
            return "BlackMarketScene/BlackMarketScene_SureToChange_EnemyContent";
        // A null pointer, not an empty key: the caller must check it before using it as text.
        default:
            return nullptr;
    }
}
