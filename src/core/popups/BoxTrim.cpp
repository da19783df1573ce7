#include "core/popups/BoxTrim.h"

#include <algorithm>

#include "core/popups/Veil.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(BoxTrim)

void BoxTrim::OnShow() {
    depth = Veil::Count();
}

void BoxTrim::OnFrame() {
    alpha = 1;
    for (const BoxTrim* trim : Scenes::FindShown<BoxTrim>())
        if (trim->depth > depth)
            alpha = std::min(alpha, 1 - trim->Object().World().up.Length());  // as far as it has grown
}
