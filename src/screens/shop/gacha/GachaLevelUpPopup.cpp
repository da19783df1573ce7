/*
 * Plays the popup for a new level: a book opens, the sheet grows piece by piece, and the chances
 * are written as old and new. Open starts the Reveal routine, which waits between its steps and
 * calls Unfold to make room for the title, the lines and the button. The button appears last.
 */
#include "screens/shop/gacha/GachaLevelUpPopup.h"

#include "core/SoundBase.h"
#include "core/popups/PopupMotion.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Image.h"
#include "protocol/ReadCoinGachaCSV.h"
#include "screens/shop/gacha/RarityRates.h"

SCENE_COMPONENT(GachaLevelUpPopup, GachaLevelupContent, Book, GachaLevelImage, Title, Rates, OkBtn, Btn_ClosePopup)

namespace {

constexpr float kBookOpensAfterSeconds = 0.3f;
constexpr float kLevelShowsAfterSeconds = 0.26f;
constexpr float kLevelFadeSeconds = 0.15f;
constexpr float kTitleAfterSeconds = 1.44f;
constexpr float kLineSeconds = 0.5f;

// The sheet is as long as what is written on it.
constexpr float kEmblemHeight = 300, kTitleHeight = 110, kLineHeight = 106, kButtonHeight = 230;
constexpr float kUnfoldSeconds = 0.25f;

}  // namespace

void GachaLevelUpPopup::Open(int level) {
    Object().SetShown(true);
    SoundBase::PlaySound(SoundBase::SummonBookRankUp);
    PopupMotion::Open(*GachaLevelupContent);
    Run(Reveal(level));
}

// Adds to the stored height and not to the present size, since the next call may come while a
// tween still runs: the title and the first line unfold without a wait between them. Three
// rarities give 300 + 110 + 3 * 106 + 230 = 958.
void GachaLevelUpPopup::Unfold(float more) {
    height += more;
    Tween::Size(*GachaLevelupContent, {GachaLevelupContent->Size().x, height}, kUnfoldSeconds).Ease(Ease::OutQuad);
}

Routine GachaLevelUpPopup::Reveal(int level) {
    height = kEmblemHeight;
    GachaLevelupContent->SetSize({GachaLevelupContent->Size().x, height});
    Rates->Clear();
    Title->text.clear();
    OkBtn->SetShown(false);
    Book->SetShown(false);
    GachaLevelImage->colour.a = 0;
    co_await Seconds(kBookOpensAfterSeconds);
    Book->SetShown(true);
    SoundBase::PlaySound(SoundBase::SummonBookRankUpPageTurn);
    co_await Seconds(kLevelShowsAfterSeconds);
    Tween::Alpha(*GachaLevelImage, 1, kLevelFadeSeconds);
    co_await Seconds(kTitleAfterSeconds);
    Unfold(kTitleHeight);
    Title->text = Terms::Find("GachaScene/GachaScene_GachaLevelTitle") + std::to_string(level);

    const CoinGachaCountData* before = ReadCoinGachaCSV::OfLevel(level - 1);
    const CoinGachaCountData* now = ReadCoinGachaCSV::OfLevel(level);
    // Without records for both levels the chances are left out, and the sheet ends at 300 + 110 +
    // 230 = 640.
    if (before && now) {
        for (std::size_t i = 0; i < now->RarityRates.size(); ++i) {
            // A rarity with no chance at the new level gets no line. The lines unfold first; the
            // second loop makes the same test and fills them, so each text has its line by then.
            if (now->RarityRates[i] == 0) continue;
            Unfold(kLineHeight);
            Rates->GachaRarity.at(i)->SetShown(true);
            co_await Seconds(kLineSeconds);
        }
        for (std::size_t i = 0; i < now->RarityRates.size(); ++i)
            if (now->RarityRates[i] != 0)
                co_await Write(Rates->GachaRarityRateTexts.at(i), RarityRates::Percent(before->RarityRates[i]) + " > " +
                                                                      RarityRates::Percent(now->RarityRates[i]));
        co_await Seconds(kLineSeconds);
    }
    Unfold(kButtonHeight);
    co_await Seconds(kUnfoldSeconds);
    OkBtn->SetShown(true);
}

// Adds one char a frame. The text is taken by value because the routine runs over many frames and
// must own what it reads.
Routine GachaLevelUpPopup::Write(Ref<Text> line, std::string text) {
    for (const char letter : text) {
        line->text += letter;
        co_await NextFrame();
    }
}

void GachaLevelUpPopup::Btn_ClosePopup() {
    PopupMotion::Close(*GachaLevelupContent, [this] { Object().SetShown(false); });
}
