#include "combat/DamageText.h"

#include <algorithm>
#include <cmath>

#include "combat/CharacterCore.h"
#include "combat/HealthBar.h"
#include "platform/animation/Ease.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"

namespace {

constexpr float kUnitsPerLayoutUnit = 0.01f;
constexpr int kAboveBars = 20'000, kBehindTheLiving = -5;
constexpr float kFontSize = 31;
constexpr float kPop = 1.3f;
constexpr float kCriticalPop = 1.9f;
constexpr float kPopSeconds = 0.2f;
constexpr float kReadSeconds = 0.65f, kVanishSeconds = 0.12f;
constexpr float kThrownUp = 0.3f;  // of that: so far gone is a number when the next one comes
constexpr float kVanished = 0.4f;  // of its size
constexpr float kSmallerInACrowd = 0.15f, kLeastSize = 0.85f;
constexpr float kBetween = 0.03f;  // world units
constexpr float kWord = 0.75f;     // less loud than numbers
constexpr float kViewEdge = 4.4f;  // of the narrowest window, from the middle of the floor
constexpr float kSoonerInACrowd = 0.3f;
constexpr float kFallen = 2;                           // so much sooner are the numbers of the dead gone
constexpr float kLongestStep = 2;                      // who is further away at once has gone to another floor
constexpr Colour kCriticalOutline{1, 0.93f, 0.7f, 1};  // red is lost on dark stone and on carpets

/// On its bar, or where that was: the dead have none.
Vec2 FootAbove(const CharacterCore& fighter, float width) {
    const HealthBar& bar = *fighter.HealthCalculatingHandler.Bar();
    const Vec2 foot = bar.FootOfText(width);
    return {foot.x, fighter.IsAlive() ? foot.y : bar.Place().corner.y};
}

/// Hidden, or in the air: nothing is told of it on the floor below.
bool IsAway(const CharacterCore& fighter) {
    return fighter.IsAlive() && !fighter.HealthCalculatingHandler.Bar()->Object().IsShown();
}

}  // namespace

DamageText* DamageText::Show(CharacterCore& fighter, std::string_view text, DamageTextStyle style,
                             AnimationDamageType type, DamageText* last) {
    if (!fighter.Room || !fighter.HealthCalculatingHandler.Bar()) return nullptr;
    const bool isWord = std::ranges::none_of(text, [](char letter) { return letter >= '0' && letter <= '9'; });
    if (isWord) style.size *= kWord;
    SceneObject& object = fighter.Room->Object().AddChild("DamageText");
    object.SetSize({400, 80});

    auto& label = object.Add<Text>();
    label.text = text;
    label.fontSize = kFontSize;
    label.style = FontStyle::Bold;
    label.colour = style.colour;
    label.outline = 3;
    if (type == AnimationDamageType::CriticalDamage) label.outlineColour = kCriticalOutline;
    label.wrap = false;
    label.rich = false;
    label.sortingLayer = "Effect";
    label.order = kAboveBars;

    auto& motion = object.Add<DamageText>();
    motion.size =
        kUnitsPerLayoutUnit * std::max(style.size * (1 - kSmallerInACrowd * fighter.Figure.Crowd), kLeastSize);
    motion.pop = type == AnimationDamageType::CriticalDamage ? kCriticalPop : kPop;
    motion.extent = Vec2{label.PreferredSize().x, kFontSize} * motion.size;
    motion.fighter = &fighter;
    motion.foot = FootAbove(fighter, motion.extent.x);
    if (last) {
        last->seconds = std::max(last->seconds, kReadSeconds + kThrownUp * kVanishSeconds);
        if (last->before) last->before->Object().Destroy();
        motion.before = last;
    }
    motion.OnFrame();
    return &motion;
}

Rect DamageText::Place() const {
    const float furthest = std::max(kViewEdge - extent.x * pop / 2, 0.0f);  // the narrowest window shows all of it
    return {{std::clamp(foot.x, -furthest, furthest) - extent.x / 2, foot.y + lift}, extent};
}

float DamageText::Haste() const {
    return fighter && fighter->IsAlive() ? 1 + kSoonerInACrowd * fighter->Figure.Crowd : kFallen;
}

void DamageText::StandOn(float top) {
    lift += top + kBetween - Place().corner.y;
    Stand();
}

/// Larger, it reaches further up from the bar.
void DamageText::Stand() {
    Object().SetWorldPosition(Place().Centre() + Vec2{0, extent.y * larger / 2});
}

void DamageText::OnFrame() {
    seconds += Time::Delta() * Haste();
    const auto share = [this](float from, float length) { return std::clamp((seconds - from) / length, 0.0f, 1.0f); };
    larger = (pop - 1) * (1 - Eased(Ease::OutQuad, share(0, kPopSeconds)));
    const float vanished = share(kReadSeconds, kVanishSeconds);  // at once: nobody reads a pale one
    Object().Get<Text>()->colour.a = 1 - vanished;
    Object().SetScale(size * (1 + larger) * std::lerp(1.0f, kVanished, vanished));
    if (fighter && fighter->IsAlive()) {
        const Vec2 now = FootAbove(*fighter, extent.x);
        if (Distance(now, foot) < kLongestStep) foot = now;
    } else {
        Object().Get<Text>()->sortingLayer = {};
        Object().Get<Text>()->order = kBehindTheLiving;
    }
    Stand();
    if (before) before->StandOn(Place().End().y + extent.y * larger);
    if (vanished >= 1 || !fighter || IsAway(*fighter)) Object().Destroy();
}
