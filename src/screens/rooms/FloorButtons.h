#pragma once

#include <vector>

#include "platform/object/Component.h"

/// One button for each floor of the dungeon; that of the floor in view is lit. A single floor needs none.
class FloorButtons : public Component {
public:
    std::vector<Ref<SceneObject>> Buttons;

    void OnFrame() override;
};
