#pragma once

#include <vector>

#include "flow/GameState.h"
#include "platform/object/Component.h"

/// Shows an object only while the play scene is in certain states.
class StateSwitch : public Component {
public:
    std::vector<GameState> states;
    Ref<SceneObject> target;

    void OnStart() override;

private:
    void Follow(GameState state);
};
