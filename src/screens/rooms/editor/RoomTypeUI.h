#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// The card of a room type in the editor.
class RoomTypeUI : public Component {
public:
    int RoomType = 1;
    Ref<SceneObject> Button_RoomType_Select;
    /// Over a type that the player doesn't own.
    Ref<SceneObject> Button_RoomType_LockMask;
    Ref<Text> Name;
    Ref<Text> StandBases;

    void OnCreate() override;
};
