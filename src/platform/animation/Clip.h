#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/animation/Ease.h"
#include "platform/animation/FigurePose.h"

/// A method that a clip calls by name on the components of the animator's own object; dropped when none has it.
struct ClipEvent {
    float at = 0;  // seconds from the clip's beginning
    std::string method;
    std::string argument;  // nothing, a number or a text
};

/// One value of an object over time.
struct ClipCurve {
    /// X and Y are a shift from where the object stands; scales, rotation and alpha count from its own.
    enum class Value { X, Y, Scale, ScaleX, ScaleY, Rotation, Alpha, Shown };
    struct Key {
        float at = 0;
        float value = 0;
    };

    std::string of;  // path from the animator's object; empty = the object itself
    Value value = Value::Scale;
    ::Ease ease = ::Ease::Linear;  // from each key to the next
    std::vector<Key> keys;

    float At(float time) const;
};

/// What one state of an animator plays: pictures one after the other, a movement of the whole figure, curves, or all.
struct Clip {
    float seconds = 1;
    bool loops = false;
    std::vector<std::string> frames;  // picture addresses, evenly spread
    FigureMove move = FigureMove::None;
    float moveAt = 0.5f;     // the movement's main moment, as a share of the clip
    bool facesLeft = false;  // the pictures look to the left
    float foot = 0;          // world units from the pictures' middle down to where it stands
    std::vector<ClipCurve> curves;
    std::vector<ClipEvent> events;
};

/// Where the clips of figures come from.
namespace Clips {

/// Gives a figure's clip ("monster/12", "attack"), or none if it isn't the source's.
using Source = std::function<std::optional<Clip>(std::string_view figure, std::string_view clip)>;

void AddSource(Source source);

/// Asked for once, then shared. One that no source knows is logged, and an empty clip of one second stands for it.
const Clip& Find(std::string_view figure, std::string_view clip);

}  // namespace Clips
