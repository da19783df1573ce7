#pragma once

#include <vector>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "tutorials/TutorialSkillSlot.h"

/// A starter team's page: its two monsters, and what there is to know about the one that was tapped.
class StarterTeam : public Component {
public:
    /// Its children are the members' avatars.
    Ref<SceneObject> Members;
    Ref<Text> NameText;
    Ref<Text> IntroText;
    Ref<Image> TypeImage;
    Ref<TutorialSkillSlot> FirstSkill;
    Ref<TutorialSkillSlot> SecondSkill;

    void OnStart() override;

    void ShowMonster(int monsterNo);
};
