/*
 * Opens a pop-up that copies icon, name and level from a skill slot, and destroys it through the
 * callback of its closing motion. What is copied doesn't follow later changes of the slot.
 */
#include "cards/SkillPopUp.h"

#include "cards/SkillSlot.h"
#include "core/art/TextColours.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "skills/Skill.h"
#include "skills/SkillText.h"

SCENE_COMPONENT(SkillPopUp, Popup, SkillIcon, SkillName, SkillLevel, SkillInfo, Btn_CloseSkillPopUp)

void SkillPopUp::Open(const SkillSlot& line) {
    SceneObject& object = Templates::Create("skill-popup", *PopUpManager::Instance()->TargetCanvas);
    auto* popup = object.Get<SkillPopUp>();
    popup->SkillIcon->picture = line.SkillImage->picture;
    popup->SkillName->text = line.SkillName->text;
    popup->SkillLevel->text = line.SkillLevel->text;
    // A slot with a skill gives its raw description, coloured anew, as the slot's own text already
    // carries another colour. A slot filled by ShowText has no such source, so its text is taken
    // as it stands.
    popup->SkillInfo->text =
        line.Skill ? SkillText::InColour(line.Skill->SkillDescription, TextColours::kGold) : line.SkillInfo->text;
    PopupMotion::Open(*popup->Popup);
}

void SkillPopUp::Btn_CloseSkillPopUp() {
    PopupMotion::Close(*Popup, [this] { Object().Destroy(); });
}
