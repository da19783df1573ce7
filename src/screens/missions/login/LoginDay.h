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
    /// Where a monster stands that is the gift, if there is room.
    Ref<SceneObject> Figure;
    Ref<SceneObject> GetMask;
    Ref<SceneObject> FrameEffect;

    void SetLoginDaysInfo(const ::Mission& mission);
};
