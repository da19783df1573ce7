#include "combat/look/Footwork.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/FreeFloor.h"
#include "combat/look/Stand.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"

namespace {

// Lengths are world units, speeds world units a second.
constexpr float kSpeed = 8;
constexpr float kWhileStriking = 0.4f;
constexpr float kLeaping = 40;  // nobody lands on others and runs on from there
constexpr float kThere = 0.3f;
constexpr float kAtEase = 0.18f;       // nobody fidgets for less
constexpr float kGate = 0.5f;          // from the middle: so far aside heroes come up the stairs
constexpr float kTopOfStairs = -8.5f;  // from a floor's upper edge
constexpr float kFew = 6, kMany = 14;  // fighters in a room without inner walls
constexpr float kRoomOfMany = 0.5f;    // of that which few have

/// From 0 to 1.
float DensityOf(std::size_t fighters, const std::vector<GridSquare>& floor) {
    const auto free = static_cast<float>(std::ranges::count_if(floor, &GridSquare::IsWalkable));
    const float onWholeFloor = static_cast<float>(fighters * floor.size()) / free;
    return std::clamp((onWholeFloor - kFew) / (kMany - kFew), 0.0f, 1.0f);
}

/// From 0 to 1. Where one side is small, both have more room than in an even fight; most of it has that side.
float StatureOf(float friends, float others) {
    return friends < others ? 1 - friends / others : kRoomOfMany * (1 - others / friends);
}

/// Along walls and around them, never over them. Whom a wall parts from its place goes back there, unless a
/// fight has sent it.
Vec2 NextStep(const Stand& stand, Vec2 from, Vec2 to, float furthest, Room& room) {
    const auto isAstray = [&](Vec2 place) { return !stand.isSent && FreeFloor::IsCutOff(stand.rest, place, room); };
    const bool goesBack = isAstray(from);
    if (goesBack) to = stand.rest;
    const Vec2 way = FreeFloor::AroundWalls(from, to, room);
    const Vec2 next = FreeFloor::Nearest(FreeFloor::Towards(from, way, furthest), room);
    return !goesBack && isAstray(next) ? from : next;  // or it would turn back at once, and tremble there
}

/// A blow comes from who stands, but who is far from his place runs on.
bool StandsFirm(const Stand& stand, Vec2 to) {
    const bool isThere = Distance(stand.fighter->Figure.SeenFeet(), to) < kThere;
    return isThere && (stand.fighter->Figure.IsSmiting() || stand.fighter->Body.IsStriking());
}

float SpeedOf(const Stand& stand, Vec2 to) {
    const CharacterFigure& figure = stand.fighter->Figure;
    if (figure.IsLeaping()) return kLeaping;
    if (figure.IsStatue() && !IsOnCircle(*stand.fighter)) return 0;  // stone and ice don't walk
    return StandsFirm(stand, to) ? kWhileStriking : kSpeed;
}

void Step(const Stand& stand, Vec2 to, Room& room) {
    CharacterFigure& figure = stand.fighter->Figure;
    const float speed = SpeedOf(stand, to);
    const float furthest = speed * Time::Delta();
    // Who runs to a side takes along what is seen of it.
    const Vec2 seen = figure.SeenFeet(), from{std::clamp(seen.x, -stand.edge, stand.edge), seen.y};
    // Who is late comes up through the gate, wherever the rules know him by now.
    if (seen.y < FreeFloor::UpperEdge(room) + kTopOfStairs) to.x = std::clamp(to.x, -kGate, kGate);
    const bool isOnWayIn = !stand.heedsWalls || stand.fighter->PreparingBattle;  // which may lead through walls
    const Vec2 next = isOnWayIn ? FreeFloor::Towards(from, to, furthest)
                                : NextStep(stand, FreeFloor::Nearest(from, room), to, furthest, room);
    figure.StepTo(next, std::max(speed, kSpeed) * Time::Delta());
}

}  // namespace

Routine Footwork::Follow() {
    for (;;) {
        co_await NextFrame();
        PlaceAll();
    }
}

void Footwork::PlaceAll() {
    Room& room = *Get<Room>();
    // The floor forgets the dead at once.
    std::erase_if(fighters, [](const Ref<CharacterCore>& fighter) { return !fighter || fighter->IsAlive(); });
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (CharacterCore* fighter : room.Characters(group))
            if (fighter->IsAlive()) fighters.emplace_back(fighter);
    const float density = DensityOf(fighters.size(), room.GridSystem.Squares());
    for (const Ref<CharacterCore>& fighter : fighters) fighter->Figure.Crowd.density = density;
    const std::vector<Stand> stands = Stand::OfAll(fighters, room);
    const auto monsters = static_cast<float>(
        std::ranges::count_if(stands, [](const Stand& stand) { return stand.fighter->IsMonster(); }));
    const bool isAmongFew = std::ranges::all_of(stands, [](const Stand& stand) { return stand.row < 0; });
    const float heroes = static_cast<float>(stands.size()) - monsters;
    for (const Stand& stand : stands) {
        if (!stand.fighter->IsAlive()) continue;
        CharacterFigure& figure = stand.fighter->Figure;
        figure.Crowd = {
            .density = density,
            .stature = stand.fighter->IsMonster() ? StatureOf(monsters, heroes) : StatureOf(heroes, monsters),
            .row = stand.row,
            .away = stand.isAway ? figure.Crowd.away + Time::Delta() : 0,
            .isBeset = stand.attackers > 1,
            .isAmongFew = isAmongFew};
        const CharacterCore* struck = stand.fighter->AttackHandler.Struck();
        if (stand.fights) figure.LookAt((struck ? *struck : *stand.fighter->TargetCharacterCore).Figure);
        const Vec2 seen = figure.SeenFeet();
        // No further than it has to: whole steps would make it tremble while it walks.
        Vec2 next = Mix(stand.place, seen, kAtEase / std::max(kAtEase, Distance(stand.place, seen)));
        if (!stand.fighter->PreparingBattle) next.y = std::max(next.y, stand.lowest.y);
        Step(stand, next, room);
    }
}
