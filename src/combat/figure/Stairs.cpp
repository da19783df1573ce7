#include "combat/figure/Stairs.h"

#include <algorithm>
#include <cmath>

#include "platform/object/Time.h"

namespace {

constexpr float kDepth = 0.8f;  // world units
constexpr float kClimbSeconds = 0.4f, kBetweenClimbers = 0.22f;
constexpr float kLongestWait = 0.9f;  // who would wait longer comes along with others
constexpr float kDusk = 0.75f;        // the light at their foot
constexpr float kNewSeconds = 0.08f;  // before its second frame the crowd hasn't given it its size

}  // namespace

void Stairs::Climb(Vec2 newFoot, int ahead) {
    isOn = true;
    foot = newFoot;
    sinceArrival = -std::max(std::fmod(static_cast<float>(ahead) * kBetweenClimbers, kLongestWait), kNewSeconds);
}

void Stairs::Hurry() {
    sinceArrival = std::max(sinceArrival, 0.0f);
}

void Stairs::Step() {
    sinceArrival += Time::Delta();
}

bool Stairs::IsFirstSeen() const {
    return isOn && sinceArrival <= Time::Delta();
}

bool Stairs::IsNew() const {
    return sinceArrival < kNewSeconds;
}

float Stairs::Share() const {
    return std::clamp(sinceArrival / kClimbSeconds, 0.0f, 1.0f);
}

float Stairs::Below() const {
    return isOn ? kDepth * (1 - Share()) : 0;
}

float Stairs::Light() const {
    return std::lerp(kDusk, 1.0f, Share());
}

bool Stairs::IsAtTop() const {
    return Share() >= 1;
}
