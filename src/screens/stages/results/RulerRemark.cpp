/*
 * Fades in a speech bubble and then uncovers its words at a steady pace.
 */
#include "screens/stages/results/RulerRemark.h"

#include "platform/animation/Tween.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(RulerRemark, Bubble, Words)

namespace {

constexpr float kBubbleDelay = 0.3f;
constexpr float kBubbleSeconds = 0.5f;
constexpr float kWordsDelay = 0.8f;
constexpr float kLettersPerSecond = 60;

}  // namespace

void RulerRemark::Say(std::string words) {
    // The new words come 0.8 seconds later, when the bubble's delay of 0.3 and its fade of 0.5 are
    // over; until then old ones would show.
    Words->text.clear();
    // The bubble and its tail.
    for (Image* paper : Bubble->Object().GetAllBelow<Image>()) {
        paper->colour.a = 0;
        Tween::Colour(*paper, Colour(), kBubbleSeconds).Delay(kBubbleDelay);
    }
    Tween::Call(*this, kWordsDelay, [this, words = std::move(words)] {
        Words->text = words;
        Words->uncovered = 0;
        const auto letters = static_cast<float>(words.size());  // a Chinese sign takes as long as three
        // 120 bytes take 2 seconds.
        Tween::Number(*this, 0, letters, letters / kLettersPerSecond, [this](float said) {
            Words->uncovered = static_cast<std::size_t>(said);
        }).Ease(Ease::Linear);
    });
}
