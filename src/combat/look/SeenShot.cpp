#include "combat/look/SeenShot.h"

#include <algorithm>
#include <cmath>

#include "combat/CharacterCore.h"
#include "combat/ProjectileFlight.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "combat/look/FreeFloor.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "rooms/Room.h"

namespace {

constexpr float kArch = 0.12f, kWidestArch = 0.7f;  // of its way, and world units
constexpr float kEnoughRoom = 1.2f;                 // the same
constexpr float kPassing = 0.75f;                   // the same: closer to a body it is seen to hit
constexpr float kLargest = 1.6f;                    // times its usual size
constexpr float kNearer = 0.25f;                    // so much larger it is halfway
constexpr Vec2 kNear{0.2f, 0.2f};                   // world units around a body: so large is a shot
constexpr int kBehindFighters = -1;

/// From 0 to 1, halfway.
float Height(float shareLeft) {
    return 4 * shareLeft * (1 - shareLeft);
}

/// Between a flight and the nearest of them or the side walls. The more of it lies over inner walls, the less there is.
float Clearance(Vec2 from, Vec2 to, Vec2 arch, const std::vector<Rect>& bystanders, const Room* room) {
    float least = kEnoughRoom, overWalls = 0;
    for (int tenth = 1; tenth < 10; ++tenth) {
        const float share = static_cast<float>(tenth) / 10;
        const Vec2 flying = Mix(from, to, share) + arch * Height(share);
        if (room && !FreeFloor::LetsShotsPass(flying, *room)) overWalls += kEnoughRoom;
        least = std::min(least, FreeFloor::kSideWalls - std::abs(flying.x));
        for (const Rect& body : bystanders) least = std::min(least, Distance(flying, body.Centre()));
    }
    return least - overWalls;
}

/// Over the heads of those between, where there is most room. Up or down the room it may fly past them on either side,
/// but rather where its shooter looks.
Vec2 ArchOf(Vec2 from, Vec2 to, float ahead, const std::vector<Rect>& bystanders, const Room* room) {
    const Vec2 way = to - from;
    const float share = std::min(kArch, kWidestArch / std::max(way.Length(), 1.0f));
    const Vec2 above = Vec2{-way.y, way.x} * (way.x < 0 ? -share : share);
    std::vector<Vec2> arches{above, above * 1.7f, above * 0.4f};
    const bool isSteep = std::abs(way.y) > std::abs(way.x);
    if (isSteep)
        for (const float below : {-1.0f, -1.7f, -0.4f}) arches.push_back(above * below);
    return std::ranges::max(arches, {}, [&](Vec2 arch) {
        const float clear = Clearance(from, to, arch, bystanders, room);
        return isSteep && arch.x * ahead > 0 && clear > kPassing ? clear + kEnoughRoom : clear;
    });
}

/// Behind all fighters, or before them.
void ShowBehind(SceneObject& shot, bool isBehind) {
    static const SortingLayer kFighters = "Default", kBefore = "Effect";
    for (SceneObject* look : shot.Children()) {
        auto* picture = look->GetBelow<Sprite>();
        picture->sortingLayer = isBehind ? kFighters : kBefore;
        picture->order = isBehind ? kBehindFighters : 0;
    }
}

}  // namespace

void SeenShot::Leave(CharacterCore* newShooter, Vec2 from, SceneObject* newTarget) {
    shooter = newShooter;
    target = newTarget;
    start = shooter ? shooter->Figure.Muzzle() : from;
    if (shooter) size = std::clamp(shooter->Figure.SeenBody().size.y / Effects::kUsualHeight, 1.0f, kLargest);
}

void SeenShot::Aim(Vec2 place, bool isForMany) {
    if (const auto* followed = target ? target->Get<CharacterCore>() : nullptr) {
        const CharacterFigure& victim = followed->Figure;
        const Vec2 struck = victim.SeenBody().size * FigureShape::kStruck;
        const float reach = isForMany ? 0 : struck.x;
        aside = victim.Aside() + victim.Leapt() +
                Vec2{std::clamp(start.x - victim.SeenFeet().x, -reach, reach), struck.y - ProjectileFlight::kChest.y};
    }
    end = place + aside;
}

void SeenShot::FindWay() {
    arch = ArchOf(start, end, shooter ? shooter->Figure.Forward() : 1, Bystanders(),
                  shooter ? shooter->Room.Get() : nullptr);
}

Vec2 SeenShot::Place(float shareLeft) const {
    return Mix(end, start, shareLeft) + arch * Height(shareLeft);
}

Vec2 SeenShot::Way(float shareLeft) const {
    return end - start + arch * (4 * (2 * shareLeft - 1));
}

void SeenShot::Show(SceneObject& shot, float shareLeft) const {
    const Vec2 here = Place(shareLeft);
    ProjectileFlight::ShowAt(shot, here, Way(shareLeft), size * (1 + kNearer * Height(shareLeft)));
    ShowBehind(shot, PassesSomebody(here));
}

void SeenShot::Stick(SceneObject& arrow) const {
    arrow.SetRotation(Degrees(Way(0)));
    const auto* victim = target ? target->Get<CharacterCore>() : nullptr;
    if (!victim) return;
    if (!victim->Figure.HasDodged()) return arrow.SetParent(*victim->Figure.Object(), true);
    arrow.SetWorldPosition(victim->Figure.SeenFeet());
    ShowBehind(arrow, true);
}

std::vector<Rect> SeenShot::Bystanders() const {
    std::vector<Rect> places;
    if (!shooter || !shooter->Room) return places;
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (const CharacterCore* other : shooter->Room->Characters(group))
            if (other != shooter.Get() && &other->Object() != target.Get()) places.push_back(other->Figure.SeenBody());
    return places;
}

/// On its way it goes behind its shooter and all others, or it would seem to hit them.
bool SeenShot::PassesSomebody(Vec2 here) const {
    const auto isAt = [&](const Rect& body) { return Rect{body.corner - kNear, body.size + kNear * 2}.Contains(here); };
    return Distance(here, end) > kPassing &&
           ((shooter && isAt(shooter->Figure.SeenBody())) || std::ranges::any_of(Bystanders(), isAt));
}
