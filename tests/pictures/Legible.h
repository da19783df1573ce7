#pragma once

#include <utility>

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

inline float ScaleOf(const SceneObject& object) {
    return object.World().up.Length();
}

/// Whether all of a text on a screen lies in its box and an eye can read it on a phone.
inline bool IsLegible(Text& text, float tolerance) {
    constexpr float kSmallestWord = 30;  // in layout units
    if (text.Shown().empty()) return true;
    const float smallest = (kSmallestWord - tolerance) / ScaleOf(text.Object());
    const float before = std::exchange(text.smallest, smallest);
    const bool fits = text.fontSize >= smallest && text.Fits();
    text.smallest = before;
    return fits;
}
