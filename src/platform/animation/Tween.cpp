/*
 * Builds tweens and hands them to TweenRunner. Each factory fills a Running with its target,
 * length and the properties it changes, and a `begin` that reads the starting value and returns
 * the function that writes each step; Start() turns it into a handle. The chained methods then
 * change that same Running through the handle. A sequence is a Running too, which takes other
 * tweens out of the runner and holds them as parts sorted by their time.
 */
#include "platform/animation/Tween.h"

#include <algorithm>

#include "platform/animation/TweenRunning.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Drawable.h"

namespace {

using Running = TweenRunner::Running;

// Returns the target itself at the end, so that rounding in the mix can't leave the value a little
// beside it.
template <class Value>
Value Between(Value from, Value to, float share) {
    return share == 1 ? to : Mix(from, to, share);
}
// Shares beyond 1, as OutBack gives, go past the target: from 0 to 10, 1.1 gives 11. The exact end
// matters when the numbers differ much in size: from 100000000 to 0.1 the sum would end at 0.
template <>
float Between(float from, float to, float share) {
    return share == 1 ? to : from + (to - from) * share;
}

// `target` is the thing that is changed or that owns the tween, `object` the scene object it
// belongs to, by which KillAll() finds it.
Running Change(Referable& target, SceneObject& object, unsigned properties, float seconds) {
    Running running;
    running.target = &target;
    running.hasTarget = true;
    running.object = &object;
    running.properties = properties;
    running.seconds = seconds;
    return running;
}

// Getter, setter and flags of a two-part value, so that one piece of code can move position, scale
// and size alike.
struct Pair {
    Vec2 (SceneObject::*get)() const;
    void (SceneObject::*set)(Vec2);
    unsigned x, y;
};
// This, the anchored and the world position carry the same X and Y flags, so by their flags tweens
// of them count as changing the same thing.
constexpr Pair kPosition{&SceneObject::Position, &SceneObject::SetPosition, TweenProperty::X, TweenProperty::Y};
constexpr Pair kAnchored{&SceneObject::AnchoredPosition, &SceneObject::SetAnchoredPosition, TweenProperty::X,
                         TweenProperty::Y};
constexpr Pair kWorld{&SceneObject::WorldPosition, &SceneObject::SetWorldPosition, TweenProperty::X, TweenProperty::Y};
constexpr Pair kScale{&SceneObject::Scale, &SceneObject::SetScale, TweenProperty::ScaleX, TweenProperty::ScaleY};
constexpr Pair kSize{&SceneObject::Size, &SceneObject::SetSize, TweenProperty::Width, TweenProperty::Height};

/// Writes only the coordinates that are still this tween's own.
void Write(SceneObject& object, const Pair& pair, Vec2 value, unsigned properties) {
    // The setter takes both coordinates, so the one that isn't owned is written back as it is now:
    // with only X owned, {5, 9} over {1, 2} gives {5, 2}.
    Vec2 now = (object.*pair.get)();
    if (properties & pair.x) now.x = value.x;
    if (properties & pair.y) now.y = value.y;
    (object.*pair.set)(now);
}

Tween ChangePair(SceneObject& object, const Pair& pair, unsigned properties, Vec2 to, float seconds) {
    Running running = Change(object, object, properties, seconds);
    running.begin = [&object, pair, to] {
        // `from` is read when `begin` is called and not when the tween is made, so a tween that
        // starts late sets out from where the object is by then. The object is held by reference
        // and must still exist when either function runs.
        return [&object, pair, to, from = (object.*pair.get)()](float share, unsigned own) {
            Write(object, pair, Between(from, to, share), own);
        };
    };
    return TweenRunner::Start(std::move(running));
}

Tween ChangePair(SceneObject& object, const Pair& pair, Vec2 to, float seconds) {
    return ChangePair(object, pair, pair.x | pair.y, to, seconds);
}

}  // namespace

Tween Tween::Position(SceneObject& object, Vec2 to, float seconds) {
    return ChangePair(object, kPosition, to, seconds);
}
Tween Tween::PositionX(SceneObject& object, float to, float seconds) {
    // The 0 only fills the place of Y, which isn't among the flags and so isn't written. The other
    // one-coordinate tweens do the same.
    return ChangePair(object, kPosition, TweenProperty::X, {to, 0}, seconds);
}
Tween Tween::PositionY(SceneObject& object, float to, float seconds) {
    return ChangePair(object, kPosition, TweenProperty::Y, {0, to}, seconds);
}
Tween Tween::AnchoredX(SceneObject& object, float to, float seconds) {
    return ChangePair(object, kAnchored, TweenProperty::X, {to, 0}, seconds);
}
Tween Tween::AnchoredY(SceneObject& object, float to, float seconds) {
    return ChangePair(object, kAnchored, TweenProperty::Y, {0, to}, seconds);
}
Tween Tween::WorldPosition(SceneObject& object, Vec2 to, float seconds) {
    return ChangePair(object, kWorld, to, seconds);
}
Tween Tween::Scale(SceneObject& object, Vec2 to, float seconds) {
    return ChangePair(object, kScale, to, seconds);
}
Tween Tween::Size(SceneObject& object, Vec2 to, float seconds) {
    return ChangePair(object, kSize, to, seconds);
}

// Goes straight to the target and adds a parabola for each jump, which is 0 at its ends and
// `height` in the middle. With height 2 and two jumps, a share of 0.25 is halfway through the
// first and lifts by 2; at 0.5 the object is down again.
Tween Tween::Jump(SceneObject& object, Vec2 to, float height, int jumps, float seconds) {
    Running running = Change(object, object, TweenProperty::X | TweenProperty::Y, seconds);
    running.begin = [&object, to, height, jumps] {
        return [&object, to, height, jumps, from = object.Position()](float share, unsigned own) {
            const float inJump = share == 1 ? 0 : std::fmod(share * static_cast<float>(jumps), 1.0f);
            const Vec2 lift{0, 4 * height * inJump * (1 - inJump)};
            Write(object, kPosition, Between(from, to, share) + lift, own);
        };
    };
    return TweenRunner::Start(std::move(running));
}

// Turns by the plain difference of the numbers, not the shorter way round: from 350 to 10 it goes
// back through 340 degrees.
Tween Tween::Rotation(SceneObject& object, float toDegrees, float seconds) {
    Running running = Change(object, object, TweenProperty::Rotation, seconds);
    running.begin = [&object, toDegrees] {
        return [&object, toDegrees, from = object.Rotation()](float share, unsigned) {
            object.SetRotation(Between(from, toDegrees, share));
        };
    };
    return TweenRunner::Start(std::move(running));
}

Tween Tween::Colour(Drawable& drawable, ::Colour to, float seconds) {
    Running running = Change(drawable, drawable.Object(), TweenProperty::Hue | TweenProperty::Alpha, seconds);
    running.begin = [&drawable, to] {
        return [&drawable, to, from = drawable.colour](float share, unsigned own) {
            const ::Colour now = Between(from, to, share);
            // Hue and alpha can be owned apart. Whichever isn't this tween's is taken from the
            // drawable as it is now, so a fade running beside it isn't overwritten.
            const float alpha = own & TweenProperty::Alpha ? now.a : drawable.colour.a;
            drawable.colour = (own & TweenProperty::Hue ? now : drawable.colour).WithAlpha(alpha);
        };
    };
    return TweenRunner::Start(std::move(running));
}

Tween Tween::Alpha(Drawable& drawable, float to, float seconds) {
    Running running = Change(drawable, drawable.Object(), TweenProperty::Alpha, seconds);
    running.begin = [&drawable, to] {
        return [&drawable, to, from = drawable.colour.a](float share, unsigned) {
            drawable.colour.a = Between(from, to, share);
        };
    };
    return TweenRunner::Start(std::move(running));
}

Tween Tween::Alpha(AlphaGroup& group, float to, float seconds) {
    Running running = Change(group, group.Object(), TweenProperty::Alpha, seconds);
    running.begin = [&group, to] {
        return [&group, to, from = group.alpha](float share, unsigned) { group.alpha = Between(from, to, share); };
    };
    return TweenRunner::Start(std::move(running));
}

// Changes no property that the tween knows of, so KillAll() passes it by. `begin` gives out a copy
// of `step` and keeps its own, so it can be called more than once.
Tween Tween::Number(Component& owner, float from, float to, float seconds, std::function<void(float)> step) {
    Running running = Change(owner, owner.Object(), TweenProperty::None, seconds);
    running.begin = [from, to, step = std::move(step)] {
        return [from, to, step](float share, unsigned) { step(Between(from, to, share)); };
    };
    return TweenRunner::Start(std::move(running));
}

// Has no `begin`, just a length and an end call. It runs on real time without being asked to, and
// KillAll() passes it by.
Tween Tween::Call(Component& owner, float seconds, std::function<void()> call) {
    Running running = Change(owner, owner.Object(), TweenProperty::None, seconds);
    running.onRealTime = true;
    running.onEnd = std::move(call);
    return TweenRunner::Start(std::move(running));
}

Tween Tween::Sequence() {
    Running running;
    running.isSequence = true;
    // Any other ease would bend the time of all the parts, on top of their own eases.
    running.ease = ::Ease::Linear;
    return TweenRunner::Start(std::move(running));
}

// Like the other chained methods it uses `running` unchecked, so the handle must not be empty.
Tween& Tween::Ease(::Ease ease) {
    running->ease = ease;
    return *this;
}
Tween& Tween::Delay(float seconds) {
    running->delay = std::max(seconds, 0.0f);
    return *this;
}
Tween& Tween::OnRealTime() {
    running->onRealTime = true;
    return *this;
}
Tween& Tween::Repeat(int times) {
    running->ways = times;
    return *this;
}
Tween& Tween::BackAndForth(int times) {
    running->turnsBack = true;
    return Repeat(times);
}
Tween& Tween::Then(std::function<void()> call) {
    running->onEnd = std::move(call);
    return *this;
}

// Starts where the sequence ends so far, while Join() starts together with the part added last.
// Append 1 s, append 2 s, then join 0.5 s: the third starts at 1 and the whole lasts 3.
Tween& Tween::Append(Tween step) {
    return Insert(running->seconds, std::move(step));
}
Tween& Tween::Join(Tween step) {
    return Insert(running->lastAt, std::move(step));
}
Tween& Tween::Insert(float atSeconds, Tween step) {
    // From here on the sequence holds the step, so the runner must no longer have it as a tween of
    // its own.
    TweenRunner::Remove(*step.running);
    // A part needs a positive count of passes, since its length goes into that of the sequence; 0
    // or less becomes 1. This has to be settled before Length() is asked.
    step.running->ways = std::max(step.running->ways, 1);
    step.running->SetNumber(running->number);
    // A part can lengthen the sequence but not shorten it: in one of 1 s, 0.5 s put at 0.2 leaves
    // it at 1, while 2 s there make it 2.2.
    running->seconds = std::max(running->seconds, atSeconds + step.running->Length());
    running->lastAt = atSeconds;
    // Keeps the parts sorted by time; one with the same time goes behind those already there, so
    // they stay in the order in which they were added.
    const auto after = std::ranges::upper_bound(running->parts, atSeconds, {}, &Running::Part::at);
    running->parts.insert(after, {atSeconds, std::move(step.running)});
    return *this;
}
Tween& Tween::AppendCall(std::function<void()> call) {
    // A part with neither target nor `begin`, there only for its end call.
    return Append(TweenRunner::Start(Running{.onEnd = std::move(call)}));
}

bool Tween::IsActive() const {
    // False for an empty handle, for a tween that has stopped and for one whose target is gone.
    return running && running->isActive && !running->IsGone();
}
void Tween::Kill(bool complete) {
    if (!running) return;
    const auto kept = running;  // the completion call may drop this handle
    if (complete) kept->Complete();
    kept->Stop();
}
Wait Tween::End() const {
    // Waits on a copy of the handle, so it still ends rightly when the caller's own is dropped or
    // set to another tween. A killed tween ends the wait as well, and an empty handle doesn't hold
    // it up.
    return Until([tween = *this] { return !tween.IsActive(); });
}

void Tween::KillAll(SceneObject& object, bool complete) {
    // Walks over a copy, because the end calls run by Kill() may start or kill other tweens.
    const auto all = TweenRunner::All();
    for (const auto& running : all)
        if (running->object == &object && running->properties != TweenProperty::None) Tween(running).Kill(complete);
}
