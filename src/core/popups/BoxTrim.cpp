/*
 * Fades a box's trim while a newer box grows above it. Trims on show stand in one shared list,
 * each with the veil count from when it appeared, and compare themselves with that list in every
 * frame.
 */
#include "core/popups/BoxTrim.h"

#include <algorithm>
#include <vector>

#include "core/popups/Veil.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(BoxTrim, covered)

namespace {

std::vector<Ref<BoxTrim>> shown;

}  // namespace

void BoxTrim::OnShow() {
    depth = Veil::Count();
    shown.emplace_back(this);
}

void BoxTrim::OnHide() {
    std::erase(shown, Ref<BoxTrim>(this));
}

bool BoxTrim::GivesWayTo(const BoxTrim& newer) const {
    if (newer.depth <= depth) return false;
    for (const SceneObject* above = newer.Object().Parent(); above; above = above->Parent())
        if (above == &Object()) return false;  // it would vanish with this one
    const Vec2 mine = Object().Size(), its = newer.Object().Size();
    // With covered at 0 any size is enough; at 0.9, a box of 100 x 100 gives way from an area of
    // 9000 on.
    return its.x * its.y >= mine.x * mine.y * covered;
}

void BoxTrim::OnFrame() {
    // Starting from 1 in each frame brings the trim back once the newer box shrinks or goes.
    alpha = 1;
    for (const auto& trim : shown)
        if (GivesWayTo(*trim))
            alpha = std::min(alpha, 1 - trim->Object().World().up.Length());  // as far as it has grown
}
