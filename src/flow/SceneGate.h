#pragma once

#include <string>
#include <string_view>

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// Two doors that close over one scene and open over the next, with the name of what comes on them.
class SceneGate : public Component {
public:
    Ref<SceneObject> Left;
    Ref<SceneObject> Right;
    Ref<SceneObject> Logo;
    Ref<Text> LogoText;

    /// Nothing while a gate is already closing.
    static void GoTo(std::string_view scene, Term logo);

    void OnStart() override;

private:
    void Close(std::string scene);
    void Open();
};
