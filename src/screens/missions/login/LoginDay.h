#pragma once

#include "missions/records/Mission.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class GetItem;

/// A day of the login calendar.
class LoginDay : public Component {
public:
    ::Mission Mission;

    Ref<GetItem> RewardItem;
    Ref<Text> DayText;
    Ref<Text> Name;
    Ref<SceneObject> GetMask;
    Ref<SceneObject> FrameEffect;

    void SetLoginDaysInfo(const ::Mission& mission);
};
