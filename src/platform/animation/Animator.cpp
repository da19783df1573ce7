/*
 * Plays the clips of a graph's states on a scene object. AnimatorRunner::Step advances the
 * animators that OnShow has put in the shared live list, then sends out the clip events they
 * queued in calls. Advancing moves the state's time, queues the events it passed, takes at most
 * one transition and shows the resulting clip through the sprite and the curves. FindMoved records
 * how objects were before a curve touched them and LetGo restores that, so LetGo must run while
 * state still points to the clip being left.
 */
#include "platform/animation/Animator.h"

#include <algorithm>

#include "platform/Guarded.h"
#include "platform/Log.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Sprite.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

SCENE_COMPONENT(Animator, graph, figure, speed, onRealTime)

/// The animators at work and the calls that their clips have made in this frame.
class AnimatorRunner {
public:
    struct Call {
        Ref<Animator> animator;
        ClipEvent event;
    };

    static inline std::vector<Ref<Animator>> live;
    static inline std::vector<Call> calls;

    static void Step() {
        std::erase_if(live, [](const Ref<Animator>& animator) { return !animator || !animator->IsLive(); });
        // Goes by index because OnShow may append to the list while an animator advances, which
        // would invalidate iterators.
        for (std::size_t i = 0; i < live.size(); ++i)
            if (live[i]) live[i]->Advance(live[i]->onRealTime ? Time::RealDelta() : Time::Delta());
        // Calls go out only after the animators have advanced, so handlers don't run in the middle
        // of that loop. The list is emptied first, so nothing a handler does can alter the one
        // being walked.
        for (const Call& call : std::exchange(calls, {})) Raise(call);
    }

private:
    static void Raise(const Call& call) {
        if (!call.animator) return;
        // Collected as references beforehand, since a handler may add or remove components. Each
        // is checked again before its call, and Guarded lets the rest have theirs when one throws.
        std::vector<Ref<Component>> receivers;
        for (const auto& component : call.animator->Object().Components()) receivers.emplace_back(component.get());
        for (const Ref<Component>& receiver : receivers)
            if (receiver)
                Guarded(call.event.method, [&] { CallByName(*receiver, call.event.method, call.event.argument); });
    }
};

namespace {

float AlphaOf(const SceneObject& object) {
    if (const auto* group = object.Get<AlphaGroup>()) return group->alpha;
    const auto* drawable = object.Get<Drawable>();
    return drawable ? drawable->colour.a : 1;
}

// Must choose between group and drawable in the same order as AlphaOf, or a restored alpha would
// land in a different place from where it was read.
void SetAlpha(const SceneObject& object, float alpha) {
    if (auto* group = object.Get<AlphaGroup>())
        group->alpha = alpha;
    else if (auto* drawable = object.Get<Drawable>())
        drawable->colour.a = alpha;
}

}  // namespace

void Animators::Step() {
    AnimatorRunner::Step();
}

void Animator::SetFloat(std::string_view name, float value) {
    if (const auto found = values.find(name); found != values.end())
        found->second = value;
    else
        values.emplace(name, value);
}

// A value that was set wins over the graph's initial one; a name known to neither gives 0.
float Animator::GetFloat(std::string_view name) const {
    if (const auto found = values.find(name); found != values.end()) return found->second;
    if (!graph) return 0;
    const auto initial = graph->values.find(name);
    return initial == graph->values.end() ? 0 : initial->second;
}

// Starts the state from time 0 even when it is already playing. An unknown name leaves the current
// state running.
void Animator::Play(std::string_view name) {
    if (const AnimatorState* found = graph ? graph->Find(name) : nullptr)
        Enter(*found);
    else
        Log::Warning("\"{}\" has no animation state \"{}\"", Object().name, name);
}

// During a timed transition both the new state and the one being left count as playing.
bool Animator::IsPlaying(std::string_view name) const {
    return (state && state->IsNamed(name)) || (leaving && leaving->IsNamed(name));
}

float Animator::Length(std::string_view name) const {
    const AnimatorState* found = graph ? graph->Find(name) : nullptr;
    return found ? ClipOf(*found).seconds : 0;
}

void Animator::OnShow() {
    AnimatorRunner::live.emplace_back(this);
}

void Animator::OnHide() {
    std::erase(AnimatorRunner::live, Ref<Animator>(this));
    // An animator that is itself disabled keeps its state, time and values, and goes on from there
    // when shown again.
    if (!IsEnabled()) return;
    LetGo();
    // Only values that the graph uses as speeds survive hiding; the others fall back to their
    // initial ones.
    std::erase_if(values, [this](const auto& value) { return !graph || !graph->IsSpeed(value.first); });
    state = leaving = nullptr;
}

const Clip& Animator::ClipOf(const AnimatorState& of) const {
    return of.figureClip.empty() ? of.ownClip : Clips::Find(figure, of.figureClip);
}

void Animator::Advance(float seconds) {
    if (!graph) return;
    // The state pointer belongs to the graph it was entered from, so a changed graph starts over
    // at its first state. A graph therefore needs at least one state.
    if (!state || states != graph) Enter(graph->states.front());
    const Clip& clip = ClipOf(*state);
    // The factors multiply: 0.1 seconds at speed 2 and a state speed of 1.5 move the clip by 0.3
    // seconds.
    const float step = seconds * speed * (state->speed.empty() ? 1 : GetFloat(state->speed));
    const float before = time;
    time += step;
    if (!clip.loops) time = std::min(time, clip.seconds);
    RaiseEvents(clip, before, time);
    while (clip.loops && clip.seconds > 0 && time >= 2 * clip.seconds) time -= clip.seconds;

    // Counts the frame's seconds without the speed factors, so a faster clip doesn't shorten the
    // transition.
    leavingLeft -= seconds;
    if (leavingLeft <= 0) leaving = nullptr;
    // Comes before ShowClip so that a newly entered state is already visible in this frame; Enter
    // has just undone what the old one changed.
    TakeTransition();
    ShowClip();
}

/// The first time through lies between 0 and the clip's length, every later one between once and twice its length.
void Animator::RaiseEvents(const Clip& clip, float from, float to) {
    // Also keeps a finished clip from repeating its last event: its time is held at the end, so
    // from equals to.
    if (to <= from) return;
    for (const ClipEvent& event : clip.events) {
        // Time stops exactly at the end, which the half-open range below leaves out. In a
        // one-second clip, the step from 0.95 to 1 raises an event at 1 only through this.
        const bool isLast = !clip.loops && to >= clip.seconds && event.at >= clip.seconds;
        // The start counts and the end doesn't, so an event on the border between two frames is
        // raised once.
        const auto passes = [&](float at) { return at >= from && at < to; };
        // Time isn't wrapped yet here. In a one-second loop, a step from 1.9 to 2.3 finds the
        // event at 0.2 as 2.2.
        if (isLast || passes(event.at) ||
            (clip.loops && (passes(event.at + clip.seconds) || passes(event.at + 2 * clip.seconds))))
            AnimatorRunner::calls.push_back({this, event});
    }
}

bool Animator::IsOpen(const AnimatorTransition& transition) const {
    if (transition.from.empty()) {
        // An empty list of origins means any state. Without this check, such a transition would
        // restart its own target every frame while its conditions hold; a trigger may do so, as it
        // is used up.
        if (transition.to == state->name && !transition.onTrigger) return false;
    } else if (std::ranges::find(transition.from, state->name) == transition.from.end()) {
        return false;
    }
    // For a loop this stays true after the first pass, because Advance keeps the time at one
    // length or more.
    if (transition.atEnd && time < ClipOf(*state).seconds) return false;
    return std::ranges::all_of(transition.when,
                               [&](const auto& condition) { return GetBool(condition.name) == condition.wanted; });
}

void Animator::TakeTransition() {
    // The first open transition in the graph's order wins.
    for (const AnimatorTransition& transition : graph->transitions) {
        if (!IsOpen(transition)) continue;
        // Triggers are used up here, so that one trigger doesn't open another transition in the
        // next frame.
        for (const auto& condition : transition.when)
            if (graph->triggers.contains(condition.name)) ResetTrigger(condition.name);
        // Remembered before Enter, which replaces state and clears leaving.
        const AnimatorState* left = state;
        Enter(*graph->Find(transition.to));
        if (transition.seconds > 0) {
            leaving = left;
            leavingLeft = transition.seconds;
        }
        return;
    }
}

void Animator::Enter(const AnimatorState& next) {
    // Has to come first: it reads the old state to know which sprite effects to reset.
    LetGo();
    states = graph;
    state = &next;
    leaving = nullptr;
    time = 0;
}

void Animator::ShowClip() {
    const Clip& clip = ClipOf(*state);
    // A clip without length counts as finished.
    const float share = clip.seconds > 0 ? time / clip.seconds : 1;
    ShowFigure(clip, clip.loops ? share - std::floor(share) : share);
    MoveObjects(clip);
}

void Animator::ShowFigure(const Clip& clip, float share) {
    auto* sprite = Get<Sprite>();
    if (!sprite) return;
    if (!clip.frames.empty()) {
        const auto count = static_cast<float>(clip.frames.size());
        // Doubling runs the frames in the first half: with four frames, a share of 0.25 shows
        // index 2, and from 0.5 on the last one stays.
        const float shown = clip.move == FigureMove::Die ? share * 2 : share;  // it lies before it dissolves
        picture = clip.frames[static_cast<std::size_t>(std::min(shown * count, count - 1))];
    }
    // The replacement only hides the clip's picture, which is still tracked and returns once
    // instead is empty.
    if (const std::string& seen = instead.empty() ? picture : instead; !seen.empty()) sprite->Show(seen);
    const FigurePose pose = PoseAt(clip.move, share, clip.moveAt);
    const float forward = clip.facesLeft ? -1.0f : 1.0f;
    // Read from the right: the foot is moved to the origin, leaned and stretched there, then put
    // back with the pose's shift, and bearing comes last. A height of 0.9 gives a width of 1.1.
    sprite->pose = bearing *
                   Transform::From({pose.shift.x * forward, pose.shift.y - clip.foot}, -pose.lean * forward,
                                   {2 - pose.height, pose.height}) *
                   Transform::From({0, clip.foot}, 0, {1, 1});
    if (clip.move == FigureMove::Cast) sprite->glow = std::max(pose.glow, glow);
    if (clip.move == FigureMove::Die) sprite->dissolve = pose.dissolve;
}

void Animator::MoveObjects(const Clip& clip) {
    // A loop's time runs up to twice its length, while curves are read within one.
    const float at = clip.loops && clip.seconds > 0 ? std::fmod(time, clip.seconds) : time;
    for (const ClipCurve& curve : clip.curves) {
        SceneObject* object = curve.of.empty() ? &Object() : Object().Find(curve.of);
        if (!object) continue;
        const float value = curve.At(at);
        Moved& rest = FindMoved(*object);
        switch (curve.value) {
            case ClipCurve::Value::X:
                // Adds only the change since the last frame, so movement from elsewhere is kept:
                // values 3 and then 5 move the object by 3 and then by 2.
                object->SetPosition(object->Position() + Vec2{value - rest.shift.x, 0});
                rest.shift.x = value;
                break;
            case ClipCurve::Value::Y:
                object->SetPosition(object->Position() + Vec2{0, value - rest.shift.y});
                rest.shift.y = value;
                break;
            case ClipCurve::Value::Scale:
                // Scale, rotation and alpha start from the recorded rest values, so they don't
                // build up from frame to frame.
                object->SetScale(rest.scale * value);
                break;
            case ClipCurve::Value::ScaleX:
                object->SetScale({rest.scale.x * value, object->Scale().y});
                break;
            case ClipCurve::Value::ScaleY:
                object->SetScale({object->Scale().x, rest.scale.y * value});
                break;
            case ClipCurve::Value::Rotation:
                object->SetRotation(rest.rotation + value);
                break;
            case ClipCurve::Value::Alpha:
                SetAlpha(*object, rest.alpha * value);
                break;
            case ClipCurve::Value::Shown:
                object->SetShown(value > 0);
                break;
        }
    }
}

Animator::Moved& Animator::FindMoved(SceneObject& object) {
    for (Moved& known : moved)
        if (known.object == &object) return known;
    // Must happen before the first change, as these values are what LetGo restores. The shift
    // starts at zero. Later growth of the list can move its entries, so callers look theirs up
    // anew for each curve.
    return moved.emplace_back(Moved{&object, {}, object.Scale(), object.Rotation(), AlphaOf(object)});
}

/// What the state has changed goes back to what it was.
void Animator::LetGo() {
    const FigureMove move = state ? ClipOf(*state).move : FigureMove::None;
    if (auto* sprite = Get<Sprite>()) {
        if (move == FigureMove::Cast) sprite->glow = 0;
        if (move == FigureMove::Die) sprite->dissolve = 0;
    }
    for (const Moved& rest : std::exchange(moved, {})) {
        if (!rest.object) continue;
        // Takes back only the clip's own shift, so the object stays where others have moved it
        // meanwhile; scale, rotation and alpha are set back outright.
        rest.object->SetPosition(rest.object->Position() - rest.shift);
        rest.object->SetScale(rest.scale);
        rest.object->SetRotation(rest.rotation);
        SetAlpha(*rest.object, rest.alpha);
    }
}
