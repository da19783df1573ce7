#pragma once

#include "core/SingletonTool.h"
#include "platform/ui/PointerHandlers.h"

/// The finger on the dungeon. A swipe up or down glides the camera to the next floor.
class CustomizedFingerEvent : public SingletonTool<CustomizedFingerEvent>, public PressHandler {
public:
    enum class Direction { None, Up, Down, Left, Right };

    int LookingRoomIndex = 0;
    Ref<SceneObject> main_camera;

    /// Up shows the floor below.
    void SwitchRoom(Direction direction);
    void ShowRoom(int index);

    void OnPress(const PointerEvent&) override {}
    void OnRelease(const PointerEvent& pointer) override;
};
