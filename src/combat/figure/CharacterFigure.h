#pragma once

#include <limits>
#include <optional>
#include <string_view>

#include "combat/figure/Conjuring.h"
#include "combat/figure/CrowdPlace.h"
#include "combat/figure/FigureColours.h"
#include "combat/figure/FigureMoment.h"
#include "combat/figure/Flight.h"
#include "combat/figure/Gait.h"
#include "combat/figure/GroundMark.h"
#include "combat/figure/Lunge.h"
#include "combat/figure/Recoil.h"
#include "combat/figure/Stairs.h"

class Animator;
class CharacterCore;
class SceneObject;
class Sprite;

/// What is seen of a fighter. Rules tell it what happens; each of its parts makes something of that, and `Update` puts
/// them together. The figure stands on a child of the fighter's object, its stance, which a crowd moves aside.
class CharacterFigure {
public:
    explicit CharacterFigure(CharacterCore& owner) : self(owner) {}

    void Build(std::string_view figureAddress);
    /// Larger than its kind.
    void ShowAsBoss();
    bool IsBoss() const { return isBoss; }

    /// Once a frame: from what the rules say to what is seen.
    void Update();

    CrowdPlace Crowd;           ///< told by `Footwork`
    Ref<SceneObject> LastMark;  ///< on its victim

    // Where it is seen: in a crowd a step aside of where the rules know it.
    /// Holds all that is drawn of the fighter.
    SceneObject* Stance() const { return stance.Get(); }
    /// The body's own object, which a skill may send away from its fighter for a while.
    SceneObject* Object() const { return figure.Get(); }
    /// Of what is visible of it, when there is no crowd.
    Vec2 SeenSize() const { return shape.size; }
    bool StrikesByHand() const { return shape.strikesByHand; }
    /// What its weapon leaves on a victim.
    std::string_view Mark() const { return shape.mark; }
    Vec2 SeenFeet() const;
    Vec2 SeenTop() const;
    Vec2 SeenCentre() const;
    Rect SeenBody() const;
    /// To either side of its feet, whichever way it looks and leans.
    float SeenReach() const;
    Vec2 Aside() const;
    /// How far from there it has leapt to its victim.
    Vec2 Leapt() const;
    /// The same, and how far blows have pushed it.
    Vec2 Shifted() const;
    /// Where its shots leave a mouth, a hand or a weapon.
    Vec2 Muzzle() const;
    /// 1 when it looks to the right, -1 to the left.
    float Forward() const { return gait.Forward(); }
    /// 0 to 1: how much it stands out.
    float Presence() const { return colours.Presence(); }
    Colour SideColour() const { return colours.Side(); }
    /// Where somebody has hurled it, until it is on its feet again: nobody else stands there.
    std::optional<Vec2> HurledTo() const { return flight.LandingPlace(); }
    bool IsLeaping() const { return flight.IsOn() && !flight.IsHurled(); }
    /// Others climb the stairs before it.
    bool IsYetToCome() const { return stairs.IsYetToCome(); }

    // Where it goes and looks.
    /// Moves all that is drawn toward a place, so far at most.
    void StepTo(Vec2 place, float furthest = std::numeric_limits<float>::max());
    /// Drawn just where the rules know it, and as large: whatever moves the figure itself begins there.
    void StandStill();
    void LookTo(bool left) { gait.LookTo(left); }
    void LookAt(const CharacterFigure& victim) { gait.LookAt(victim.SeenFeet(), SeenFeet()); }
    void TurnTo(const CharacterFigure& victim) { gait.TurnTo(victim.SeenFeet(), SeenFeet()); }

    // What happens to it.
    void ClimbStairs();
    /// To its own place, in a crowd to that in its row, growing on the way from that share of its size. A newborn has
    /// no bar until it has landed.
    void LeapFrom(Vec2 place, float size = 1);
    /// Through the air to another place, until it is hidden or shown.
    void Hurl(Vec2 landing);
    void SetHidden(bool hidden);
    /// The next blow pushes it away from there; without a striker, back.
    void FeelBlowOf(const CharacterCore* striker);
    /// Struck: it gives way, from 0 for a scratch to 1.
    void Recoil(float force);
    bool IsStruckHard() const { return recoil.IsHard(); }
    /// Of the last blow: from a scratch, also if it has missed or a shield took it, to 1.
    float ForceFelt() const { return recoil.Felt(); }
    /// A blow misses it.
    void Dodge(const CharacterCore* striker);
    bool HasDodged() const { return recoil.Force() < 0 && !recoil.IsOver(); }
    void Scorch() { colours.Scorch(); }
    /// Frozen, petrified or neither, after the fighter's statuses.
    void UpdateLook();
    bool IsStatue() const;
    /// Who is hidden stays so.
    void SetAnimatorObjectsColor(Colour colour) { colours.SetTint(colour); }
    void SetSelected(bool selected) { colours.SetSelected(selected); }
    /// Falls, dissolves and gives up its soul, whatever held it.
    void PlayDeath(float seconds);

    // What it does.
    void SetGlowing(bool glowing) { colours.SetGlowing(glowing); }
    /// Rays behind it; a crowd has hardly any.
    void ShowCasting() { ShowRays(1 - Crowd.density); }
    /// Larger and brighter than any other caster it throws its spell, for as long as that strikes.
    void Conjure(float seconds);
    /// A blow by hand has landed: it stays at its victim until that has been seen.
    void Smite(CharacterCore& victim);
    /// The same on the floor before it.
    void Pound() { lunge.Smite(nullptr); }
    bool IsSmiting() const { return lunge.IsSmiting(); }
    bool LandsBlow() const { return lunge.Lands(); }

    // Effects on it.
    /// One that goes with the body; stays until it is hidden or destroyed, or for some seconds.
    SceneObject* ShowOnBody(std::string_view effect, float seconds = 0, Colour tint = {}) const;
    /// A star, the larger the greater the last blow was.
    void ShowWhereStruck() const;
    /// At its feet; in a crowd only if it is the most there can be.
    void RaiseDust(float size = 1) const;

private:
    /// Until it dies, whatever ends it.
    bool Stands() const;
    bool IsCarried() const;
    Vec2 Facing() const;
    void ShowRays(float light);
    /// Where a point of its drawing is while it leans and lunges; both seen from the feet.
    Vec2 PlaceOf(Vec2 point) const;
    Vec2 HeadMoved() const;

    // The steps of a frame.
    FigureMoment Now() const;
    void Grow();
    void LineUp();
    void Take(const Posture& posture);
    void StayInside();
    void CarryBar();
    void CastShadow();
    void Paint(float flash);
    void ComeToLight();
    void MarkGround();
    void Soar(const Flight::Moment& now);
    void HoldPose();

    CharacterCore& self;
    FigureShape shape;
    bool isBoss = false;

    FigureColours colours;
    Gait gait;
    Lunge lunge;
    ::Recoil recoil;
    Conjuring conjuring;
    Flight flight;
    Stairs stairs;
    GroundMark ground;
    Vec2 shifted;  ///< its last posture's place on the floor

    Ref<SceneObject> stance;
    Ref<SceneObject> looks;  ///< effects on the body, wherever that leaps
    Ref<SceneObject> figure;
    Ref<Sprite> body;
    Ref<Sprite> rim;
    Ref<Animator> animator;
};
