#pragma once

#include <memory>

#include "core/records/GameStageMode.h"
#include "core/records/MonsterItem.h"
#include "platform/object/Component.h"

class CharacterCore;

/// A place on a floor where one monster stands.
class CharacterStandBase : public Component {
public:
    int MonsterNo = 0;  ///< 0 when it is empty
    std::shared_ptr<::MonsterItem> MonsterItem;
    int RoomIndex = 0;
    ::GameStageMode GameStageMode{};
    int CharacterStandBaseIndex = 0;  ///< from 1
    Ref<::CharacterCore> CharacterCore;
};
