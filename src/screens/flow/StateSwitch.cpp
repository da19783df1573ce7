/*
 * Shows or hides its target by whether the game's state is in its list.
 */
#include "screens/flow/StateSwitch.h"

#include <algorithm>

#include "flow/PlayState.h"

SCENE_COMPONENT(StateSwitch, states, target)

void StateSwitch::OnStart() {
    PlayState* game = PlayState::Instance();
    if (!game) return;
    game->GameStateChanged.Subscribe(*this, &StateSwitch::Follow);
    // The subscription reports only changes, so the present state is applied by hand once.
    Follow(game->State());
}

void StateSwitch::Follow(GameState state) {
    if (target) target->SetShown(std::ranges::find(states, state) != states.end());
}
