/*
 * On start the first child of Members is selected as if it had been tapped, and that avatar calls
 * back into ShowMonster, which fills the texts, the type picture and both skill slots.
 */
#include "tutorials/StarterTeam.h"

#include "core/BaseDataLoadingHandler.h"
#include "core/records/DefaultSkills.h"
#include "platform/object/EnumNames.h"
#include "tutorials/TeamMemberAvatar.h"

SCENE_COMPONENT(StarterTeam, Members, NameText, IntroText, TypeImage, FirstSkill, SecondSkill)

void StarterTeam::OnStart() {
    Members->Child(0).Get<TeamMemberAvatar>()->Btn_Selected();
}

void StarterTeam::ShowMonster(int monsterNo) {
    // Without the base data nothing is touched, so the page keeps what it showed before.
    if (!BaseDataLoadingHandler::isInitialized()) return;
    const auto kind = BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monsterNo);
    NameText->text = kind->Name;
    IntroText->text = kind->Intro;
    TypeImage->picture = fmt::format("type/{}", EnumNames<CharacterType>::Of(kind->CharacterType));
    const std::vector<int> skills = DataStorageHandler::GetGeneralMonsterSkillNumbers(monsterNo);
    FirstSkill->SetTutorialMonsterSkillInfo(skills, 0);
    SecondSkill->SetTutorialMonsterSkillInfo(skills, 1);
}
