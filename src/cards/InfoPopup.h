#pragma once

#include <string_view>

#include "platform/object/SceneObject.h"

/// A box that only explains something; its text stands in its template.
class InfoPopup : public Component {
public:
    Ref<SceneObject> Popup;

    /// The new box, for texts that its template can't know.
    static SceneObject& Open(std::string_view templateName);
    void Btn_ClosePopup();
};
