#pragma once

#include "platform/object/Component.h"

/// Lets all figures below its object play their clips in turn, for a look at them.
class FigureShow : public Component {
public:
    float seconds = 1.8f;  // for each clip

    void OnFrame() override;

private:
    void Next();

    float left = 1;
    int clip = 0;
};
