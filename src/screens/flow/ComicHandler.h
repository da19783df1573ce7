#pragma once

#include "platform/animation/Tween.h"
#include "platform/draw/AlphaGroup.h"

/// The opening story: two pages that fade in, one picture after the other. A tap shows a page that has only begun in
/// full, or turns it.
class ComicHandler : public Component {
public:
    Ref<AlphaGroup> image_01;
    Ref<AlphaGroup> image_02;
    /// Appears when a page has been seen for a moment.
    Ref<SceneObject> NextButton;

    void OnStart() override;
    void OnFrame() override;

    void NextPage();

private:
    void ShowImage(AlphaGroup& show, AlphaGroup& hide);

    int comic_level = 1;
    Tween currentTween;
};
