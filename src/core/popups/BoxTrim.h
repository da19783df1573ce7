#pragma once

#include "platform/draw/AlphaGroup.h"

/// The ribbon and the close button of a box. While a newer box lies above, only that one's are seen: two ribbons one
/// behind the other can't be read.
class BoxTrim : public AlphaGroup {
public:
    void OnShow() override;
    void OnFrame() override;
    void OnHide() override;

private:
    int depth = 0;  // veils below it
};
