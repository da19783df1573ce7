#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/assets/Templates.h"

/// Reads scene and template files. A file knows three things: <object>, components (capital letter, attributes are
/// their fields), and instances of templates (small letters and dashes, the name of a file in assets/templates/).
namespace SceneFile {

/// Whether an error in a file ends the program's step (tests) or is logged and passed over (play).
void SetStrict(bool strict);

bool SceneExists(std::string_view name);
std::vector<std::string> SceneNames();

/// Builds all objects of a scene below the root; their OnCreate is still to come.
void BuildScene(std::string_view name, SceneObject& root);
SceneObject& BuildTemplate(std::string_view name, SceneObject& parent, const Templates::Values& values);

}  // namespace SceneFile
