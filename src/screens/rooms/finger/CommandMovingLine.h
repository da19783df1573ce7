#pragma once

#include <vector>

#include "platform/Geometry.h"
#include "platform/object/Component.h"

class Sprite;

/// The arrows from a monster to where the finger sends it.
class CommandMovingLine : public Component {
public:
    float ArrowStartDistance = 0.5f;
    float ArrowIntervalDistance = 0.63f;
    /// From the monster outwards.
    std::vector<Ref<Sprite>> ArrowList;
    /// Where a monster will stand; an attack needs no such sign.
    Ref<SceneObject> Destination;

    static CommandMovingLine& Create();

    void Draw(Vec2 from, Vec2 to, bool is_attack_command);
    /// How many arrows can be seen, all as far apart. A way to a place has one less than an attack, since its end is
    /// marked.
    void SetLine(float distance, bool is_attack_command);
    void Clear();

    void OnCreate() override;
};
