#pragma once

#include <string>
#include <string_view>

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// Two doors that close over one scene and open over the next, with the name of what comes on them. The way home bears
/// no name and is shorter.
class SceneGate : public Component {
public:
    Ref<SceneObject> Left;
    Ref<SceneObject> Right;
    Ref<SceneObject> Logo;
    Ref<Text> LogoText;
    Ref<SceneObject> Dust;

    /// Nothing while a gate is already closing.
    static void GoTo(std::string_view scene, Term logo = {});

    void OnStart() override;

private:
    void Close(std::string scene);
    void Land();
    void Open();

    RoutineHandle leaving;
};
