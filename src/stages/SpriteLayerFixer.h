#pragma once

#include "platform/draw/Sprite.h"

/// Keeps one sprite at a distance above another, or below it, while that one changes its order. No scene has one.
class SpriteLayerFixer : public Component {
public:
    Ref<Sprite> base_spr;
    Ref<Sprite> target_spr;
    int layer_offset = 0;

    void OnFrame() override;
};
