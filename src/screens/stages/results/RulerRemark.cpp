#include "screens/stages/results/RulerRemark.h"

#include "platform/animation/Tween.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(RulerRemark, Bubble, Words, Curtain)

namespace {

constexpr float kBubbleDelay = 0.3f;
constexpr float kBubbleSeconds = 0.5f;
constexpr float kWordsDelay = 0.8f;
constexpr float kCurtainWidth = 572;
constexpr float kCurtainStep = 20;  // a frame

}  // namespace

void RulerRemark::Say(std::string words) {
    Words->text.clear();
    Bubble->colour = Bubble->colour.WithAlpha(0);
    Tween::Call(*this, kBubbleDelay, [this] { Tween::Colour(*Bubble, Colour(), kBubbleSeconds); });
    Tween::Call(*this, kWordsDelay, [this, words = std::move(words)] {
        Words->text = words;
        Curtain->right = kCurtainWidth;
        Run(ShowText());
    });
}

Routine RulerRemark::ShowText() {
    co_await Seconds(0.2f);
    for (float hidden = kCurtainWidth; hidden > 0;) {
        hidden -= kCurtainStep;
        Curtain->right = hidden;
        co_await NextFrame();
    }
}
