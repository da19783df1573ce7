#pragma once

#include "platform/draw/DrawScope.h"
#include "platform/draw/SortingLayer.h"

/// Gives everything below its sorting layer and order, up to the next Canvas.
class Canvas : public DrawScope {
public:
    SortingLayer sortingLayer;
    int order = 0;

    void Apply(DrawState& state) const override;
};
