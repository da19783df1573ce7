#pragma once

#include "flow/GameState.h"
#include "platform/object/Component.h"

/// Moves the view to where a state leaves the most room: a fight without cards below shows the floor further down.
class ViewShift : public Component {
public:
    GameState state = GameState::None;
    float height = 0;

    void OnStart() override;
};
