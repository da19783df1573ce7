#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/Geometry.h"
#include "platform/animation/Ease.h"
#include "platform/object/Component.h"
#include "platform/object/SceneObject.h"

class AlphaGroup;
class Drawable;

/// A change spread over time, described in one line and then left alone:
///     Tween::Scale(*popup, 1, 0.3f).Ease(Ease::OutBack).Then([this] { ShowRewards(); });
/// It begins in the frame that makes it, from the value found then, follows game time and ends silently with its
/// target. The newest tween of a property wins. The handle may be kept or dropped.
class Tween {
public:
    Tween() = default;

    static Tween Position(SceneObject& object, Vec2 to, float seconds);
    static Tween PositionX(SceneObject& object, float to, float seconds);
    static Tween PositionY(SceneObject& object, float to, float seconds);
    static Tween AnchoredX(SceneObject& object, float to, float seconds);
    static Tween AnchoredY(SceneObject& object, float to, float seconds);
    static Tween WorldPosition(SceneObject& object, Vec2 to, float seconds);
    /// To a place in `jumps` arcs of a height.
    static Tween Jump(SceneObject& object, Vec2 to, float height, int jumps, float seconds);
    static Tween Scale(SceneObject& object, Vec2 to, float seconds);
    static Tween Scale(SceneObject& object, float to, float seconds) { return Scale(object, Vec2{to, to}, seconds); }
    static Tween Rotation(SceneObject& object, float toDegrees, float seconds);
    static Tween Size(SceneObject& object, Vec2 to, float seconds);
    static Tween Colour(Drawable& drawable, ::Colour to, float seconds);
    static Tween Alpha(Drawable& drawable, float to, float seconds);
    static Tween Alpha(AlphaGroup& group, float to, float seconds);
    /// Any other value: `step` gets it in every frame, the last time exactly `to`. Ends with the owner.
    static Tween Number(Component& owner, float from, float to, float seconds, std::function<void(float)> step);
    /// A call after a delay on the real clock, whatever the time scale is; also when the owner is hidden.
    static Tween Call(Component& owner, float seconds, std::function<void()> call);
    /// Several tweens as one. It is alive as long as one of its targets is.
    static Tween Sequence();

    Tween& Ease(::Ease ease);
    Tween& Delay(float seconds);
    Tween& OnRealTime();
    /// Starts over, endlessly if no number is given.
    Tween& Repeat(int times = kEndless);
    /// Forth, back, forth …; `times` counts single ways.
    Tween& BackAndForth(int times = kEndless);
    /// When it has come to its end; not when it is killed or its target is gone.
    Tween& Then(std::function<void()> call);

    // Only of a sequence. What is added no longer runs by itself.
    /// After everything added so far.
    Tween& Append(Tween step);
    /// Beginning with the step added last.
    Tween& Join(Tween step);
    /// At a time counted from the sequence's beginning.
    Tween& Insert(float atSeconds, Tween step);
    Tween& AppendCall(std::function<void()> call);

    /// True until it has ended, also during its delay.
    bool IsActive() const;
    /// Stops where it is, or jumps to the end and makes the completion call.
    void Kill(bool complete = false);
    /// `co_await tween.End()` in a routine.
    Wait End() const;

    /// Kills every tween that moves, scales, sizes or colours the object.
    static void KillAll(SceneObject& object, bool complete = false);

private:
    friend class TweenRunner;
    struct Running;
    static constexpr int kEndless = -1;

    explicit Tween(std::shared_ptr<Running> newRunning) : running(std::move(newRunning)) {}

    std::shared_ptr<Running> running;
};

namespace Tweens {

/// One frame of all tweens; called by the engine.
void Step();
void Clear();

}  // namespace Tweens
