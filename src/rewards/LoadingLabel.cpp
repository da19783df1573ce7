#include "rewards/LoadingLabel.h"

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
    for (int frame = 0; frame < 2; ++frame) {
        co_await EndOfFrame();
        if (label && label->text == kLoading) AskAgain();
    }
}
