#pragma once

#include "platform/draw/AlphaGroup.h"

/// The ribbon and the close button of a box, or all of it. While a newer box lies above, only that one's are seen: two
/// ribbons one behind the other can't be read, and a box of which little more than its edge would look out goes, too.
class BoxTrim : public AlphaGroup {
public:
    float covered = 0;  // how much of its area a newer box has to cover

    void OnShow() override;
    void OnFrame() override;
    void OnHide() override;

private:
    bool GivesWayTo(const BoxTrim& newer) const;

    int depth = 0;  // veils below it
};
