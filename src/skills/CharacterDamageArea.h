#pragma once

#include <memory>

#include "platform/object/Component.h"
#include "platform/overlap/OverlapShape.h"

class CharacterCore;
struct Skill;

/// Lies over the figure of a rushing fighter: whom it runs into gets trampled.
class CharacterDamageArea : public Component, public OverlapListener {
public:
    /// In the world, while its owner hasn't left its place. It doesn't depend on how that is drawn.
    static Vec2 MiddleOf(const CharacterCore& owner);
    static CharacterDamageArea& Create(CharacterCore& owner, std::shared_ptr<const Skill> skill);

    void OnOverlap(OverlapShape& other) override;

private:
    Ref<CharacterCore> owner;
    std::shared_ptr<const Skill> skill;
    float RunSpeed = 0;
};
