#include "combat/look/DamageText.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/HealthBar.h"
#include "platform/animation/Ease.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "platform/text/Numbers.h"
#include "rooms/Room.h"

namespace {

constexpr float kUnitsPerLayoutUnit = 0.01f;
constexpr int kAboveAll = 20'000;
constexpr float kFontSize = 31, kWordSize = 25;
constexpr float kInARow = 0.85f;  // of that size: neighbours are near
constexpr float kPop = 1.5f;
constexpr float kCriticalPop = 1.9f;
constexpr float kPopSeconds = 0.2f;
constexpr float kGlance = 0.1f, kReadSeconds = 0.4f;
constexpr int kFarLess = 3;           // than that part of another number
constexpr float kFadeSeconds = 0.5f;  // in a crowd it is gone the sooner: pale ones would hide others
constexpr float kStep = 0.3f;         // world units
constexpr float kAboveBar = 0.05f;
constexpr float kToFeet = 1.1f;                        // from its bar, of its height
constexpr float kDisc = 0.25f;                         // world units below the feet: a number there is theirs
constexpr float kViewEdge = 4.4f;                      // of the narrowest window, from the middle of the floor
constexpr float kLongestStep = 2;                      // who is further away at once has gone to another floor
constexpr float kDarker = 0.65f;                       // than its fighter's side
constexpr Colour kCriticalOutline{1, 0.93f, 0.7f, 1};  // red is lost on dark stone and on carpets

/// Hidden or fading away: nothing is told of it on the floor below.
bool IsAway(const CharacterCore& fighter) {
    return fighter.IsAlive() ? !fighter.HealthCalculatingHandler.Bar()->Object().IsShown()
                             : fighter.Figure.Object()->Get<Sprite>()->dissolve > 0.5f;
}

}  // namespace

DamageText* DamageText::Show(CharacterCore& fighter, std::string_view text, DamageTextStyle style,
                             AnimationDamageType type, int step) {
    if (!fighter.Room || !fighter.HealthCalculatingHandler.Bar()) return nullptr;
    SceneObject& object = fighter.Room->Object().AddChild("DamageText");
    object.SetSize({400, 80});

    auto& label = object.Add<Text>();
    label.text = text;
    label.fontSize = Numbers::TryInt(text) ? kFontSize : kWordSize;
    label.style = FontStyle::Bold;
    label.colour = style.colour;
    label.outline = 3;
    label.outlineColour = type == AnimationDamageType::CriticalDamage
                              ? kCriticalOutline
                              : Mix(fighter.Figure.SideColour(), {0, 0, 0, 1}, kDarker);
    label.wrap = false;
    label.rich = false;
    label.sortingLayer = "Effect";
    label.order = kAboveAll;

    auto& motion = object.Add<DamageText>();
    motion.size = kUnitsPerLayoutUnit * style.size * (fighter.Figure.Crowd.row < 0 ? 1 : kInARow);
    motion.pop = type == AnimationDamageType::CriticalDamage ? kCriticalPop : kPop;
    motion.extent = Vec2{label.PreferredSize().x, label.fontSize} * motion.size;
    motion.height = kStep * static_cast<float>(step);
    motion.fadeSeconds = kFadeSeconds * (1 - fighter.Figure.Crowd.density);
    motion.fighter = &fighter;
    motion.foot = motion.FootNow();
    const bool isInARow = fighter.Figure.Crowd.row >= 0;
    // Above its bar it would look like somebody else's.
    const bool isBelow = isInARow ? !fighter.IsMonster() : type == AnimationDamageType::RestoreHealthPoint;
    const DamageText* last = fighter.HealthCalculatingHandler.LastText();
    const bool climbs = last && step > 0;  // with those that stand there
    if (isBelow || (climbs ? last->isAtFeet : motion.LiesOnOthers())) {
        motion.isAtFeet = true;
        // Where somebody has fallen his numbers stay: the next one stands above them.
        const bool isOnLast = last && last->isAtFeet && !fighter.IsAlive();
        motion.foot = isOnLast ? last->foot : motion.FootNow();
    }
    motion.OnFrame();
    return &motion;
}

/// At its feet or above its bar. The dead have none: their last number stands there, if no other does.
Vec2 DamageText::FootNow() const {
    const HealthBar& bar = *fighter->HealthCalculatingHandler.Bar();
    if (isAtFeet) {
        const Rect aboveHead = bar.PlaceAtRest();
        return {aboveHead.Centre().x, aboveHead.corner.y - fighter->Figure.SeenBody().size.y * kToFeet};
    }
    const Rect place = bar.Place();
    return {place.Centre().x, fighter->IsAlive() || height > 0 ? place.End().y + kAboveBar : place.corner.y};
}

bool DamageText::LiesOnOthers() const {
    const Rect place = Place();
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (const CharacterCore* other : fighter->Room->Characters(group)) {
            const Rect body = other->Figure.SeenBody();
            const Rect seen{body.corner + other->Figure.Leapt() - Vec2{0, kDisc}, body.size + Vec2{0, kDisc}};
            if (other != fighter && CommonArea(place, seen) > 0) return true;
        }
    return false;
}

Rect DamageText::Place() const {
    const float furthest = std::max(kViewEdge - extent.x * pop / 2, 0.0f);  // the narrowest window shows all of it
    return {{std::clamp(foot.x, -furthest, furthest) - extent.x / 2, foot.y + height}, extent};
}

bool DamageText::MakesWayFor(std::string_view other) const {
    const bool isFarLess = Numbers::IntOr(other) * kFarLess < Numbers::IntOr(Get<Text>()->text);
    return isFarLess ? seconds > kReadSeconds : HasBeenSeen();
}

bool DamageText::HasBeenSeen() const {
    return seconds > kGlance;
}

void DamageText::OnFrame() {
    if (!fighter || IsAway(*fighter)) return Object().Destroy();
    seconds += Time::Delta();
    if (seconds >= kReadSeconds + fadeSeconds) return Object().Destroy();
    if (seconds > kReadSeconds) Get<Text>()->colour.a = 1 - (seconds - kReadSeconds) / fadeSeconds;
    const float larger = (pop - 1) * (1 - Eased(Ease::OutQuad, std::min(seconds / kPopSeconds, 1.0f)));
    Object().SetScale(size * (1 + larger));
    const Vec2 now = fighter->IsAlive() ? FootNow() : foot;  // it doesn't fall with him
    if (Distance(now, foot) < kLongestStep) foot = now;
    const float away = isAtFeet ? -1.0f : 1.0f;  // from its fighter it grows
    Object().SetWorldPosition(Place().Centre() + Vec2{0, extent.y * larger / 2 * away});
}
