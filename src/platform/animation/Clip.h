#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/animation/Ease.h"

/// A method that a clip calls by name on the components of the animator's own object.
struct ClipEvent {
    float at = 0;  // seconds from the clip's beginning
    std::string method;
    std::string argument;   // nothing, a number or a text
    bool bodyOnly = false;  // not for an animator that is a mere copy, such as a figure's outline
};

/// One value of an object, changing over time.
struct ClipCurve {
    enum class Value { X, Y, Scale, ScaleX, ScaleY, Rotation, Alpha, Shown };
    struct Key {
        float at = 0;
        float value = 0;
    };

    std::string target;  // path from the animator's object; empty = the object itself
    Value value = Value::Scale;
    ::Ease ease = ::Ease::Linear;
    std::vector<Key> keys;
};

/// How a figure moves as a whole while its frames play.
enum class FigureMove { None, Breathe, Fly, Hop, Lunge, Cast, Hit, Die };

/// What one state of an animator plays: pictures one after the other, a movement of the whole figure, curves, or all.
struct Clip {
    float seconds = 1;
    bool loops = false;
    std::vector<std::string> frames;  // picture addresses, evenly spread
    FigureMove move = FigureMove::None;
    float moveAt = 0.5f;  // the movement's main moment (the hit of a lunge), as a share of the clip
    std::vector<ClipCurve> curves;
    std::vector<ClipEvent> events;
};

/// Where the clips of figures come from.
namespace Clips {

/// Gives a figure's clip ("monster/12", "attack"), or none if it isn't the source's.
using Source = std::function<std::optional<Clip>(std::string_view figure, std::string_view clip)>;

void AddSource(Source source);

/// Read once, then shared. None is logged once.
const Clip* Find(std::string_view figure, std::string_view clip);

}  // namespace Clips
