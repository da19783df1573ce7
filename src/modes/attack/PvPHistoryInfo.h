#pragma once

#include <string>
#include <string_view>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// Somebody who raided the player's dungeon, how that ended, and the way to pay it back.
class PvPHistoryInfo : public Component {
public:
    Ref<Text> Name;
    Ref<Image> DruvanIcon;
    // How the player's defence ended.
    Ref<SceneObject> WinImage;
    Ref<SceneObject> LoseImage;
    Ref<SceneObject> ChallengeBtn;

    std::string UserID;

    /// "user id,name,seconds,avenged,costume". Throws when a number can't be read.
    void SetPVPHistoryList(std::string_view row);

    void Btn_RevangeUser();
};
