#pragma once

#include "platform/object/Component.h"

/// Introduces the dungeon that fights by itself.
class OnlineModeTutorial : public Component {
public:
    void OnStart() override;

    void Btn_ShowOnlineModeIntro();
};
