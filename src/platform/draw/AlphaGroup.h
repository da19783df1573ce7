#pragma once

#include "platform/draw/DrawScope.h"

/// Fades everything below it together.
class AlphaGroup : public DrawScope {
public:
    float alpha = 1;

    void Apply(DrawState& state) const override;
};
