#pragma once

#include "platform/animation/Tween.h"
#include "platform/object/Component.h"

/// The opening story: two pages whose pictures come one after the other. A tap shows a page that has only begun in
/// full, or turns it.
class ComicHandler : public Component {
public:
    Ref<SceneObject> image_01;
    Ref<SceneObject> image_02;
    /// Appears when a page has been seen for a moment.
    Ref<SceneObject> NextButton;

    void OnStart() override;
    void OnFrame() override;

    void NextPage();

private:
    void ShowImage(SceneObject& show, SceneObject& hide);

    int comic_level = 1;
    Tween currentTween;
};
