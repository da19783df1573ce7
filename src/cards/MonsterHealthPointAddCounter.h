#pragma once

#include "platform/draw/Text.h"
#include "platform/object/Event.h"
#include "platform/object/SceneObject.h"

struct MonsterItem;

/// Counts on a monster's card how long it still has to rest after a fight.
class MonsterHealthPointAddCounter : public Component {
public:
    Ref<Text> ResurrectTimeText;
    /// Covers the card meanwhile.
    Ref<SceneObject> ResurrectingMask;

    /// The monster is well again; who lists it fills the list anew.
    Event<> Recovered;

    void EnableResurrectTime(const MonsterItem& monster);
    void DisableResurrectTime();

    void OnShow() override;

    /// "1:05:09"
    static std::string TimeText(float seconds);

private:
    Routine Count();

    bool CountingResurrectTime = false;
    float remaining = 0, longest = 0;  // seconds
    RoutineHandle counting;
};
