/*
 * Finds a shown object by path or name, and works out the layout rectangle over an object, reading
 * the scene afresh at each call.
 */
#include "tutorials/GuideTarget.h"

#include <algorithm>

#include "platform/draw/Camera.h"
#include "platform/draw/Screen.h"
#include "platform/object/Scenes.h"

namespace {

constexpr float kSmallestSide = 120;

SceneObject* FindShownBelow(const SceneObject& top, std::string_view name) {
    for (SceneObject* child : top.Children()) {
        // A hidden child is skipped with all that lies below it, even if something there bears the
        // name.
        if (!child->IsShown()) continue;
        if (child->name == name) return child;
        if (SceneObject* found = FindShownBelow(*child, name)) return found;
    }
    return nullptr;
}

}  // namespace

SceneObject* GuideTarget::Find(std::string_view pathOrName) {
    SceneObject* found = Scenes::Find(pathOrName);
    return found && found->IsShownInTree() ? found : FindShownBelow(Scenes::Root(), pathOrName);
}

Rect GuideTarget::PlaceOf(const SceneObject& object) {
    Vec2 low = object.World() * object.Box().corner;
    Vec2 high = object.World() * object.Box().End();
    const Camera* camera = Camera::Main();
    if (camera && !object.GetInParents<Screen>()) {
        low = camera->ToLayout(low);
        high = camera->ToLayout(high);
    }
    const Vec2 middle = (low + high) / 2;
    // The corners may have changed places, hence the absolute values. A box of 40 by 300 becomes
    // 120 by 300 around the same middle.
    const Vec2 size{std::max(std::abs(high.x - low.x), kSmallestSide),
                    std::max(std::abs(high.y - low.y), kSmallestSide)};
    return {middle - size / 2, size};
}
