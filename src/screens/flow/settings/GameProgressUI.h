#pragma once

#include <cstdint>

#include "platform/object/Component.h"

enum class GameProgressType : std::int32_t { EXP, LEVEL };

/// The ruler's level, or the experience towards the next one, on its object's text.
class GameProgressUI : public Component {
public:
    ::GameProgressType GameProgressType{};

    void OnShow() override;
};
