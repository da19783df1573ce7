/*
 * Applies the attributes that place an object. Set only collects their texts; ApplyTo reads them
 * in a fixed order, whatever their order in the file, because later steps build on earlier ones. A
 * text that makes no sense ends it with a FileError, and what was applied before that stays.
 */
#include "platform/assets/Placement.h"

#include <algorithm>
#include <array>

#include "platform/draw/WholeWindow.h"
#include "platform/object/ObjectLife.h"
#include "platform/overlap/Layers.h"

namespace {

// Must agree with what ApplyTo reads: a name found only here would be accepted and have no effect.
constexpr std::array kAttributes = {"name", "tag",   "layer", "at",       "size",   "anchor",
                                    "fill", "pivot", "scale", "rotation", "hidden", "margin"};

struct Anchor {
    std::string_view name;
    Vec2 place;
};

// Shares of the parent's box, counted from its bottom left, so top is y = 1.
constexpr std::array kAnchors = {
    Anchor{"centre", {0.5f, 0.5f}}, Anchor{"left", {0, 0.5f}},     Anchor{"right", {1, 0.5f}},
    Anchor{"top", {0.5f, 1}},       Anchor{"bottom", {0.5f, 0}},   Anchor{"top-left", {0, 1}},
    Anchor{"top-right", {1, 1}},    Anchor{"bottom-left", {0, 0}}, Anchor{"bottom-right", {1, 0}},
};

/// A name, "x y", or "x1 y1 x2 y2" for a box that grows with its parent's.
void SetAnchor(SceneObject& object, std::string_view text, FieldContext& context) {
    if (const auto named = std::ranges::find(kAnchors, text, &Anchor::name); named != kAnchors.end()) {
        object.SetAnchor(named->place, named->place);
        return;
    }
    std::vector<float> shares;
    FieldText<std::vector<float>>::Read(text, shares, context);
    if (shares.size() != 2 && shares.size() != 4) throw FileError("\"" + std::string(text) + "\" is no anchor");
    const Vec2 from{shares[0], shares[1]};
    // "0.5 1" is a single point, used for both corners; "0 0 1 0.5" spans the lower half of the
    // parent.
    object.SetAnchor(from, shares.size() == 4 ? Vec2{shares[2], shares[3]} : from);
}

void Fill(SceneObject& object, std::string_view what, Vec2 margin) {
    // The margin plays no part here.
    if (what == "window") {
        object.Add<WholeWindow>();
        return;
    }
    const bool wide = what == "parent" || what == "width";
    const bool high = what == "parent" || what == "height";
    if (!wide && !high) throw FileError("fill is parent, window, width or height");
    // Needs a parent whose size is already settled. In one of 800 x 600, a margin of "10 20"
    // leaves 780 x 560; "width" takes the 780 and keeps the object's own height.
    const Vec2 room = object.Parent()->Size() - margin * 2;
    object.SetAnchor({wide ? 0 : 0.5f, high ? 0 : 0.5f}, {wide ? 1 : 0.5f, high ? 1 : 0.5f});
    object.SetSize({wide ? room.x : object.Size().x, high ? room.y : object.Size().y});
}

}  // namespace

bool Placement::IsAttribute(std::string_view name) {
    return std::ranges::find(kAttributes, name) != kAttributes.end();
}

void Placement::ApplyTo(SceneObject& object, FieldContext& context) const {
    // The type of `value` chooses the reader, and its content is only a place to read into: a
    // missing attribute changes nothing.
    const auto read = [&](std::string_view name, auto apply, auto value) {
        if (const auto text = texts.find(name); text != texts.end()) {
            FieldText<decltype(value)>::Read(text->second, value, context);
            apply(value);
        }
    };
    read("name", [&](const std::string& value) { object.name = value; }, std::string());
    read("tag", [&](const std::string& value) { object.tag = value; }, std::string());
    if (const auto text = texts.find("layer"); text != texts.end()) {
        const auto layer = Layers::Find(text->second);
        if (!layer) throw FileError("there is no layer \"" + text->second + '"');
        object.layer = *layer;
    }
    read("pivot", [&](Vec2 value) { object.SetPivot(value); }, Vec2{});
    if (const auto text = texts.find("anchor"); text != texts.end()) SetAnchor(object, text->second, context);
    read("size", [&](Vec2 value) { object.SetSize(value); }, Vec2{});
    Vec2 margin;
    // Read before fill, which uses it; without a fill it has no effect.
    read("margin", [&](Vec2 value) { margin = value; }, Vec2{});
    // After anchor and size: it replaces the anchors on both axes, but keeps the size on an axis
    // it doesn't fill.
    if (const auto text = texts.find("fill"); text != texts.end()) Fill(object, text->second, margin);
    read("at", [&](Vec2 value) { object.SetAnchoredPosition(value); }, Vec2{});
    read("rotation", [&](float value) { object.SetRotation(value); }, 0.0f);
    if (const auto text = texts.find("scale"); text != texts.end()) {
        std::vector<float> factors;
        FieldText<std::vector<float>>::Read(text->second, factors, context);
        if (factors.empty() || factors.size() > 2) throw FileError("\"" + text->second + "\" is no scale");
        // "2" gives 2 for both axes, as front and back are then the same element; "2 3" gives each
        // its own.
        object.SetScale({factors.front(), factors.back()});
    }
    read(
        "hidden",
        [&](bool value) {
            // hidden="false" doesn't wake an object, it merely leaves it alone.
            if (value) ObjectLife::PutToSleep(object);
        },
        false);
}
