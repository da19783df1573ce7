/*
 * Decides at the start of the scene which draw buttons are shown and which single lesson runs.
 * Before the tutorial is over that is the first draw or the way home; afterwards the intros to
 * draws, their level and diamonds take turns in the order of OnStart's tests. Stored flags carry
 * the progress from one visit to the next, and the replay buttons leave them alone.
 */
#include "tutorials/CoinGachaTutorial.h"

#include "core/state/Values.h"
#include "screens/shop/gacha/GachaResultAnimation.h"
#include "tutorials/Guide.h"

SCENE_COMPONENT(CoinGachaTutorial, OneGachaBtn, TenGachaBtn, AdsGachaBtn, TutorialGachaBtn, Btn_ShowGachaIntro,
                Btn_ShowGachaLevelIntro)

using namespace DataStorageHandler;

namespace {

/// After a draw, also one whose result was the last thing that the player saw of the game.
bool IsLevelIntroDue() {
    // One counted diamond draw with the flag still unset means that the level lesson never got
    // past its words.
    const bool wasMissed = GetTotalDiamondGachaCount() > 0 && !GetHasFromDiamondSceneToMainScene();
    return !GetHasCoinGachaLevelIntro() && (GachaResultAnimation::IsGoingToGachaLevelTutorial.Take() || wasMissed);
}

}  // namespace

void CoinGachaTutorial::OnStart() {
    const bool needsFirstMonsters = !GetHasTutorialOver() && !GetHasBeginningThreeMonster();
    ShowOnlyTutorialDraw(needsFirstMonsters);
    if (needsFirstMonsters) return void(Run(DrawFirstMonsters()));
    if (!GetHasTutorialOver()) {
        if (GachaResultAnimation::HasGetTutorialMonster.Take()) Run(GoHome());
        // Until the tutorial is over none of the intros below may start, even when there is no
        // fresh draw to send home.
        return;
    }
    SetHasGoToDiamondTurtorialOver();  // whoever is here needs no guide to it
    if (!GetHasCoinGachaIntro()) {
        Run(GachaIntro());
    } else if (IsLevelIntroDue()) {
        Run(GachaLevelIntro());
    } else if (!GetHasDiamondGachaIntro()) {
        Run(DiamondGachaIntro());
    }
}

void CoinGachaTutorial::ShowOnlyTutorialDraw(bool on) {
    TutorialGachaBtn->SetShown(on);
    // The tutorial draw and the three usual ones are never offered together.
    for (const auto& button : {OneGachaBtn, TenGachaBtn, AdsGachaBtn}) button->SetShown(!on);
}

Routine CoinGachaTutorial::DrawFirstMonsters() {
    co_await Guide::Press("TutorialGachaBtn", "Tutorial/FirstDraw");
}

Routine CoinGachaTutorial::GoHome() {
    co_await Guide::Press("Door", "Tutorial/GoHome");
}

Routine CoinGachaTutorial::GachaIntro() {
    co_await Guide::Say("Tutorial/Gacha", "ItemSprite/Item_Icon_0027");
    SetHasCoinGachaIntro();
}

Routine CoinGachaTutorial::GachaLevelIntro() {
    // Whoever has read the words and draws on sees only the hand again.
    if (!GetHasFromDiamondSceneToMainScene()) co_await Guide::Say("Tutorial/GachaLevel", "icon/album");
    // Set between words and hand, so a lesson cut short at the hand doesn't repeat the words. The
    // battle scene's lesson about more monsters waits for this flag as well.
    SetHasFromDiamondSceneToMainScene();
    co_await Guide::Show("Chances");
}

Routine CoinGachaTutorial::DiamondGachaIntro() {
    co_await Guide::Say("Tutorial/DiamondGacha", "ui/diamond");
    SetHasDiamondGachaIntro();
}

void CoinGachaTutorial::Btn_ShowGachaIntro() {
    Run(Guide::Say("Tutorial/Gacha", "ItemSprite/Item_Icon_0027"));
}

void CoinGachaTutorial::Btn_ShowGachaLevelIntro() {
    Run(Guide::Say("Tutorial/GachaLevel", "icon/album"));
}
