/*
 * Walks a monster between given points with pauses, and keeps its drawing order in step with its
 * height in the scene. Whoever creates it fills in BaseData and the points before running
 * MoveAndIdleRoutine, which leaves each walk to MoveToTarget. OnFrame runs beside that and touches
 * only the drawing order.
 */
#include "screens/rooms/MainSceneCharacterCore.h"

#include <cmath>

#include "core/records/BaseData.h"
#include "platform/Random.h"
#include "platform/animation/Animator.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

SCENE_COMPONENT(MainSceneCharacterCore, CharacterAnimator, Body, OutLine)

namespace {

constexpr float kArrivedDistance = 0.1f;
constexpr float kSpeedPoints = 100;  // of a world unit a second

}  // namespace

void MainSceneCharacterCore::OnFrame() {
    // Below y = 0.55 the order grows as the monster stands lower: 110 at y = 0, 310 at y = -1.
    Body->order = static_cast<int>(std::abs(Object().WorldPosition().y * 200 - 110));
    OutLine->order = Body->order - 1;
}

Routine MainSceneCharacterCore::MoveAndIdleRoutine() {
    co_await Seconds(0.5f);
    for (;;) {
        // A kind without speed, or a monster without points, only idles.
        if (BaseData->MoveSpeed > 0 && !MainSceneRandomMovePoints.empty()) {
            const int point = Random::Looks().Int(0, static_cast<int>(MainSceneRandomMovePoints.size()));
            co_await MoveToTarget(MainSceneRandomMovePoints[static_cast<std::size_t>(point)]);
        }
        SetMoving(false);
        co_await Seconds(Random::Looks().Float(3.5f, 7.5f));
    }
}

Routine MainSceneCharacterCore::MoveToTarget(Vec2 target) {
    SetMoving(true);
    const float speed = BaseData->MoveSpeed / kSpeedPoints;
    for (float left; (left = Distance(Object().WorldPosition(), target)) > kArrivedDistance;) {
        const Vec2 place = Object().WorldPosition();
        Object().SetScale({place.x < target.x ? -1.0f : 1.0f, 1});
        const float step = speed * Time::Delta();
        // The last step lands exactly on the target; a long frame would otherwise carry the
        // monster past it.
        Object().SetWorldPosition(step >= left ? target : place + (target - place) * (step / left));
        co_await NextFrame();
    }
    SetMoving(false);
}

void MainSceneCharacterCore::SetMoving(bool moves) {
    CharacterAnimator->SetBool("is_moving", moves);
    CharacterAnimator->SetBool("idle", !moves);
}
