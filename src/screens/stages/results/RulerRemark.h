#pragma once

#include <string>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

/// A speech bubble that appears and then fills with words, letter by letter.
class RulerRemark : public Component {
public:
    Ref<Image> Bubble;
    Ref<Text> Words;

    void Say(std::string words);
};
