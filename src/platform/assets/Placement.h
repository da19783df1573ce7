#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/object/FieldText.h"

class SceneObject;

/// Where an element of a file puts its object: name, tag, layer, at, size, anchor, fill, margin, pivot, scale,
/// rotation, hidden.
class Placement {
public:
    static bool IsAttribute(std::string_view name);
    void Set(std::string_view name, std::string text) { texts.insert_or_assign(std::string(name), std::move(text)); }
    /// What is not set stays as it is.
    void ApplyTo(SceneObject& object, FieldContext& context) const;

private:
    std::map<std::string, std::string, std::less<>> texts;
};
