#include "screens/flow/ComicHandler.h"

#include "platform/input/Input.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(ComicHandler, image_01, image_02, NextButton, NextPage)

namespace {

constexpr float kFadeSeconds = 1.5f;
constexpr float kMarkerSeconds = 0.75f;
constexpr float kPanelSeconds = 0.35f, kNextPanelSeconds = 0.2f;  // all four are there when the marker asks for a tap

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
    float delay = 0;
    for (SceneObject* panel : show.Object().Children()) {
        panel->SetScale(0.0f);
        Tween::Scale(*panel, 1, kPanelSeconds).Delay(delay).Ease(Ease::OutBack);
        delay += kNextPanelSeconds;
    }
    AfterReal(kMarkerSeconds, [this] { NextButton->SetShown(true); });
}

void ComicHandler::NextPage() {
    AlphaGroup& page = comic_level == 1 ? *image_01 : *image_02;
    if (page.alpha < 0.5f && currentTween.IsActive()) {
        currentTween.Kill();
        page.alpha = 1;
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
