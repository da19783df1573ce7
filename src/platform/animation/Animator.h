#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Geometry.h"
#include "platform/animation/AnimatorGraph.h"
#include "platform/object/Component.h"

/// Plays the clips of a figure or of an interface object by a graph of named states. What is set in a frame shows at
/// that frame's end. Switched off it holds the pose and goes on from there; hidden and shown again it begins anew
/// and has forgotten everything but its speeds.
class Animator : public Component {
public:
    std::shared_ptr<const AnimatorGraph> graph;
    /// Whose pictures the clips show, such as "monster/12"; none for an interface object.
    std::string figure;
    /// Seen in place of the clip's pictures, while there is one.
    std::string instead;
    /// What else happens to its picture's pose.
    Transform bearing;
    /// The least light that its picture gives, whatever its clip says.
    float glow = 0;
    float speed = 1;
    bool onRealTime = false;

    void SetBool(std::string_view name, bool value) { SetFloat(name, value ? 1.0f : 0.0f); }
    void SetFloat(std::string_view name, float value);
    /// Stays set until a way to another state uses it.
    void SetTrigger(std::string_view name) { SetFloat(name, 1); }
    void ResetTrigger(std::string_view name) { SetFloat(name, 0); }
    bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }
    float GetFloat(std::string_view name) const;

    /// From the state's beginning.
    void Play(std::string_view state);
    /// Also true for the target of a running transition.
    bool IsPlaying(std::string_view state) const;
    /// What the clip shows of its figure, also while something else is seen in its place.
    const std::string& Picture() const { return picture; }
    /// Seconds of the state's clip at speed 1.
    float Length(std::string_view state) const;

    void OnShow() override;
    void OnHide() override;

private:
    friend class AnimatorRunner;

    /// An object that curves move, and how it was before.
    struct Moved {
        Ref<SceneObject> object;
        Vec2 shift;  // what the curves have added to its position
        Vec2 scale;
        float rotation = 0;
        float alpha = 1;
    };

    const Clip& ClipOf(const AnimatorState& of) const;
    void Advance(float seconds);
    void RaiseEvents(const Clip& clip, float from, float to);
    bool IsOpen(const AnimatorTransition& transition) const;
    void TakeTransition();
    void Enter(const AnimatorState& next);
    void ShowClip();
    void ShowFigure(const Clip& clip, float share);
    void MoveObjects(const Clip& clip);
    Moved& FindMoved(SceneObject& object);
    void LetGo();

    std::map<std::string, float, std::less<>> values;
    std::shared_ptr<const AnimatorGraph> states;  // what `state` belongs to, also after a change of the graph
    const AnimatorState* state = nullptr;
    const AnimatorState* leaving = nullptr;  // while a transition takes its time
    float leavingLeft = 0;
    float time = 0;
    std::string picture;
    std::vector<Moved> moved;
};

namespace Animators {

/// One frame of all animators, then the events of their clips; called by the engine.
void Step();

}  // namespace Animators
