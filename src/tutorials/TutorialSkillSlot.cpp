/*
 * Takes one skill number from a list, looks the skill up and shows its icon, name and coloured
 * description.
 */
#include "tutorials/TutorialSkillSlot.h"

#include "core/art/TextColours.h"
#include "skills/SkillManager.h"
#include "skills/SkillText.h"

SCENE_COMPONENT(TutorialSkillSlot, SkillImage, SkillName, SkillInfo)

void TutorialSkillSlot::SetTutorialMonsterSkillInfo(std::span<const int> serialNumbers, int index) {
    // A list of one skill has no index 1, so the second slot stops here.
    if (index >= static_cast<int>(serialNumbers.size())) return;
    SkillNo = serialNumbers[static_cast<std::size_t>(index)];
    Skill = SkillManager::Instance()->GetSkill(SkillNo, 1);
    if (!Skill) return;
    SkillImage->picture = Skill->SkillIconAddress;
    SkillName->text = Skill->SkillName;
    SkillInfo->text = SkillText::InColour(Skill->SkillDescription, TextColours::kRust);
}
