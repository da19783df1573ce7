/*
 * Keeps one monster together with its picture and level, and reports a tap through Chosen;
 * highlighting is left to whoever listens.
 */
#pragma once

#include <memory>

#include "core/records/MonsterItem.h"
#include "platform/draw/Text.h"
#include "platform/object/Event.h"
#include "platform/object/SceneObject.h"

class MonsterAvatar;

/// A defender in the details of a ruler.
class PvP_MonsterSlot : public Component {
public:
    // The leading :: is needed because the member hides the class of the same name.
    Ref<::MonsterAvatar> MonsterAvatar;
    Ref<Text> Level;
    Ref<SceneObject> SelectBg;

    std::shared_ptr<::MonsterItem> MonsterItem;
    Event<PvP_MonsterSlot&> Chosen;

    void SetMonster(std::shared_ptr<::MonsterItem> monster);
    void SetIsSelectTab(bool selected);

    void Btn_Selected() { Chosen.Raise(*this); }
};
