#pragma once

#include <memory>
#include <span>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "skills/Skill.h"

/// One skill of a starter monster.
class TutorialSkillSlot : public Component {
public:
    std::shared_ptr<const ::Skill> Skill;
    int SkillNo = 0;
    Ref<Image> SkillImage;
    Ref<Text> SkillName;
    Ref<Text> SkillInfo;

    /// The skill at that place of the list; a shorter list leaves the slot as it is.
    void SetTutorialMonsterSkillInfo(std::span<const int> serialNumbers, int index);
};
