#include "screens/flow/ComicHandler.h"

#include "platform/input/Input.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(ComicHandler, image_01, image_02, NextButton, NextPage)

namespace {

constexpr float kFadeSeconds = 1.5f;
constexpr float kMarkerSeconds = 0.75f;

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
    AfterReal(kMarkerSeconds, [this] { NextButton->SetShown(true); });
}

void ComicHandler::NextPage() {
    AlphaGroup& page = comic_level == 1 ? *image_01 : *image_02;
    if (page.alpha < 0.5f && currentTween.IsActive()) {
        currentTween.Kill();
        page.alpha = 1;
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
