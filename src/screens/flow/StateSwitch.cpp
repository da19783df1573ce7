#include "screens/flow/StateSwitch.h"

#include <algorithm>

#include "modes/GameCoreSystem.h"

SCENE_COMPONENT(StateSwitch, states, target)

void StateSwitch::OnStart() {
    GameCoreSystem* game = GameCoreSystem::Instance();
    if (!game) return;
    game->GameStateChanged.Subscribe(*this, &StateSwitch::Follow);
    Follow(game->State());
}

void StateSwitch::Follow(GameState state) {
    if (target) target->SetShown(std::ranges::find(states, state) != states.end());
}
