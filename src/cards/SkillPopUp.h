#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class SkillSlot;

/// Explains a skill as it is, with nothing to change.
class SkillPopUp : public Component {
public:
    Ref<SceneObject> Popup;
    Ref<Image> SkillIcon;
    Ref<Text> SkillName;
    Ref<Text> SkillLevel;
    Ref<Text> SkillInfo;

    static void Open(const SkillSlot& line);
    void Btn_CloseSkillPopUp();
};
