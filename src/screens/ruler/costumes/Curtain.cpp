/*
 * Draws two halves together or apart by scaling their width.
 */
#include "screens/ruler/costumes/Curtain.h"

#include "platform/animation/Tween.h"

SCENE_COMPONENT(Curtain, Left, Right)

namespace {

constexpr float kOpenWidth = 0.2f;  // of a closed half
constexpr float kSeconds = 0.4f;

}  // namespace

void Curtain::OnCreate() {
    // Starts open without a tween.
    for (const auto& half : {Left, Right}) half->SetScale({kOpenWidth, 1});
}

void Curtain::Close() {
    Draw(1);
}
void Curtain::Open() {
    Draw(kOpenWidth);
}

void Curtain::Draw(float width) {
    // Real time keeps the curtain moving at its pace when game time is slowed or stopped.
    for (const auto& half : {Left, Right}) Tween::Scale(*half, {width, 1}, kSeconds).Ease(Ease::InOutSine).OnRealTime();
}
