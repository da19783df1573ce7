#include "combat/FreePlace.h"

#include <algorithm>
#include <limits>
#include <vector>

#include "combat/CharacterCore.h"
#include "combat/DamageText.h"
#include "combat/HealthBar.h"
#include "rooms/Room.h"

namespace {

constexpr float kViewEdge = 4.4f;  // of the narrowest window, from the middle of the floor
// What a square unit costs that is hidden.
constexpr float kFace = 4, kText = 6, kBar = 3, kOtherBody = 1.5f;
constexpr float kLessUsual = 0.01f;  // costs each place more than the one before it

/// Of a place: how far aside, in halves of both widths, and how high, in heights of the fighter. To the right is behind
/// its back: between it and whom it looks at the blows can be seen.
constexpr Vec2 kPlaces[] = {{1, 0.9f}, {1, 0.3f},  {-1, 0.9f}, {-1, 0.3f},  {0, 0.25f},   {0, -0.2f},   {0, 1.6f},
                            {1, 1.4f}, {1, -0.3f}, {-1, 1.4f}, {-1, -0.3f}, {1.4f, 0.6f}, {-1.4f, 0.6f}};

struct Taken {
    Rect place;
    float cost;
};

std::vector<Taken> TakenPlaces(const Room& room, const CharacterCore& owner) {
    std::vector<Taken> taken;
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (const CharacterCore* fighter : room.Characters(group)) {
            taken.push_back({fighter->Figure.Face(), kFace});
            if (fighter != &owner) taken.push_back({fighter->Figure.Body(), kOtherBody});
            const ::HealthCalculatingHandler& shown = fighter->HealthCalculatingHandler;
            if (const HealthBar* bar = shown.Bar()) taken.push_back({bar->Place(), kBar});
            for (const DamageText* text = shown.LastText(); text; text = text->before.Get())
                taken.push_back({text->Place(), kText});
        }
    return taken;
}

float Shared(const Rect& one, const Rect& other) {
    const float width = std::min(one.End().x, other.End().x) - std::max(one.corner.x, other.corner.x);
    const float height = std::min(one.End().y, other.End().y) - std::max(one.corner.y, other.corner.y);
    return width > 0 && height > 0 ? width * height : 0;
}

}  // namespace

Vec2 FreePlace::InView(Vec2 middle, float width) {
    const float furthest = std::max(kViewEdge - width / 2, 0.0f);
    return {std::clamp(middle.x, -furthest, furthest), middle.y};
}

Vec2 FreePlace::Beside(const CharacterCore& fighter, Vec2 size, float height) {
    const std::vector<Taken> taken = TakenPlaces(*fighter.Room, fighter);
    const Vec2 body = fighter.Figure.Body().size;
    const Vec2 feet = fighter.Figure.SeenTop() - Vec2{0, body.y};
    const float back = fighter.Figure.IsFacingToLeft ? 1.0f : -1.0f;
    Vec2 best;
    float lowest = std::numeric_limits<float>::max(), usual = 0;
    for (const Vec2 place : kPlaces) {
        const Vec2 aside{place.x * back * (body.x + size.x) / 2, place.y * body.y + height};
        const Vec2 middle = InView(feet + aside, size.x);
        const Rect box{middle - size / 2, size};
        float cost = usual;
        for (const Taken& other : taken) cost += other.cost * Shared(box, other.place);
        usual += kLessUsual;
        if (cost >= lowest) continue;
        lowest = cost;
        best = middle;
    }
    return best;
}
