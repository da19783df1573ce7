/*
 * Shifts the health bars of a room apart so that they don't cover one another. Each frame it
 * gathers the visible bars at rest, sorts them from the bottom up and moves each clear of those
 * before it. HealthBar::Move gets the whole shift from rest, so shifts don't add up over the
 * frames.
 */
#include "combat/HealthBarRows.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <vector>

#include "combat/CharacterCore.h"
#include "combat/HealthBar.h"
#include "platform/object/SceneObject.h"
#include "rooms/Room.h"

namespace {

constexpr float kNumber = 0.24f;  // above each bar there is room for one
constexpr float kAside = 0.3f;    // world units: who would have to step further aside moves up instead

using Bar = std::pair<Rect, HealthBar*>;

// Bars that merely touch don't count, so one set exactly on another's upper edge is clear of it.
bool LiesOn(const Bar& bar, const Bar& other) {
    const auto meets = [](float from, float to, float otherFrom, float otherTo) {
        return from < otherTo && otherFrom < to;
    };
    const auto& [a, b] = std::pair(bar.first, other.first);
    return meets(a.corner.x, a.End().x, b.corner.x, b.End().x) && meets(a.corner.y, a.End().y, b.corner.y, b.End().y);
}

}  // namespace

void HealthBarRows::OnFrame() {
    const Room* room = Get<Room>();
    std::vector<Bar> bars;
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (const CharacterCore* fighter : room->Characters(group)) {
            HealthBar* bar = fighter->HealthCalculatingHandler.Bar();
            if (!bar || !bar->Object().IsShown() || !bar->IsSeen()) continue;
            const Rect rest = bar->PlaceAtRest();
            bars.emplace_back(Rect{rest.corner, rest.size + Vec2{0, kNumber}}, bar);
        }
    // Who stands in front keeps its place; two who step past each other don't change theirs with each step.
    std::ranges::sort(bars, {},
                      [](const Bar& bar) { return std::midpoint(bar.first.corner.y, bar.second->Place().corner.y); });
    for (auto bar = bars.begin(); bar != bars.end(); ++bar) {
        Rect& place = bar->first;
        const Vec2 rest = place.corner;
        // Looks only at bars already placed; `bar` itself as the result means that nothing is in
        // the way.
        const auto covered = [&] {
            return std::find_if(bars.begin(), bar, [&](const Bar& other) { return LiesOn(*bar, other); });
        };
        bool isAside = false;
        for (auto other = covered(); other != bar; other = covered()) {
            const Rect& taken = other->first;
            const bool isLeft = place.Centre().x < taken.Centre().x;
            const float aside = isLeft ? taken.corner.x - place.End().x : taken.End().x - place.corner.x;
            // Never two steps aside in a row: if the first leads into another bar, this one
            // returns to its own x and goes above that bar. An overlap of 0.2 gives a step of
            // 0.202, where the extra hundredth outweighs rounding.
            isAside = !isAside && std::abs(aside) < kAside;
            place.corner = isAside ? place.corner + Vec2{aside * 1.01f, 0} : Vec2{rest.x, taken.End().y};
        }
        bar->second->Move(place.corner - rest);
    }
}
