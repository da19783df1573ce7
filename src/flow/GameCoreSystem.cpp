/*
 * Stores the play scene's state and then tells the subscribers, even when it hasn't changed.
 */
#include "flow/GameCoreSystem.h"

#include "platform/object/ClassInfo.h"

SCENE_COMPONENT(GameCoreSystem)

void GameCoreSystem::SetState(GameState state) {
    gameState = state;
    GameStateChanged.Raise(state);
}
