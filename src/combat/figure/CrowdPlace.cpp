#include "combat/figure/CrowdPlace.h"

#include <algorithm>
#include <cmath>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "flow/PlayState.h"
#include "platform/object/SceneObject.h"

namespace {

constexpr float kOnItsCircle = 1.16f, kLargerWhenFew = 1.4f, kSmallerInACrowd = 0.58f;
constexpr float kLargest = 2;                             // world units: who is tall doesn't grow beyond it
constexpr float kLeastScale = 0.5f;                       // of whom the rules make smaller than that
constexpr float kLeastSize = 0.92f, kLeastOfFew = 1.25f;  // world units: who is drawn smaller doesn't shrink in a crowd
constexpr float kMoreInFront = 0.9f;                      // of their stature, for heroes
constexpr float kBossHeight = 2.6f, kLargerBoss = 1.35f;  // world units; at most so much larger

constexpr float kTall = 1.8f, kShort = 1;  // world units
constexpr float kBehind = 1.5f;            // times what a giant is taller; a dwarf stands before others
constexpr float kBefore = 0.75f;           // world units: monsters, who are few, who is beset, and whose blow lands
constexpr int kBeforeAll = 10'000;         // who hangs from the finger

}  // namespace

bool IsOnCircle(const CharacterCore& fighter) {
    return fighter.IsMonster() && !PlayState::Allows(Play::Act);
}

float DrawnSize(const CharacterCore& fighter) {
    const CharacterFigure& figure = fighter.Figure;
    const float size = fighter.Object().Scale().x;
    const Vec2 seen = figure.SeenSize();
    const float front = fighter.IsMonster() ? 1 : 1 + kMoreInFront * figure.Presence();
    const float smallest = std::lerp(kLeastSize, kLeastOfFew, figure.Crowd.stature * front);
    const float least = std::min(smallest / std::sqrt(seen.x * seen.y), kOnItsCircle);
    const float whenFew = std::clamp(kLargest / (seen.y * size), kOnItsCircle, kLargerWhenFew);
    const float inFight = std::max(std::lerp(whenFew, kSmallerInACrowd, std::sqrt(figure.Crowd.density)), least);
    const float scale = std::max(IsOnCircle(fighter) ? kOnItsCircle : inFight, kLeastScale / size);
    return figure.IsBoss() ? scale * std::clamp(kBossHeight / (seen.y * size * scale), 1.0f, kLargerBoss) : scale;
}

/// What is further down stands in front. A giant lets those before its knees be seen, and a dwarf isn't hidden by those
/// before it.
int DrawnDepth(const CharacterCore& fighter) {
    if (fighter.IsInHand()) return kBeforeAll;
    const CharacterFigure& figure = fighter.Figure;
    const float height = figure.SeenSize().y * fighter.Object().Scale().y;
    const float behind = (height - std::clamp(height, kShort, kTall)) * kBehind;
    const CharacterCore* victim = fighter.TargetCharacterCore.Get();
    const bool covers = figure.LandsBlow() && !(victim && victim->Figure.Crowd.isBeset);
    const float side = (figure.Crowd.isBeset || fighter.IsMonster() ? kBefore : 0) + (covers ? kBefore : 0);
    const Vec2 leapt = figure.Leapt();
    const float nearer = figure.Crowd.row >= 0 ? -leapt.y : leapt.Length();  // in a row it may lead past comrades
    // A boss can be seen behind the others, but they not behind him.
    const float before = figure.IsBoss() ? 0 : side + nearer;
    return static_cast<int>(std::abs((figure.SeenFeet().y - before + behind) * 200 - 110));
}

bool Climbs(const CharacterCore& fighter) {
    return fighter.PreparingBattle && fighter.PreparingBattleIndex == 0;
}
