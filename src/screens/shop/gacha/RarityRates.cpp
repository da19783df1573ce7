/*
 * Fills one line per rarity from the coin draw's data for a level, and hides the lines whose
 * chance is zero. Lines and texts are matched by index.
 */
#include "screens/shop/gacha/RarityRates.h"

#include "platform/text/Numbers.h"
#include "protocol/ReadCoinGachaCSV.h"

SCENE_COMPONENT(RarityRates, GachaRarity, GachaRarityRateTexts)

void RarityRates::Show(int level) {
    // Without data for the level every rate counts as 0, so all lines are hidden.
    const CoinGachaCountData* data = ReadCoinGachaCSV::OfLevel(level);
    for (std::size_t i = 0; i < GachaRarity.size(); ++i) {
        const float rate = data ? data->RarityRates.at(i) : 0;
        GachaRarity[i]->SetShown(rate > 0);
        GachaRarityRateTexts.at(i)->text = Percent(rate);
    }
}

void RarityRates::Clear() {
    for (const auto& line : GachaRarity) line->SetShown(false);
    for (const auto& text : GachaRarityRateTexts) text->text.clear();
}

std::string RarityRates::Percent(float rate) {
    return Numbers::OneDecimalAtMost(rate * 100) + "%";
}
