#include "core/popups/Veil.h"

#include <algorithm>
#include <vector>

#include "core/popups/PopupMotion.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Image.h"
#include "platform/object/SceneObject.h"
#include "platform/ui/Button.h"

SCENE_COMPONENT(Veil)

namespace {

int count = 0;
std::vector<Ref<Veil>> shown;

}  // namespace

int Veil::Count() {
    return count;
}

void Veil::OnCreate() {
    darkness = Get<Image>()->colour.a;
}

void Veil::OnShow() {
    turn = ++count;
    shown.emplace_back(this);
    Run(TakeNoSecondTap());
}

Routine Veil::TakeNoSecondTap() {
    auto* closing = Get<Button>();
    if (!closing) co_return;
    closing->interactable = false;
    co_await RealSeconds(PopupMotion::kOpenSeconds);
    Get<Button>()->interactable = true;
}

void Veil::OnHide() {
    // One that is being destroyed may not have been hidden yet.
    std::erase_if(shown, [this](const Ref<Veil>& veil) { return !veil || veil == this; });
    // At once: a box goes after the veils' frame, and the screen would be bright for a moment.
    for (const auto& veil : shown) veil->OnFrame();
}

float Veil::Effect() const {
    const AlphaGroup* fading = Object().GetInParents<AlphaGroup>();
    return fading ? darkness * fading->alpha : darkness;
}

void Veil::OnFrame() {
    float newer = 0;
    for (const auto& veil : shown)
        if (veil->turn > turn) newer = std::max(newer, veil->Effect());
    Get<Image>()->colour.a = newer < 1 ? std::max(0.0f, 1 - (1 - darkness) / (1 - newer)) : 0;
}
