#pragma once

#include <cstdint>

#include "platform/animation/Tween.h"

/// What a tween changes, so that a newer one can take it over.
namespace TweenProperty {
enum Bits : unsigned {
    None = 0,
    X = 1 << 0,
    Y = 1 << 1,
    ScaleX = 1 << 2,
    ScaleY = 1 << 3,
    Width = 1 << 4,
    Height = 1 << 5,
    Rotation = 1 << 6,
    Hue = 1 << 7,
    Alpha = 1 << 8,
};
}  // namespace TweenProperty

/// One tween at work: a single change, a mere wait, or a sequence of others. Its time can be set anywhere, so that
/// sequences may repeat and run backwards.
struct Tween::Running {
    /// Writes the value after a share of the way; only those properties that are still this tween's own.
    using Apply = std::function<void(float share, unsigned properties)>;

    struct Part {
        float at = 0;
        std::shared_ptr<Running> tween;
        bool isOver = false;
    };

    Ref<Referable> target;
    bool hasTarget = false;
    Ref<SceneObject> object;  // what KillAll goes by
    unsigned properties = TweenProperty::None;
    std::function<Apply()> begin;  // reads the value to start from

    float seconds = 0;
    float delay = 0;
    int ways = 1;
    bool turnsBack = false;
    bool onRealTime = false;
    ::Ease ease = ::Ease::OutQuad;
    std::function<void()> onEnd;

    bool isSequence = false;
    std::vector<Part> parts;
    float lastAt = 0;

    std::uint64_t number = 0;  // newer ones are higher; the parts of a sequence have its own
    float time = 0;
    bool begun = false;
    bool isActive = true;

    Apply apply;
    int way = 0;
    float head = 0;  // of a sequence: how far its parts are

    void SetNumber(std::uint64_t newNumber);
    /// An endless one counts its first way.
    float Length() const;
    bool IsEndless() const { return ways < 0 && seconds > 0; }
    /// Its target or all targets of a sequence no longer exist.
    bool IsGone() const;

    void Begin();
    void MoveTo(float newTime);
    /// To its end, with the completion call.
    void Complete();
    void Stop();
    /// Leaves properties of a target to a newer tween.
    void GiveUp(const Running& newer);

private:
    void MovePartsTo(float to);
    void EndPart(std::size_t index);
    bool Holds(const Running& other) const;
    void YieldToNewer();
};

/// All tweens that run by themselves.
class TweenRunner {
public:
    using Running = Tween::Running;

    static std::vector<std::shared_ptr<Running>>& All();
    static Tween Start(Running running);
    static void Remove(const Running& running);
};
