#pragma once

#include <memory>
#include <vector>

#include "platform/Geometry.h"
#include "platform/object/Component.h"

class Animator;
class Sprite;
struct BaseData;

/// A monster that strolls about the main scene. It only looks alive: it has no health and never fights.
class MainSceneCharacterCore : public Component {
public:
    std::vector<Vec2> MainSceneRandomMovePoints;
    std::shared_ptr<::BaseData> BaseData;
    Ref<Animator> CharacterAnimator;
    Ref<Sprite> Body;
    Ref<Sprite> OutLine;

    void OnFrame() override;

    /// Walks and idles in turn, for ever.
    Routine MoveAndIdleRoutine();

private:
    Routine MoveToTarget(Vec2 target);
    void SetMoving(bool moves);
};
