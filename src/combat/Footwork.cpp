#include "combat/Footwork.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <vector>

#include "combat/CharacterCore.h"
#include "flow/PlayState.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "protocol/Floors.h"
#include "rooms/Room.h"

namespace {

// Lengths are world units, speeds world units a second.
constexpr Vec2 kElbowRoom{1.3f, 1.2f};  // of a figure's size
constexpr Vec2 kFurthest{2.2f, 2.2f};   // from a hero's place
constexpr Vec2 kFurthestMonster{1.2f, 0.9f};
constexpr float kViewEdge = 4.2f;          // of the narrowest window, from the middle of the floor
constexpr float kOverTheEdge = 0.3f;       // the heroes' own row and the corners that walkers cut lie less far outside
constexpr Vec2 kBeforeTheRuler{0, -0.5f};  // so that he can be seen
constexpr int kRounds = 4;
constexpr float kReturn = 30;  // a second: the share of the way back to its own place
constexpr float kSpeed = 2;
constexpr float kAtEase = 0.1f;  // nobody fidgets for less
constexpr float kStrikeStep = 0.3f;
constexpr float kStrikeSpeed = 4;
constexpr float kFew = 6, kMany = 14;  // fighters

struct Stand {
    CharacterCore* fighter;
    Vec2 size;
    Vec2 place;
    Vec2 reach;  // how far from its place it may be drawn
};

/// Before the fight monsters stand on their circles, and whoever hangs on the finger stays there.
Vec2 Reach(const CharacterCore& fighter) {
    if (fighter.fingerChoosing && PlayState::Allows(Play::Drag)) return {};
    if (!fighter.IsMonster()) return kFurthest;
    return PlayState::Allows(Play::Act) ? kFurthestMonster : Vec2{};
}

/// Heroes give way to monsters, and friends to each other.
float ShareOfPush(const Stand& one, const Stand& other) {
    if (one.fighter->IsMonster() == other.fighter->IsMonster()) return 0.5f;
    return one.fighter->IsMonster() ? 0.0f : 1.0f;
}

/// Those on the same spot part in different directions.
Vec2 AnyWay(const Stand& stand) {
    const auto angle = static_cast<float>(stand.fighter->Object().Id() % 1000);
    return {std::cos(angle), std::sin(angle)};
}

void Separate(Stand& one, Stand& other) {
    const Vec2 apart = other.place - one.place;
    const Vec2 need{(one.size.x + other.size.x) / 2, (apart.y > 0 ? one : other).size.y};
    const Vec2 gap{apart.x / need.x, apart.y / need.y};
    const float length = gap.Length();
    if (length >= 1) return;
    const Vec2 way = length > 0 ? gap / length : AnyWay(one);
    const Vec2 push = way * need * (1 - length);
    one.place = one.place - push * ShareOfPush(one, other);
    other.place = other.place + push * ShareOfPush(other, one);
}

/// A step that brings a place back onto the free floor. None for who is still on the stairs.
std::optional<Vec2> StepInside(Vec2 place, const Room& room) {
    constexpr std::array<Vec2, 5> ways = {{{0, 0}, {0, 1}, {0, -1}, {1, 0}, {-1, 0}}};
    for (const Vec2 way : ways) {
        const Vec2 inside = place + way * kOverTheEdge;
        if (Distance(room.Inside(inside), inside) < kAtEase) return way * kOverTheEdge;
    }
    return {};
}

/// Near its place, in view and not in a wall. Who is pushed against a wall gives way along it. Deeper floors reach into
/// the wall with the passage up: a crowd that waits before it is not drawn on top of that wall.
Vec2 Limited(const Stand& stand, const Room& room) {
    const Vec2 rest = stand.fighter->Position();
    const float edge = kViewEdge - stand.size.x / 2;
    const float top = std::max(-Floors::kHeight * static_cast<float>(room.Index), rest.y);
    const std::optional<Vec2> step = StepInside(rest, room);
    const auto limited = [&](Vec2 place) {
        place = {std::clamp(std::clamp(place.x, rest.x - stand.reach.x, rest.x + stand.reach.x), -edge, edge),
                 std::clamp(place.y, rest.y - stand.reach.y, std::min(rest.y + stand.reach.y, top))};
        return step ? room.Inside(place + *step) - *step : place;
    };
    const Vec2 place = limited(stand.place);
    const float lost = std::abs(stand.place.x - place.x);
    if (lost == 0) return place;
    return limited(place + Vec2{0, stand.place.y < rest.y ? -lost : lost});
}

/// Where it would stand if it were alone: what keeps it aside is gone, so it drifts back.
Vec2 Return(const CharacterCore& fighter) {
    const Vec2 place = fighter.Position() + (fighter.AI.AttackOnDruvan() > 0 ? kBeforeTheRuler : Vec2());
    const Vec2 seen = fighter.Figure.Stance()->WorldPosition();
    return seen + (place - seen) * std::min(kReturn * Time::Delta(), 1.0f);
}

std::vector<Stand> StandsOn(const Room& room) {
    std::vector<Stand> stands;
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (CharacterCore* fighter : room.Characters(group))
            if (fighter->IsAlive() && !fighter->TriggeringMovingSkill)
                stands.push_back({fighter, fighter->Figure.Size() * fighter->Object().Scale() * kElbowRoom,
                                  Return(*fighter), Reach(*fighter)});
    for (int round = 0; round < kRounds; ++round) {
        for (std::size_t i = 0; i < stands.size(); ++i)
            for (std::size_t j = 0; j < i; ++j) Separate(stands[j], stands[i]);
        for (Stand& stand : stands) stand.place = Limited(stand, room);
    }
    return stands;
}

}  // namespace

void Footwork::OnFrame() {
    const std::vector<Stand> stands = StandsOn(*Get<Room>());
    const float crowd = std::clamp((static_cast<float>(stands.size()) - kFew) / (kMany - kFew), 0.0f, 1.0f);
    for (const auto& [fighter, size, place, reach] : stands) {
        CharacterFigure& figure = fighter->Figure;
        figure.Crowd = PlayState::Allows(Play::Act) ? crowd : 0;
        const CharacterCore* target = fighter->TargetCharacterCore.Get();
        if (target && figure.IsAnimatorObjectPlayingSpecificAnimation("attack")) {
            const Vec2 way = target->Figure.Stance()->WorldPosition() - place;
            figure.StepTo(place + way * (kStrikeStep / std::max(way.Length(), 1.0f)), kStrikeSpeed * Time::Delta());
        } else if (Distance(place, figure.Stance()->WorldPosition()) > kAtEase) {
            figure.StepTo(place, kSpeed * Time::Delta());
        }
    }
}
