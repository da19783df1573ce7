/*
 * The opening panel fades in, then its picture, then the button appears; closing the panel fades
 * it out while the choice of teams fades in.
 */
#include "tutorials/TutorialSceneHandler.h"

#include "platform/animation/Tween.h"

SCENE_COMPONENT(TutorialSceneHandler, InfoBG, FightImage, OkButton, ChooseTeam, Btn_CloseOpeningInfo)

namespace {

constexpr float kFadeSeconds = 0.5f;

}  // namespace

void TutorialSceneHandler::OnStart() {
    InfoBG->alpha = 0;
    FightImage->colour.a = 0;
    OkButton->SetShown(false);
    Run(ShowOpeningInfo());
}

Routine TutorialSceneHandler::ShowOpeningInfo() {
    // Counted from the start, the panel begins at 0.5 s, the picture at 1.3 s, and the button
    // comes at 2.3 s.
    co_await Seconds(0.5f);
    Tween::Alpha(*InfoBG, 1, kFadeSeconds);
    co_await Seconds(kFadeSeconds + 0.3f);
    Tween::Colour(*FightImage, {1, 1, 1, 1}, kFadeSeconds);
    co_await Seconds(kFadeSeconds + 0.5f);
    OkButton->SetShown(true);
}

void TutorialSceneHandler::Btn_CloseOpeningInfo() {
    Tween::Alpha(*InfoBG, 0, kFadeSeconds).Then([this] { InfoBG->Object().SetShown(false); });
    ChooseTeam->Object().SetShown(true);
    ChooseTeam->alpha = 0;
    Tween::Alpha(*ChooseTeam, 1, kFadeSeconds);
}
