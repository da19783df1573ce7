#pragma once

#include <string>
#include <string_view>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"

/// A ruler that can be raided: who it is, how strong, and which of its floors is next.
class PlayerInfoList : public Component {
public:
    /// What a raid on it costs.
    enum AttackFlag { Ticket, Free, Cleared };

    Ref<Text> DruvanName;
    Ref<Text> TotalAttack;
    Ref<Image> DruvanIcon;
    Ref<SceneObject> DruvanFloorImage;
    Ref<Text> FloorNoText;
    Ref<SceneObject> ClearMark;
    Ref<Button> SelectBtn;

    std::string UserID;
    int FloorNo = 0;
    int TotalFloor = 1;
    int AttackFlag = Ticket;

    /// "user id,name,floor,floors,strength,attack flag,costume". Throws when a number can't be read.
    void SetPlayerInfoList(std::string_view row);

    void Btn_ChooseThisPlayer();

private:
    void SetFloorText();
};
