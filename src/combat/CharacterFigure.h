#pragma once

#include <array>
#include <limits>
#include <string_view>

#include "platform/Geometry.h"
#include "platform/object/Ref.h"

class Animator;
class CharacterCore;
class Effect;
class SceneObject;
class Sprite;

/// The fighter's body: what it plays, where it looks and how it is drawn. The figure stands on a child of the fighter's
/// object, which is mirrored to face the other way, with a rim in its side's colour behind it.
class CharacterFigure {
public:
    /// Of the pictures, so that a fighter fits on its square.
    static constexpr float kScale = 0.75f;
    /// Drawn they are larger, so that a phone shows who is who.
    static constexpr float kDrawnScale = 1.15f * kScale;

    explicit CharacterFigure(CharacterCore& owner) : self(owner) {}

    int ShakeTimes = 0;  ///< swings that the last hit still has to do

    void Build(std::string_view figureAddress);

    /// Holds all that is drawn of the fighter.
    SceneObject* Stance() const { return stance.Get(); }
    /// The body's own object, which a skill may send away from its fighter for a while.
    SceneObject* Object() const { return figure.Get(); }
    /// Of the room that it takes, in world units at scale 1.
    Vec2 Size() const { return size; }
    /// Of what is visible of it, when there is no crowd.
    Vec2 SeenSize() const { return seen; }
    /// An effect that goes with the body; stays until it is hidden or destroyed, or for some seconds.
    SceneObject* ShowOnBody(std::string_view effect, float seconds = 0) const;
    /// Nine points around the body, row by row from the top left.
    std::array<Vec2, 9> GetPositionList() const;
    /// The shortest way between the points of two fighters.
    float GapTo(const CharacterFigure& other) const;
    Vec2 Centre() const;

    // In a crowd the player sees it a step aside of where the rules know it.
    Vec2 Aside() const;
    Vec2 SeenCentre() const { return Centre() + Aside(); }
    Vec2 SeenTop() const;
    Vec2 SeenFeet() const;
    Rect Body() const;
    /// What lies there hides who it is.
    Rect Face() const;
    /// Moves all that is drawn toward a place, so far at most.
    void StepTo(Vec2 place, float furthest = std::numeric_limits<float>::max());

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
    /// Falls and dissolves, whatever held it.
    void PlayDeath(float seconds);

    // Where it looks.
    bool IsFacingToLeft = false;
    bool ForceFacingDetermine = false;  ///< the next look around ignores attack and distance
    void FaceToLeft() { Face(true); }
    void FaceToRight() { Face(false); }
    /// Toward the next step, or toward the square it wants.
    void DetermineFaceDirection();

    // How it is drawn.
    /// Mirrors the picture; where it faces stays as the rules know it.
    void LookTo(bool left);
    float Crowd = 0;  ///< 0 to 1: how much smaller all are drawn, and quieter who doesn't strike
    /// Who is hidden stays so.
    void SetAnimatorObjectsColor(Colour colour);
    void SetHidden(bool hidden);
    void SetGlowing(bool glowing);
    /// Black with soot, for a moment.
    void Scorch() { soot = 1; }
    /// The finger is on it.
    void SetSelected(bool selected) { isSelected = selected; }
    /// Light on the floor, in the colour of the fighter's style.
    void ShowCasting();
    void ShowAsBoss();
    /// Frozen, petrified or neither, after the fighter's statuses.
    void UpdateLook();
    /// Once a frame: size, depth, rim and the shaking after a hit.
    void Update();

private:
    Effect& AddOnTheFloor(const char* name);
    Colour RimColour() const;
    void Face(bool left);
    void Shake();
    void ShowMovement(std::string_view name);
    void Gallop();
    void Dangle();
    void Reel();
    void Turn();

    CharacterCore& self;
    Vec2 size{1, 1};
    Vec2 seen{1, 1};
    Vec2 rest;  ///< where the figure's middle stands, seen from the feet
    Ref<SceneObject> stance;
    Ref<SceneObject> figure;
    Ref<Sprite> body;
    Ref<Sprite> rim;
    Ref<Animator> animator;
    Ref<Effect> casting;
    Colour tint;
    float side = 1, turned = 1;  ///< 1: it looks where it was drawn to look, -1: the other way; and how far it is
    float presence = 1;
    float soot = 0;  ///< 0 to 1
    float shakeTimer = 0;
    float drift = 0;          ///< world units a second that it was pushed lately
    float steadySeconds = 1;  ///< since its way last changed sides; the first turn is seen at once
    bool isSelected = false;
};
