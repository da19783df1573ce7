#pragma once

#include <array>
#include <string_view>

#include "platform/Geometry.h"
#include "platform/object/Ref.h"

class Animator;
class CharacterCore;

/// A fighter's body as the rules know it: the room that it takes, the clip that it plays and where it faces. What is
/// seen of it is its `Figure`'s affair.
class CharacterBody {
public:
    /// Of the pictures, so that a fighter fits on its square.
    static constexpr float kScale = 0.75f;

    explicit CharacterBody(CharacterCore& owner) : self(owner) {}

    /// With all that is seen of it.
    void Build(std::string_view figureAddress);

    /// The room that it takes, in world units at scale 1.
    Vec2 Size() const { return size; }
    Vec2 Centre() const;
    /// Nine points around it, row by row from the top left.
    std::array<Vec2, 9> GetPositionList() const;
    /// The shortest way between the points of two fighters.
    float GapTo(const CharacterBody& other) const;

    // What it plays.
    void SetMoveAnimationPermission(bool moving);
    void SetIdleAnimationPermission(bool idle);
    /// Walking, or waiting at ease.
    void SetWalking(bool walking);
    void SetTrigger(std::string_view trigger);
    void ResetTrigger(std::string_view trigger);
    bool IsAnimatorObjectPlayingSpecificAnimation(std::string_view state) const;
    /// In the middle of an attack or of casting a skill.
    bool IsStriking() const;
    /// A casting clip plays, or is about to.
    bool IsCasting() const;
    /// Holds the pose, or goes on. Refused while anything still holds the fighter.
    void SetAnimatorObjectsEnabling(bool enabling);
    bool GetAnimatorObjectsEnabling() const;

    // Where it faces.
    bool IsFacingToLeft = false;
    bool ForceFacingDetermine = false;  ///< the next look around ignores attack and distance
    void FaceToLeft() { Face(true); }
    void FaceToRight() { Face(false); }
    /// Toward the next step, or toward the square it wants.
    void DetermineFaceDirection();

private:
    void Face(bool left);
    float WayAside() const;

    CharacterCore& self;
    Vec2 size{1, 1};
    Ref<Animator> animator;
};
