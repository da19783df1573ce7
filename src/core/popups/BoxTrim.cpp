#include "core/popups/BoxTrim.h"

#include <algorithm>
#include <vector>

#include "core/popups/Veil.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(BoxTrim)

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

void BoxTrim::OnFrame() {
    alpha = 1;
    for (const auto& trim : shown)
        if (trim->depth > depth)
            alpha = std::min(alpha, 1 - trim->Object().World().up.Length());  // as far as it has grown
}
