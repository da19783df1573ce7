/*
 * Runs the popup in which one skill of a monster is raised with shards. Open picks the skill,
 * fills the popup and follows the monster. The level-up button merely hands the wish to
 * GrowthRequests; new texts and the animation come from the callback given to Follow, which
 * compares the level with the former record. SetSkillInfo redraws everything from current data, so
 * it can run at any time once monster, base data and index are set.
 */
#include "screens/monsters/growth/SkillLevelingUp.h"

#include <fmt/format.h>

#include "core/SoundBase.h"
#include "core/art/ScreenFigure.h"
#include "core/art/TextColours.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "core/state/Items.h"
#include "net/ServerRequest.h"
#include "platform/animation/Tween.h"
#include "platform/object/Time.h"
#include "protocol/GrowthRules.h"
#include "screens/monsters/MonsterSteps.h"
#include "screens/monsters/MonsterWindow.h"
#include "screens/monsters/growth/ChangePersonalityPopup.h"
#include "screens/monsters/growth/GetMonsterShardPopup.h"
#include "screens/monsters/growth/GrowthRequests.h"
#include "skills/SkillManager.h"
#include "skills/SkillText.h"

SCENE_COMPONENT(SkillLevelingUp, Popup, Flare, SkillIcon, SkillName, SkillLevel_Before, SkillInfo_Before,
                SkillLevel_After, SkillInfo_After, MonsterShard, NeedSkillPoint, TotalSkillPoint, OkBtn,
                ChangePersonalityBtn, MaxLevelDontShow, MaxLevelText, Btn_SkillLevelUp, Btn_GetShards,
                Btn_ChangePersonalityPopup, Btn_CloseSkillPopUp)

namespace {

constexpr float kLightZoom = 130;
constexpr float kIconScale = 1.5f, kIconSeconds = 0.5f;
constexpr float kTextDelaySeconds = 0.29f, kTextSeconds = 0.15f;

}  // namespace

void SkillLevelingUp::Open(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData, int skill) {
    const auto& skills = monster->SkillSerialNumbers;
    const auto place = static_cast<std::size_t>(skill);
    // Nothing opens for an empty place, whose serial number is 0, or one out of range. A negative
    // `skill` becomes a huge unsigned number in the cast and is refused as well. SetSkillInfo
    // later uses the same index unchecked.
    if (place >= skills.size() || skills[place] == 0) return;
    auto* popup = Templates::Create("skill-growth", *PopUpManager::Instance()->ShardCanvas).Get<SkillLevelingUp>();
    popup->MonsterItem = std::move(monster);
    popup->BaseData = std::move(baseData);
    popup->index = skill;
    popup->SetSkillInfo();
    Follow(popup->MonsterItem, *popup, [popup, place](const ::MonsterItem& before) {
        popup->SetSkillInfo();
        // Only a higher level of this very skill is celebrated: 3 to 4 plays the animation, while
        // any other change to the monster just refreshes the texts.
        if (popup->SkillLevel() > before.SkillLevels.at(place)) popup->SkillLevelupAnimation();
    });
    PopupMotion::Open(*popup->Popup);
    MonsterSteps::Taken().Raise(MonsterStep::SkillOpened);
}

void SkillLevelingUp::OnCreate() {
    SingletonTool::OnCreate();
    // The shard count isn't part of the followed monster, so the popup redraws on this signal too.
    ServerRequest::Stored().Subscribe(*this, [this] { SetSkillInfo(); });
}

int SkillLevelingUp::SkillLevel() const {
    return MonsterItem->SkillLevels.at(static_cast<std::size_t>(index));
}

void SkillLevelingUp::SetSkillInfo() {
    auto& skills = *SkillManager::Instance();
    const int serial = MonsterItem->SkillSerialNumbers[static_cast<std::size_t>(index)];
    const int level = SkillLevel();
    const bool isHighest = level >= GrowthRules::kHighestSkillLevel;

    SkillIcon->picture = skills.GetSkillSprite(serial, 1);
    SkillName->text = skills.GetSkillName(serial, level);
    SkillLevel_Before->text = fmt::format("Lv. {}", level);
    SkillLevel_After->text = fmt::format("Lv. {}", level + 1);
    const std::string now = skills.GetSkillDescription(serial, level);
    // At the highest level there is no next description to ask for. The current one is then
    // compared with itself.
    const std::string next = isHighest ? now : skills.GetSkillDescription(serial, level + 1);
    SkillInfo_Before->text = SkillText::Compared(now, next);
    SkillInfo_After->text = SkillText::Compared(next, now);

    MaxLevelDontShow->SetShown(!isHighest);
    MaxLevelText->SetShown(isHighest);
    OkBtn->SetShown(!isHighest);
    ChangePersonalityBtn->SetShown(index == GrowthRules::kPersonality);
    MonsterShard->picture = BaseData->SpriteAddress;
    const int price = GrowthRules::CheckSkillLevelUp(level);
    NeedSkillPoint->text = std::to_string(price);
    // Exactly enough shards are affordable, in line with the check in Btn_SkillLevelUp.
    NeedSkillPoint->colour = price <= Shards() ? TextColours::kAffordable : TextColours::kTooDear;
    TotalSkillPoint->text = Terms::Fill("Monsters/OwnedShards", "xx", std::to_string(Shards()));
}

int SkillLevelingUp::Shards() const {
    // Shards are counted like other items, under a number derived from the monster's number.
    // Monsters with the same number therefore draw on the same stock.
    return DataStorageHandler::GetItemValue(GrowthRules::ShardOf(MonsterItem->MonsterNo));
}

void SkillLevelingUp::Btn_GetShards() {
    GetMonsterShardPopup::Open(*MonsterItem);
}

void SkillLevelingUp::Btn_SkillLevelUp() {
    // Ignores taps while the icon is still bouncing from the last level-up. An animation begun at
    // second 10 blocks them until 10.5.
    if (Time::RealNow() < shinesUntil) return;
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    // With too few shards the button leads to the popup for getting more instead of sending a
    // request.
    if (Shards() < GrowthRules::CheckSkillLevelUp(SkillLevel())) return Btn_GetShards();
    GrowthRequests::HTTP_SetMonsterSkillLevelUp(MonsterItem, index);
}

// Expects SetSkillInfo to have run already, as it does in the callback of Open, so that the texts
// fading in show the new level.
void SkillLevelingUp::SkillLevelupAnimation() {
    SoundBase::PlaySound(SoundBase::MonsterLevelingUp);
    shinesUntil = Time::RealNow() + kIconSeconds;
    // Hidden first, so that showing it is a real change even if it is still up from the last
    // level-up.
    Flare->SetShown(false);
    Flare->SetShown(true);
    SceneObject& icon = SkillIcon->Object();
    ScreenFigure::PlayEffect(icon, "summon_skill_particle", kLightZoom);
    // The icon jumps to one and a half times its size, and the tween brings it back to 1.
    icon.SetScale(kIconScale);
    Tween::Scale(icon, 1, kIconSeconds).Ease(Ease::OutBounce).OnRealTime();
    for (Text* text : {SkillInfo_Before.Get(), SkillInfo_After.Get()}) {
        text->colour.a = 0;
        // The texts stay invisible for 0.29 seconds and are back at 0.44, before the button
        // answers again at 0.5. Real time keeps this in step with `shinesUntil`.
        Tween::Alpha(*text, 1, kTextSeconds).Delay(kTextDelaySeconds).OnRealTime();
    }
    MonsterSteps::Taken().Raise(MonsterStep::SkillLevelUpConfirmed);
}

void SkillLevelingUp::Btn_ChangePersonalityPopup() {
    ChangePersonalityPopup::Open(MonsterItem, BaseData);
}

void SkillLevelingUp::Btn_CloseSkillPopUp() {
    // The object is destroyed in the callback handed to Close, not right away, as the motion still
    // works on its popup.
    PopupMotion::Close(*Popup, [this] { Object().Destroy(); });
}
