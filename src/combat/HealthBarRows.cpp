#include "combat/HealthBarRows.h"

#include <algorithm>
#include <vector>

#include "combat/CharacterCore.h"
#include "combat/HealthBar.h"
#include "platform/object/SceneObject.h"
#include "rooms/Room.h"

namespace {

using Bar = std::pair<Rect, HealthBar*>;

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
            if (bar && bar->Object().IsShown() && bar->IsSeen()) bars.emplace_back(bar->PlaceAtRest(), bar);
        }
    // Who stands in front keeps its place.
    std::ranges::sort(bars, {}, [](const Bar& bar) { return bar.first.corner.y; });
    for (auto bar = bars.begin(); bar != bars.end(); ++bar) {
        const float rest = bar->first.corner.y;
        const auto covered = [&] {
            return std::find_if(bars.begin(), bar, [&](const Bar& other) { return LiesOn(*bar, other); });
        };
        for (auto other = covered(); other != bar; other = covered()) bar->first.corner.y = other->first.End().y;
        bar->second->MoveUp(bar->first.corner.y - rest);
    }
}
