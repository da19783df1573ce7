/*
 * Shows a placeholder until a manager's number arrives. OnStart writes the word before it
 * subscribes, so that a number delivered during Subscribe isn't overwritten.
 */
#include "rewards/LoadingLabel.h"

#include <utility>

#include "platform/object/SceneObject.h"

namespace {
constexpr std::string_view kLoading = "Loading";
}

void LoadingLabel::OnStart() {
    label = Get<Text>();
    if (!label) return;
    Show(std::string(kLoading));
    Subscribe();
    Run(CheckLoading());
}

void LoadingLabel::Show(std::string text) {
    if (label) label->text = std::move(text);
}

Routine LoadingLabel::CheckLoading() {
    // The number is mostly there a frame later: the word would only flicker.
    const float opacity = label ? std::exchange(label->colour.a, 0.0f) : 0;
    // The opacity returns after the first frame. The manager is asked after each of the two frames
    // that still finds the word, so at most twice.
    for (int frame = 0; frame < 2; ++frame) {
        co_await EndOfFrame();
        if (label) label->colour.a = opacity;
        if (label && label->text == kLoading) AskAgain();
    }
}
