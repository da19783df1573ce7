#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "platform/animation/Clip.h"
#include "platform/object/FieldText.h"

/// One thing that an animator can be doing.
struct AnimatorState {
    std::string name;
    std::string countsAs;    // another name under which it is known to be playing
    std::string figureClip;  // name of the figure's clip; without one the state has a clip of its own
    Clip ownClip;
    std::string speed;  // the number that scales the clip's speed, if any

    bool IsNamed(std::string_view asked) const { return name == asked || countsAs == asked; }
};

/// When an animator goes from one state to another.
struct AnimatorTransition {
    struct Condition {
        std::string name;
        bool wanted = true;
    };

    std::vector<std::string> from;  // none = from every state
    std::string to;
    std::vector<Condition> when;
    bool atEnd = false;  // not before the clip has been played
    float seconds = 0;   // for so long both states count as playing
    bool onTrigger = false;
};

/// The states of an animator and the ways between them; the first state is the beginning. Kept in
/// assets/animations/<name>.xml, see the README there.
struct AnimatorGraph {
    std::vector<AnimatorState> states;
    std::vector<AnimatorTransition> transitions;
    std::set<std::string, std::less<>> triggers;
    std::map<std::string, float, std::less<>> values;  // what every animator begins with

    const AnimatorState* Find(std::string_view state) const;
    /// Whether the value scales the speed of some state.
    bool IsSpeed(std::string_view value) const;

    /// Read once, then shared. Throws FileError.
    static std::shared_ptr<const AnimatorGraph> Load(std::string_view name);
    static std::shared_ptr<const AnimatorGraph> Read(const std::string& xml, const std::string& fileName);
};

template <>
struct FieldText<std::shared_ptr<const AnimatorGraph>> {
    static void Read(std::string_view text, std::shared_ptr<const AnimatorGraph>& field, FieldContext&) {
        field = AnimatorGraph::Load(text);
    }
};
