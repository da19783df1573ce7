/*
 * Converts between window pixels, with y downward from the upper left corner, and layout units,
 * with y upward from the middle, by the window size that SetWindow stored last.
 */
#include "platform/draw/View.h"

#include <algorithm>

namespace {

Vec2 window{540, 1140};

}  // namespace

void View::SetWindow(int width, int height) {
    // At least one pixel each way keeps Scale above zero, since others divide by it.
    window = {static_cast<float>(std::max(width, 1)), static_cast<float>(std::max(height, 1))};
}

Vec2 View::WindowSize() {
    return window;
}

float View::Scale() {
    // The tighter direction decides: 1080 × 1140 pixels give 0.5, so 2160 × 2280 units are
    // visible.
    return std::min(window.x / kLayout.x, window.y / kLayout.y);
}

Vec2 View::Size() {
    return window / Scale();
}

Vec2 View::FromWindow(Vec2 pixel) {
    const Vec2 fromMiddle = (pixel - window * 0.5f) / Scale();
    return {fromMiddle.x, -fromMiddle.y};
}

Vec2 View::ToWindow(Vec2 point) {
    return window * 0.5f + Vec2{point.x, -point.y} * Scale();
}
