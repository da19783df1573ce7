#pragma once

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// What all treasures on the pedestals do together.
class InfoDetail : public Component {
public:
    Ref<SceneObject> InfoDetailPopUp;
    Ref<Text> Content;

    static void Open();
    void Btn_ClosePopup();
};
