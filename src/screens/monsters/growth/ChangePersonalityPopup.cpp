/*
 * Lets the player choose a hammer and strike a monster with it, which gives the monster another
 * personality. Open hands the popup its monster and fills the list; a tap on a slot comes back
 * through SelectHammer, and the use button sends the choice to GrowthRequests. The list is built
 * anew when the followed monster changes, so the choice is kept in SelectHammerID and not in the
 * slots. After success the animation plays and the popup destroys itself.
 */
#include "screens/monsters/growth/ChangePersonalityPopup.h"

#include <algorithm>

#include "cards/MonsterAvatar.h"
#include "core/SoundBase.h"
#include "core/art/ScreenFigure.h"
#include "core/art/TextColours.h"
#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "core/state/Items.h"
#include "monsters/Hammers.h"
#include "platform/animation/Tween.h"
#include "protocol/GrowthRules.h"
#include "protocol/ItemNumbers.h"
#include "screens/monsters/MonsterWindow.h"
#include "screens/monsters/growth/GrowthRequests.h"
#include "screens/monsters/growth/HammerSlot.h"
#include "screens/monsters/growth/SkillLevelingUp.h"
#include "skills/SkillManager.h"
#include "skills/SkillText.h"

SCENE_COMPONENT(ChangePersonalityPopup, Popup, ChoosePrompt, Content, Hammer, HammerName, HammerIcon, HammerInfo,
                UseBtn, ChangePersonalityAni, HammerImage, MonsterAvatar, Btn_UseHammerToChangePersonality,
                Btn_ClosePopup)

namespace {

constexpr float kSwingSeconds = 0.34f;
constexpr float kAnimationSeconds = 1.5f;
constexpr float kLightZoom = 240;

}  // namespace

void ChangePersonalityPopup::Open(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData) {
    auto* popup =
        Templates::Create("monster-hammers", *PopUpManager::Instance()->ShardCanvas).Get<ChangePersonalityPopup>();
    popup->MonsterItem = std::move(monster);
    popup->BaseData = std::move(baseData);
    // Monster and base data must be in place before this, because SetHammerSlot reads the
    // monster's personality.
    popup->SetHammerSlot();
    Follow(popup->MonsterItem, *popup, [popup](const ::MonsterItem&) { popup->SetHammerSlot(); });
    PopupMotion::Open(*popup->Popup);
}

void ChangePersonalityPopup::SetHammerSlot() {
    const int personality = MonsterItem->SkillSerialNumbers.at(GrowthRules::kPersonality);
    if (Hammers::SkillOf(SelectHammerID) == personality) SelectHammerID = 0;  // it has struck meanwhile
    Content->DestroyChildren();
    for (int item = ItemNumbers::kFirstHammer; item <= ItemNumbers::kLastHammer; ++item) {
        auto* slot = Hammer.Create(*Content).Get<HammerSlot>();
        slot->SetHammer(item, Hammers::SkillOf(item) == personality);
        // The old slots are gone, so the mark is set again from the remembered number; with 0 no
        // slot gets it.
        slot->SetIsSelectTab(item == SelectHammerID);
    }
    UseBtn->isUnready = !HasHammer();
}

// Both halves are needed: 0 means that nothing is chosen, and a hammer with none in stock can
// still be chosen in the list.
bool ChangePersonalityPopup::HasHammer() const {
    return SelectHammerID != 0 && DataStorageHandler::GetItemValue(SelectHammerID) > 0;
}

void ChangePersonalityPopup::SelectHammer(HammerSlot& slot) {
    SelectHammerID = slot.ItemID;
    for (SceneObject* hammer : Content->Children()) hammer->Get<HammerSlot>()->SetIsSelectTab(hammer == &slot.Object());
    ChoosePrompt->SetShown(false);
    HammerName->text = slot.ItemName->text;
    HammerIcon->picture = slot.ItemIcon->picture;
    HammerInfo->text = SkillText::InColour(
        SkillManager::Instance()->GetSkillDescription(Hammers::SkillOf(SelectHammerID), 1), TextColours::kRed);
    UseBtn->isUnready = !HasHammer();
}

void ChangePersonalityPopup::Btn_UseHammerToChangePersonality() {
    if (!HasHammer()) return Message::Show(Terms::Find("MonsterInfoScene/MonsterInfoScene_NoChooseHammer"));
    // The popup itself is the owner of the request, because the callback uses its members.
    GrowthRequests::PHP_UseHammerItem(*this, MonsterItem, SelectHammerID, [this] { ShowChangePersonalityAnimation(); });
}

/// The hammer comes down, light breaks out, and the monster is somebody else.
void ChangePersonalityPopup::ShowChangePersonalityAnimation() {
    ChangePersonalityAni->SetShown(true);
    MonsterAvatar->SetAvatar(*BaseData);
    Tween::Rotation(*HammerImage, 70, kSwingSeconds).Ease(Ease::InBack).OnRealTime().Then([this] {
        SoundBase::PlaySound(SoundBase::Attack_Hit);
        SoundBase::PlaySound(SoundBase::MonsterBreakThrough);
        SceneObject& portrait = MonsterAvatar->Object();
        ScreenFigure::PlayEffect(*ChangePersonalityAni, "personality_skill_explosion", kLightZoom);
        portrait.SetScale(portrait.Scale() * 0.85f);
        // A portrait of scale 1 was just drawn in to 0.85, and 0.85 / 0.85 leads it back to 1.
        // Dividing the present scale keeps whatever size the portrait had before.
        Tween::Scale(portrait, portrait.Scale() / 0.85f, kSwingSeconds).Ease(Ease::OutElastic).OnRealTime();
    });
    // This starts together with the swing, not after it: of the 1.5 seconds about 1.16 are left
    // once the hammer has landed after 0.34.
    Tween::Call(*this, kAnimationSeconds, [this] {
        if (auto* skill = SkillLevelingUp::Instance()) skill->Btn_CloseSkillPopUp();
        Object().Destroy();
    });
}

void ChangePersonalityPopup::Btn_ClosePopup() {
    PopupMotion::Close(*Popup, [this] { Object().Destroy(); });
}
