#pragma once

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "screens/missions/patrol/GetOfflineItem.h"

/// Two hours of patrol at once, for lives or for a video.
class QuickPatrolPopup : public Component {
public:
    Ref<SceneObject> Popup;
    Ref<SceneObject> Content;
    Ref<SceneObject> AdsBtn;
    Ref<SceneObject> LifeBtn;
    Ref<Text> LifeRemainText;

    void Open(const GetOfflineItem& batch);
    void Close();

    void Btn_AdsGetOfflineItem();
    void Btn_LifeGetOfflineItem();
};
