#pragma once

#include <cstdint>

#include "platform/object/SceneObject.h"

class Text;

enum class HubPlace : std::int32_t { PvP, Market, HeadHunting, Robbery, Trial };

/// The way to one of the hub's places. It is locked until the place is open, and shows once how it opens.
class HubEntry : public Component {
public:
    HubPlace Place{};
    Ref<SceneObject> Shade;  ///< over the picture, also while the lock springs
    Ref<SceneObject> Lock;
    Ref<::Text> Condition;  ///< what opens it
    Ref<SceneObject> Text;
    Ref<SceneObject> UnlockAnimation;

    /// The place has just opened: the hub shows it the next time.
    static void Announce(HubPlace place);
    static bool IsUnlocked(HubPlace place);
    /// Whoever wins it for the first time opens the place.
    static int Stage(HubPlace place);

    void OnShow() override;
    void OnStart() override;

private:
    Routine Open();
};
