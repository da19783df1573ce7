#pragma once

#include "platform/object/Component.h"

/// Keeps the health bars of a floor apart: a bar that would lie on another one moves up until it is free, and one that
/// would lie on somebody else's face makes way.
class HealthBarRows : public Component {
public:
    void OnFrame() override;
};
