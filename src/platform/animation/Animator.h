#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Geometry.h"
#include "platform/object/Component.h"

class AnimatorGraph;
struct AnimatorState;
struct Clip;
class Sprite;

/// Plays the clips of a figure or of an interface object by a graph of named states, assets/figures/<graph>.xml.
/// What is set in a frame shows at that frame's end. Switched off it holds the pose; hidden and shown again, or
/// played by name, it begins anew.
class Animator : public Component {
public:
    std::string graph;
    /// Whose frames the clips show, such as "monster/12"; none for an interface object.
    std::string figure;
    float speed = 1;
    /// A mere copy of another figure (its outline): events marked "body only" are not raised.
    bool copy = false;

    void SetBool(std::string_view name, bool value) { SetFloat(name, value ? 1.0f : 0.0f); }
    void SetFloat(std::string_view name, float value);
    /// Stays set until a transition uses it.
    void SetTrigger(std::string_view name) { SetFloat(name, 1); }
    void ResetTrigger(std::string_view name) { SetFloat(name, 0); }
    bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }
    float GetFloat(std::string_view name) const;

    /// From the state's beginning.
    void Play(std::string_view state);
    /// Also true for the target of a running transition.
    bool IsPlaying(std::string_view state) const;
    /// Seconds of the state's clip at speed 1.
    float Length(std::string_view state) const;

    void SetFigure(std::string_view newFigure);

    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;

private:
    friend class AnimatorRunner;

    struct Rest;

    void Restart();
    void Enter(const AnimatorState& state);
    void Advance(float seconds);
    void TakeTransition();
    void RaiseEvents(const Clip& clip, float from, float to);
    void ApplyPose();

    std::shared_ptr<const AnimatorGraph> states;
    std::map<std::string, float, std::less<>> values;
    const AnimatorState* state = nullptr;
    const AnimatorState* leaving = nullptr;  // while a transition runs
    float time = 0;
    float transitionLeft = 0;
};

namespace Animators {

/// One frame of all animators and their events; called by the engine.
void Step();

}  // namespace Animators
