#pragma once

#include <string>
#include <string_view>

#include "combat/CharacterBody.h"

/// A fighter's drawing: its measures, in world units at scale 1 and counted from its feet, and its pictures.
struct FigureShape {
    /// Larger than its square wants it, so that a phone shows who is who.
    static constexpr float kDrawnScale = 1.15f * CharacterBody::kScale;
    static constexpr float kTremblesPerSecond = 8;
    /// Of its size, to either side and from its feet: there one sees stars and shots, and its face stays free.
    static constexpr Vec2 kStruck{0.15f, 0.3f};
    static constexpr float kFlank = 0.35f;  ///< of its width, from the middle: there weapons cut

    Vec2 size{1, 1};      ///< of what is visible of it
    float reach = 0.5f;   ///< to either side
    float strike = 0.5f;  ///< so far before it its blows land
    Vec2 middle;          ///< of its pictures
    float stride = 1;     ///< with both legs
    float scale = 1;      ///< of its drawing
    float front = 1;      ///< -1: it was drawn to look to the left
    bool flies = false, isBeast = false, strikesByHand = false;
    /// The effect that its weapon leaves on a victim, named after its sound if that has one.
    std::string mark = "slash";

    FigureShape() = default;
    /// Neighbours don't keep time: each `id` has its own.
    FigureShape(std::string_view newAddress, bool looksLeft, std::uint64_t id);

    bool HasPictures() const { return !standing.empty(); }
    std::string Picture(std::string_view pose) const;
    /// No pose is held like a statue's: it has two pictures, which change after each half.
    std::string Trembling(std::string_view pose, float times) const;
    std::string Shadow() const;
    /// What a clip shows now, also while its animator stands still.
    std::string Moment(std::string_view clip) const;
    /// How much of something that repeats is over now.
    double ShareOf(double seconds) const;
    /// The pose of a strike that a picture shows: 1 is drawn back, at 2 the blow lands. Others show none, -1.
    static float StrikeIn(std::string_view picture);
    /// The same of a spell or a shot.
    static float CastIn(std::string_view picture);
    /// Of a strike, or of a shot by who doesn't strike by hand.
    float BlowOrShotIn(std::string_view picture) const;
    /// Where shots leave a mouth, a hand or a weapon that a picture points up, down or ahead.
    Vec2 Muzzle(std::string_view picture) const;
    /// How far a picture lifts the top of it.
    float HeadLifted(std::string_view picture) const;

private:
    std::string address;
    std::string standing;  ///< the picture that its poses are named after
    double ownTime = 0;
};
