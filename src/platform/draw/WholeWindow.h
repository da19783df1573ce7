#pragma once

#include "platform/object/Component.h"

/// Makes its object as large as the window, also where that is wider than its screen: for backdrops and veils.
class WholeWindow : public Component {
public:
    void OnCreate() override;
    void OnFrame() override;
};
