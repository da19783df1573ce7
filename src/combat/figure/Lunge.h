#pragma once

#include <string_view>

#include "platform/Geometry.h"
#include "platform/object/Ref.h"

class CharacterCore;
struct FigureMoment;
struct Posture;

/// How a fighter reaches whom it strikes by hand: it leaps to his side, or in a row straight toward him, strikes up or
/// down if he stands there, and returns after the blow. In a crowd it runs to who is far.
class Lunge {
public:
    /// A blow has landed: while its clip shows no other one, it stays with its weapon on its victim for a moment.
    /// Without a victim the weapon lies on the floor.
    void Smite(CharacterCore* victim);
    void Stop() {
        smiting = 0;
        way = {};
    }
    bool IsSmiting() const { return smiting > 0; }
    /// Among few its weapon reaches its victim now.
    bool Lands() const { return lands; }

    /// From its place to its victim, at scale 1.
    Vec2 Way() const { return way; }

    void Step(const FigureMoment& now, Posture& posture);
    /// Shows a strike or a shot up or down instead of one ahead, if its victim stands there.
    void Point(const FigureMoment& now, Posture& posture) const;

private:
    const CharacterCore* Victim(const FigureMoment& now) const;
    bool Charges(const FigureMoment& now) const;
    Vec2 Goal(const FigureMoment& now, float forward) const;
    Vec2 LeapTo(const CharacterCore& victim, const FigureMoment& now, float forward) const;
    std::string_view SlopeOf(const FigureMoment& now, float forward) const;

    Vec2 way;
    bool lands = false;
    float grown = 0;         ///< a crowd sees who strikes
    std::string_view slope;  ///< of its strike or shot
    Ref<CharacterCore> smitten;
    float smiting = 0;       ///< seconds left
    bool drawsBack = false;  ///< before another one: each of several is seen
    bool charges = false;
};
