#pragma once

#include <array>
#include <limits>
#include <optional>
#include <string>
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

    /// From the middle of a floor.
    static constexpr float kSideWalls = 4.08f;

    explicit CharacterFigure(CharacterCore& owner) : self(owner) {}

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
    /// How far from there it has leapt to its victim.
    Vec2 Leapt() const;
    Vec2 SeenCentre() const { return Centre() + Aside(); }
    Vec2 SeenTop() const;
    Vec2 SeenFeet() const;
    Rect Body() const;
    /// To either side of its feet, whichever way it looks and leans.
    float SeenReach() const;
    /// Where its shots leave a mouth, a hand or a weapon.
    Vec2 Muzzle() const;
    /// Moves all that is drawn toward a place, so far at most.
    void StepTo(Vec2 place, float furthest = std::numeric_limits<float>::max());
    /// Drawn just where the rules know it, and as large: whatever moves the figure itself begins there.
    void StandStill();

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
    Colour SideColour() const;
    /// Toward the side where a victim is seen. Straight above or below it has the nearer wall at its back.
    void LookAt(const CharacterFigure& victim);
    /// 1 when it looks to the right, -1 to the left.
    float Forward() const;
    bool IsBeset = false;   ///< several strike it: they stand behind it
    float Crowd = 0;        ///< 0 to 1: how much smaller all are drawn
    float Stature = 0;      ///< 0 to 1: how much larger it can be drawn than in an even fight
    float Hush = 0;         ///< 0 to 1: the crowd in a fight. Sides part, and the back rows are quieter
    bool IsBehind = false;  ///< in one of the back rows
    /// Who is hidden stays so.
    void SetAnimatorObjectsColor(Colour colour);
    void SetHidden(bool hidden);
    void SetGlowing(bool glowing);
    /// The next blow pushes it away from there; without a striker, back.
    void FeelBlowOf(const CharacterCore* striker);
    /// Struck: it gives way, from 0 for a scratch to 1.
    void Recoil(float force);
    /// A star, the larger the greater the last blow was.
    void ShowWhereStruck() const;
    /// A blow misses it.
    void Dodge(const CharacterCore* striker);
    /// At its feet; in a crowd only if it is the most there can be.
    void RaiseDust(float size = 1) const;
    /// Black with soot, for a moment.
    void Scorch() { soot = 1; }
    /// The finger is on it.
    void SetSelected(bool selected) { isSelected = selected; }
    /// Rays behind it, their light from 0 to 1.
    void ShowCasting(float rayLight);
    /// Larger and brighter than any other caster it throws its spell, for as long as that strikes.
    void Conjure(float seconds);
    /// A skill's blow by hand: it leaps to its victim and strikes, whatever its clip shows.
    void Smite();
    /// Hurled through the air to another place, until it is hidden or shown.
    void Hurl(Vec2 landing);
    /// Where it comes down or lies after that: nobody else stands there.
    std::optional<Vec2> HurledTo() const;
    /// Out of another's place to its own, growing on the way.
    void LeapFrom(Vec2 place);
    /// Out of the dark at their foot.
    void ClimbStairs();
    /// Others climb them before it.
    bool IsYetToCome() const { return isInTheDark && sinceArrival < 0; }
    /// Larger than its kind.
    void ShowAsBoss();
    bool IsBoss() const { return isBoss; }
    /// Frozen, petrified or neither, after the fighter's statuses.
    void UpdateLook();
    /// Once a frame: size, depth, rim and how it carries itself.
    void Update();

private:
    Colour RimColour() const;
    void MarkGround();
    bool IsOnCircle() const;
    /// Against what the rules make of it: smaller in a crowd, but nobody gets lost.
    float DrawnScale() const;
    void Face(bool left);
    /// Mirrors the picture; where it faces stays as the rules know it.
    void LookTo(bool left);
    float WayAside() const;
    std::string Posed(std::string_view pose) const;

    // How it walks and turns (CharacterGait.cpp).
    void FeelWay();
    bool IsWalking() const;
    float WayUp() const;
    void LookAhead();
    void Turn();
    float Turning() const;
    bool LooksBack() const;
    float Marching() const;
    float Swing() const;
    void FaceWay();
    /// The picture of a step up or down the room, or nothing.
    std::string Stepping() const;

    // How it carries itself (CharacterBearing.cpp).
    float Calm() const;
    Vec2 Lunge() const;
    float Throw() const;
    void Balance();
    bool IsCarried() const;
    /// Where a point of its drawing is while it leans and lunges; both seen from the feet.
    Vec2 PlaceOf(Vec2 point) const;
    Vec2 HeadMoved() const;
    void StayInside();
    /// Over everybody's heads. Tumble and Leap return which share of the way is done.
    void Soar();
    float Tumble();
    float Leap();
    void Hover(Vec2 below, float height, float highest);
    void CastShadow();
    void ComeToLight();
    float DownTheStairs() const;
    float Flash() const;
    /// What it shows instead of its clip, or nothing.
    std::string Interrupted() const;
    std::string Moment(std::string_view clip) const;
    std::string Trembling(std::string_view pose, float trembles) const;
    double ShareOf(double seconds) const;
    bool LooksAround() const;
    void Gallop();
    void Dangle();
    void Reel();
    void Lie();

    CharacterCore& self;
    Vec2 size{1, 1};
    Vec2 seen{1, 1};
    float seenReach = 0.5f;
    float stride = 1;      ///< with both legs
    Vec2 rest;             ///< where the figure's middle stands, seen from the feet
    float drawnScale = 1;  ///< of its drawing
    Vec2 muzzle;           ///< seen from the feet, while it looks to the right
    std::string standing;  ///< the picture that its poses are named after
    bool flies = false, isBeast = false, strikesByHand = false;
    Ref<SceneObject> stance;
    Ref<SceneObject> figure;
    Ref<Sprite> body;
    Ref<Sprite> rim;
    Ref<Sprite> shadow;
    Ref<Sprite> ground;  ///< a disc in its side's colour, below the shadow
    Ref<Animator> animator;
    Ref<Effect> rays;
    Colour tint;
    float side = 1;  ///< 1: it looks where it was drawn to look, -1: the other way
    float wantedSide = 1;
    float sinceTurn = 1;  ///< seconds since the last one began
    float presence = 1;
    float sinceArrival = 0;  ///< seconds
    float onFloor = 0;       ///< 1 soon after it has left the stairs
    Colour tone;             ///< tells it from its twins
    bool isInTheDark = false;
    bool isBoss = false;
    float soot = 0;       ///< 0 to 1
    float conjuring = 0;  ///< seconds left
    float smiting = 0;    ///< the same
    enum class Flight { None, Hurled, Leaping } flight = Flight::None;
    float inFlight = 0;  ///< seconds
    float lying = 0;     ///< seconds left
    Vec2 takeOff, landing;
    Vec2 lunge;          ///< to its victim
    Vec2 shifted;        ///< on the floor: by that and a blow
    float blow = 0;      ///< the force of the last one
    Vec2 pushed{-1, 0};  ///< its direction
    float sinceBlow = 1;
    Vec2 lastFeet, velocity;  ///< where it was seen, and world units a second since then
    float held = 0;           ///< seconds since it last got on
    float backwards = 0;      ///< world units that it has walked against its look
    float wayUp = 0;          ///< 1: it goes or strikes straight up the room, -1: down
    float footsteps = 0;      ///< so far
    float drift = 0;          ///< world units a second that it was pushed lately
    bool isSelected = false, isGlowing = false;
};
