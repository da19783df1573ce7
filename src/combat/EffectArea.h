#pragma once

#include <memory>
#include <string_view>

#include "platform/Geometry.h"
#include "platform/object/Component.h"
#include "platform/overlap/OverlapShape.h"
#include "protocol/CharacterType.h"
#include "skills/Skill.h"

class CharacterCore;
class Room;

/// What an area does to those who enter it.
struct AreaHit {
    std::shared_ptr<const ::Skill> Skill;  ///< the spell behind it, if any
    float CharacterCoreAttack = 0;
    CharacterGroup Target_group{};
    ::DirectDamageParameter DirectDamageParameter;
    float KeepFlyingSpeed = 0;  ///< units a second to where it points
    Vec2 Aside;                 ///< from its place to where the player sees it burst
};

/// A patch of fire, ice or flying steel: whoever of the target group enters it is hit, and hit again on coming back.
class EffectArea : public Component, public OverlapListener {
public:
    /// The area takes its size and time from the parameter.
    static EffectArea& Create(std::string_view effect, Room& room, Vec2 place, const EffectAreaParameter& parameter,
                              AreaHit hit);

    void OnFrame() override;
    void OnOverlap(OverlapShape& other) override;

private:
    Ref<Room> room;
    std::string_view burst;  ///< on whom it strikes
    AreaHit hit;
};
