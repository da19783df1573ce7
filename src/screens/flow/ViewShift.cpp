/*
 * Glides its own object to a set height when the game enters one chosen state. Leaving that state
 * moves nothing back, and the state at the start isn't looked at.
 */
#include "screens/flow/ViewShift.h"

#include "flow/PlayState.h"
#include "platform/animation/Tween.h"

SCENE_COMPONENT(ViewShift, state, height)

namespace {

constexpr float kGlideSeconds = 0.6f;

}  // namespace

void ViewShift::OnStart() {
    PlayState* game = PlayState::Instance();
    if (!game) return;
    game->GameStateChanged.Subscribe(*this, [this](GameState now) {
        if (now == state) Tween::PositionY(Object(), height, kGlideSeconds).Ease(Ease::OutQuint);
    });
}
