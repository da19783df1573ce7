#pragma once

#include <string_view>

#include "platform/object/SceneObject.h"

/// A box that only explains something; its text stands in its template.
class InfoPopup : public Component {
public:
    Ref<SceneObject> Popup;

    static void Open(std::string_view templateName);
    void Btn_ClosePopup();
};
