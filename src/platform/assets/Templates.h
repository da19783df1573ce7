#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/object/FieldText.h"
#include "platform/object/SceneObject.h"

/// Objects made from the files in assets/templates/.
namespace Templates {

/// What fills the file's {…}, by name.
using Values = std::map<std::string, std::string, std::less<>>;

/// Its whole subtree exists, and its OnCreate has run, when the call returns.
SceneObject& Create(std::string_view name, SceneObject& parent, const Values& values = {});
bool Exists(std::string_view name);
/// All templates, by name.
std::vector<std::string> Names();

}  // namespace Templates

/// A component's field that names a template.
class TemplateName {
public:
    TemplateName() = default;
    TemplateName(std::string newName) : name(std::move(newName)) {}

    explicit operator bool() const { return !name.empty(); }
    SceneObject& Create(SceneObject& parent, const Templates::Values& values = {}) const {
        return Templates::Create(name, parent, values);
    }

private:
    std::string name;
};

template <>
struct FieldText<TemplateName> {
    static void Read(std::string_view text, TemplateName& field, FieldContext&);
};
