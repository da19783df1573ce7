#include "combat/look/HealthBarRows.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <vector>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/FreeFloor.h"
#include "combat/look/HealthBar.h"
#include "platform/object/SceneObject.h"
#include "rooms/Room.h"

namespace {

constexpr float kAside = 0.3f;      // world units: who would have to step further aside moves up instead
constexpr Vec2 kFace{0.6f, 0.6f};   // of a fighter
constexpr float kFromFaces = 0.4f;  // world units: further aside nobody knows whose it is

using Bar = std::pair<Rect, HealthBar*>;
using Face = std::pair<Rect, const HealthBar*>;

Rect FaceOf(const CharacterFigure& figure) {
    const Rect body = figure.SeenBody();
    const Vec2 size = body.size * kFace;
    return {Vec2{body.Centre().x - size.x / 2, body.End().y - size.y} + figure.Leapt(), size};
}

/// How far aside a bar leaves the faces of others free, or as much of them as it can.
float AwayFrom(const std::vector<Face>& faces, const HealthBar* self, const Rect& place) {
    const float centre = std::midpoint(place.Centre().x, self->Place().Centre().x);  // or it would swing to and fro
    float left = 0, right = 0;
    for (const auto& [face, owner] : faces) {
        if (owner == self || CommonArea(place, face) == 0) continue;
        if (centre < face.Centre().x)
            left = std::max(left, place.End().x - face.corner.x);
        else
            right = std::max(right, face.End().x - place.corner.x);
    }
    const float way = std::min(right, kFromFaces) - std::min(left, kFromFaces);
    const float leftmost = std::min(-FreeFloor::kSideWalls - place.corner.x, 0.0f);
    return std::clamp(way, leftmost, std::max(FreeFloor::kSideWalls - place.End().x, 0.0f));
}

}  // namespace

void HealthBarRows::OnFrame() {
    const Room* room = Get<Room>();
    std::vector<Bar> bars;
    std::vector<Face> faces;
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (const CharacterCore* fighter : room->Characters(group)) {
            HealthBar* bar = fighter->HealthCalculatingHandler.Bar();
            faces.emplace_back(FaceOf(fighter->Figure), bar);
            if (!bar || !bar->Object().IsShown()) continue;
            bars.emplace_back(bar->PlaceAtRest(), bar);
        }
    // Who stands in front keeps its place; two who step past each other don't change theirs with each step.
    std::ranges::sort(bars, {},
                      [](const Bar& bar) { return std::midpoint(bar.first.corner.y, bar.second->Place().corner.y); });
    for (auto bar = bars.begin(); bar != bars.end(); ++bar) {
        Rect& place = bar->first;
        const Vec2 rest = place.corner;
        const auto covered = [&] {
            return std::find_if(bars.begin(), bar,
                                [&](const Bar& other) { return CommonArea(place, other.first) > 0; });
        };
        bool isAside = false;
        for (auto other = covered(); other != bar; other = covered()) {
            const Rect& taken = other->first;
            const bool isLeft = place.Centre().x < taken.Centre().x;
            const float aside = isLeft ? taken.corner.x - place.End().x : taken.End().x - place.corner.x;
            isAside = !isAside && std::abs(aside) < kAside;
            place.corner = isAside ? place.corner + Vec2{aside * 1.01f, 0} : Vec2{rest.x, taken.End().y};
        }
        const Vec2 free = place.corner;
        place.corner.x += AwayFrom(faces, bar->second, place);
        if (covered() != bar) place.corner = free;
        bar->second->Move(place.corner - rest);
    }
}
