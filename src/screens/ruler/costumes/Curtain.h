#pragma once

#include "platform/object/SceneObject.h"

/// Two halves that meet in the middle.
class Curtain : public Component {
public:
    Ref<SceneObject> Left;
    Ref<SceneObject> Right;

    void OnCreate() override;
    void Close();
    void Open();

private:
    void Draw(float width);
};
