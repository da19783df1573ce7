#include "platform/object/Time.h"

#include <algorithm>

namespace {

constexpr double kLongestFrame = 1.0 / 30;  // seconds; a longer frame slows the game down instead of making it jump

struct {
    double delta = 0;
    double realDelta = 0;
    double now = 0;
    double realNow = 0;
    long frame = 0;
    float scale = 1;
} state;

}  // namespace

float Time::Delta() {
    return static_cast<float>(state.delta);
}
float Time::RealDelta() {
    return static_cast<float>(state.realDelta);
}
double Time::Now() {
    return state.now;
}
double Time::RealNow() {
    return state.realNow;
}
long Time::FrameNumber() {
    return state.frame;
}
float Time::Scale() {
    return state.scale;
}
void Time::SetScale(float scale) {
    state.scale = std::max(scale, 0.0f);
}

void Time::Advance(double realSeconds) {
    state.realDelta = realSeconds;
    state.realNow += realSeconds;
    state.delta = std::min(realSeconds, kLongestFrame) * state.scale;
    state.now += state.delta;
    ++state.frame;
}
