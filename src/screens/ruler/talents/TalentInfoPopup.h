#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

struct TalentKind;

/// What a talent does now and at its next level.
class TalentInfoPopup : public Component {
public:
    Ref<SceneObject> Popup;
    Ref<Image> TalentIcon;
    Ref<Text> TalentTitle;
    Ref<Text> NowLevel;
    Ref<Text> NextLevel;
    Ref<Text> NowLevelInfo;
    Ref<Text> NextLevelInfo;
    /// Hidden at the highest level.
    Ref<SceneObject> MaxLevelDontShow;
    Ref<SceneObject> MaxLevelContent;

    static void Open(int talent);
    /// What a level brings, the number in red.
    static std::string Effect(const TalentKind& talent, int level);

    void Btn_ClosePopup();
};
