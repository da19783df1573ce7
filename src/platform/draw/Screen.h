#pragma once

#include "platform/draw/DrawScope.h"

/// Top of an interface: its box is the visible part of the layout (see View), its origin the middle. What is below is
/// laid out in layout units and stays where it is when the camera moves.
class Screen : public DrawScope {
public:
    void OnCreate() override;
    void OnFrame() override;
    void Apply(DrawState& state) const override;
};
