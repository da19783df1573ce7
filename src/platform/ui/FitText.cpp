/*
 * Fits its object to the Text beside it. The width is settled first, because the height is asked
 * for that width.
 */
#include "platform/ui/FitText.h"

#include <algorithm>

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(FitText, widest)

bool FitText::Arrange() {
    const Text* text = Get<Text>();
    if (!text) return false;
    const float width = widest > 0 ? std::min(text->PreferredSize().x, widest) : Object().Size().x;
    return Resize(Object(), {width, text->PreferredSize(width).y});
}
