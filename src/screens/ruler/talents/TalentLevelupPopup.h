/*
 * Declares the window that announces a risen talent and fades in step by step.
 */
#pragma once

#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// Which talent has risen, and how far.
class TalentLevelupPopup : public Component {
public:
    Ref<AlphaGroup> Group;
    Ref<Image> TalentImage;
    Ref<Text> TalentName;
    Ref<Text> TalentAbility;
    // Also the gate for closing: while it is hidden, Btn_ClosePopup ignores taps.
    Ref<SceneObject> TouchToClose;

    static void Open(int talent);
    void Btn_ClosePopup();

private:
    Routine SetPopupAnimation();
};
