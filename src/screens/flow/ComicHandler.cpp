/*
 * Plays a comic of two pages and then loads the team tutorial. ShowImage starts a page's fade and
 * its panels, and NextPage, called on each release, either completes a page that has just begun or
 * moves on. comic_level tells which page is showing.
 */
#include "screens/flow/ComicHandler.h"

#include "platform/input/Input.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(ComicHandler, image_01, image_02, NextButton, NextPage)

namespace {

constexpr float kFadeSeconds = 1.5f;
constexpr float kMarkerSeconds = 0.75f;
// All four panels are there when the marker asks for a tap. The first one waits, too: without a delay it would grow out
// of nothing instead of sinking onto the page.
constexpr float kFirstPanelSeconds = 0.05f, kNextPanelSeconds = 0.2f, kPanelSeconds = 0.35f;
constexpr float kPanelLifted = 1.06f, kPanelTilt = 3;

}  // namespace

void ComicHandler::OnStart() {
    NextButton->SetShown(false);
    ShowImage(*image_01, *image_02);
}

void ComicHandler::OnFrame() {
    if (Input::WasReleased()) NextPage();
}

void ComicHandler::ShowImage(AlphaGroup& show, AlphaGroup& hide) {
    show.Object().SetShown(true);
    hide.Object().SetShown(false);
    show.alpha = 0;
    currentTween = Tween::Alpha(show, 1, kFadeSeconds);
    float delay = kFirstPanelSeconds, tilt = kPanelTilt;
    for (SceneObject* panel : show.Object().Children()) {
        panel->SetScale(0.0f);
        panel->SetRotation(tilt);
        // Holds the panel at size 0 until its delay is over, then lifts it to 1.06 at once, from
        // where the next tween lets it sink to 1. The first panel starts after 0.05 seconds, the
        // fourth after 0.65.
        Tween::Scale(*panel, kPanelLifted, 0).Delay(delay);
        Tween::Scale(*panel, 1, kPanelSeconds).Delay(delay).Ease(Ease::OutQuint);
        Tween::Rotation(*panel, 0, kPanelSeconds).Delay(delay).Ease(Ease::OutBack);
        delay += kNextPanelSeconds;
        // Neighbouring panels tilt in opposite directions.
        tilt = -tilt;
    }
    AfterReal(kMarkerSeconds, [this] { NextButton->SetShown(true); });
}

void ComicHandler::NextPage() {
    AlphaGroup& page = comic_level == 1 ? *image_01 : *image_02;
    // Below half alpha a tap completes the fade; from there on it turns the page.
    if (page.alpha < 0.5f && currentTween.IsActive()) {
        currentTween.Kill(true);
        // The panels have tweens of their own, some still waiting for their delay, so ending the
        // fade alone would leave them unfinished.
        for (SceneObject* panel : page.Object().Children()) Tween::KillAll(*panel, true);
        return;
    }
    NextButton->SetShown(false);
    if (comic_level == 1) {
        comic_level = 2;
        ShowImage(*image_02, *image_01);
    } else {
        Scenes::Load("TutorialScene_ChooseTeam");
    }
}
