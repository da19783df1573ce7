#pragma once

#include <string>

#include "platform/Geometry.h"

class Animator;
struct FigureMoment;
struct FigureShape;
struct Posture;

/// How a fighter walks and turns. Its legs keep step with the way that it is seen to cover.
class Gait {
public:
    explicit Gait(float newForward = 1) : forward(newForward), wanted(newForward) {}

    /// 1 when it looks to the right, -1 to the left.
    float Forward() const { return forward; }
    /// It turns there when it may.
    void LookTo(bool left) { wanted = left ? -1.0f : 1.0f; }
    /// Toward the side where a victim is seen. Straight above or below it has the nearer wall at its back.
    void LookAt(Vec2 victim, Vec2 feet);
    /// The same, at once: a blow goes that way.
    void TurnTo(Vec2 victim, Vec2 feet);
    /// The crowd has moved it so far in this frame: its feet move, too.
    void FeelPush(float way, Animator& animator);

    void Step(const FigureMoment& now, Animator& animator, Posture& posture);

private:
    void FeelWay(const FigureMoment& now, Animator& animator);
    void LookAhead(const FigureMoment& now);
    void Turn(const FigureMoment& now);
    float WayUp(const FigureMoment& now) const;
    float Marching(const FigureShape& shape) const;
    float Swing() const;
    void FaceWay(const FigureMoment& now, Posture& posture);
    std::string Picture(const FigureMoment& now) const;
    std::string MarchingPose(const FigureShape& shape) const;

    float forward, wanted;
    float sinceTurn = 1;  ///< seconds since the last one began
    float backwards = 0;  ///< world units that it has walked against its look
    Vec2 lastFeet;        ///< where it was seen
    Vec2 velocity;        ///< world units a second since then
    float held = 0;       ///< seconds since it last got on
    bool isWalking = false;
    float wayUp = 0;      ///< 1: it goes or strikes straight up the room, -1: down
    float footsteps = 0;  ///< so far
    float drift = 0;      ///< world units a second that it was pushed lately
};
