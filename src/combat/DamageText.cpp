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
constexpr int kAboveBars = 20'000;
constexpr float kFontSize = 31;
constexpr float kPop = 1.3f;
constexpr float kCriticalPop = 1.9f;
constexpr float kPopSeconds = 0.2f;
constexpr float kOverBar = 0.02f, kAfterBar = 0.06f;
constexpr float kBelowSoul = 0.35f;  // under the feet of who has fallen
constexpr float kReadSeconds = 0.65f, kVanishSeconds = 0.08f;
constexpr float kVanished = 0.4f;  // of its size
constexpr float kAgeSeconds = 0.25f, kAgeInACrowd = 0.55f;
constexpr float kSmallerInACrowd = 0.15f, kLeastSize = 0.85f;
constexpr float kOlder = 0.85f;    // its size against the next one
constexpr float kBetween = 0.03f;  // world units
constexpr float kWord = 0.75f;     // less loud than numbers
constexpr float kToBeRead = 4;     // times as bad to cover as a head
constexpr float kViewEdge = 4.4f;  // of the narrowest window, from the middle of the floor
constexpr float kFallen = 1.6f;    // so much sooner are the numbers of the dead gone
constexpr float kLongestStep = 2;  // who is further away at once has gone to another floor

/// Just above its bar, or on the ground if it has fallen: its soul rises from its middle.
Vec2 StartOn(const CharacterCore& fighter, bool hasFallen) {
    const Rect bar = fighter.HealthCalculatingHandler.Bar()->Place();
    if (hasFallen) return {bar.Centre().x, fighter.Figure.SeenFeet().y - kBelowSoul};
    return {bar.Centre().x, bar.End().y + kOverBar};
}

/// Hidden, or in the air: nothing is told of it on the floor below.
bool IsAway(const CharacterCore& fighter) {
    return fighter.IsAlive() && !fighter.HealthCalculatingHandler.Bar()->Object().IsShown();
}

/// Moved aside until the narrowest window shows all of it.
Vec2 InView(Vec2 middle, float width) {
    const float furthest = std::max(kViewEdge - width / 2, 0.0f);
    return {std::clamp(middle.x, -furthest, furthest), middle.y};
}

float Shared(Rect one, Rect other) {
    const Vec2 end{std::min(one.End().x, other.End().x), std::min(one.End().y, other.End().y)};
    const Vec2 size = end - Vec2{std::max(one.corner.x, other.corner.x), std::max(one.corner.y, other.corner.y)};
    return std::max(size.x, 0.0f) * std::max(size.y, 0.0f);
}

/// How much of somebody else's head lies there; what has to be read counts more.
float Covers(Rect place, const CharacterCore& fighter) {
    float covered = 0;
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (const CharacterCore* other : fighter.Room->Characters(group)) {
            if (other == &fighter || !other->IsAlive()) continue;
            const Rect body = other->Figure.Body();
            covered += Shared(place, {body.Centre() - Vec2{body.size.x / 2, 0}, body.size * Vec2{1, 0.5f}});
            const HealthCalculatingHandler& told = other->HealthCalculatingHandler;
            if (told.Bar() && told.Bar()->IsSeen()) covered += kToBeRead * Shared(place, told.Bar()->Place());
            if (told.LastText()) covered += kToBeRead * Shared(place, told.LastText()->Place());
        }
    return covered;
}

}  // namespace

DamageText* DamageText::Show(CharacterCore& fighter, std::string_view text, DamageTextStyle style,
                             AnimationDamageType type) {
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
    motion.isLast = !fighter.IsAlive();
    motion.Settle(fighter);
    motion.OnFrame();
    return &motion;
}

void DamageText::Settle(const CharacterCore& victim) {
    from = StartOn(victim, isLast);
    const Rect bar = victim.HealthCalculatingHandler.Bar()->Place();
    const Vec2 above = from + Vec2{0, extent.y / 2};
    const Vec2 after{bar.End().x + kAfterBar + extent.x / 2, bar.Centre().y};
    const auto covered = [&](Vec2 middle) { return Covers({middle - extent / 2, extent}, victim); };
    const DamageText* last = victim.HealthCalculatingHandler.LastText();
    const bool fits = !isLast && InView(after, extent.x * pop).x >= after.x;
    isAfterBar = fits && (last ? last->isAfterBar : covered(after) < covered(above));
    place = isAfterBar ? after : InView(above, extent.x * pop);
}

void DamageText::GrowOld() {
    seconds += kAgeSeconds + (fighter ? kAgeInACrowd * fighter->Figure.Crowd : 0);
    size *= kOlder;
    extent = extent * kOlder;
    if (before) before->Object().Destroy();
}

void DamageText::StandOn(float top) {
    lift += top + kBetween - Place().corner.y;
}

void DamageText::OnFrame() {
    seconds += Time::Delta() * (fighter && !fighter->IsAlive() ? kFallen : 1);
    const auto share = [this](float from, float length) { return std::clamp((seconds - from) / length, 0.0f, 1.0f); };
    const float larger = (pop - 1) * (1 - Eased(Ease::OutQuad, share(0, kPopSeconds)));
    const float vanished = share(kReadSeconds, kVanishSeconds);  // at once: nobody reads a pale one
    Object().Get<Text>()->colour.a = 1 - vanished;
    Object().SetScale(size * (1 + larger) * std::lerp(1.0f, kVanished, vanished));
    const Vec2 nowGone = fighter ? StartOn(*fighter, isLast) - from : gone;
    if (Distance(nowGone, gone) < kLongestStep) gone = nowGone;
    Object().SetWorldPosition(place + gone + Vec2{0, lift + extent.y * larger / 2});  // upwards from the bar
    if (before && !isLast) before->StandOn(Place().End().y + extent.y * larger);
    if (vanished >= 1 || (fighter && IsAway(*fighter))) Object().Destroy();
}
