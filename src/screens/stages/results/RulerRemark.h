#pragma once

#include <string>

#include "platform/draw/Image.h"
#include "platform/draw/RectMask.h"
#include "platform/draw/Text.h"

/// A speech bubble that appears and then fills with words from left to right.
class RulerRemark : public Component {
public:
    Ref<Image> Bubble;
    Ref<Text> Words;
    Ref<RectMask> Curtain;

    void Say(std::string words);

private:
    Routine ShowText();
};
