/*
 * Fills one skill slot from a monster's lists, a kind's list or plain text. The public setters
 * pick serial number and level by index and pass them to ShowSkill, which looks the skill up and
 * draws it through ShowText. SetSkillInfo alone may then show the level-up button.
 */
#include "cards/SkillSlot.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/SoundBase.h"
#include "core/art/TextColours.h"
#include "core/records/MonsterItem.h"
#include "core/state/Items.h"
#include "protocol/GrowthRules.h"
#include "skills/SkillManager.h"
#include "skills/SkillText.h"

SCENE_COMPONENT(SkillSlot, SkillImage, SkillName, SkillInfo, SkillLevel, LevelUpButton, Btn_Open)

namespace {

// Lists may be shorter than the card has slots; the fallback fills in. The index must not be
// negative.
int EntryOr(std::span<const int> list, int index, int fallback) {
    return index < static_cast<int>(list.size()) ? list[static_cast<std::size_t>(index)] : fallback;
}

}  // namespace

bool SkillSlot::ShowSkill(int serialNumber, int level) {
    // Serial number 0 means no skill. The lookup starts at level 1, though the label below shows
    // the level as given: level 0 reads "Lv. 0" with the text of level 1.
    Skill = serialNumber == 0 ? nullptr : SkillManager::Instance()->GetSkill(serialNumber, std::max(level, 1));
    if (!Skill) return false;
    ShowText(Skill->SkillIconAddress, Skill->SkillName,
             SkillText::InColour(Skill->SkillDescription, TextColours::kRust));
    // This must follow ShowText, which clears the level.
    SkillLevel->text = fmt::format("Lv. {}", level);
    return true;
}

void SkillSlot::ShowText(const Picture& picture, const std::string& name, const std::string& info) {
    SkillImage->picture = picture;
    SkillName->text = name;
    SkillInfo->text = info;
    SkillLevel->text.clear();
    LevelUpButton->SetShown(false);
}

void SkillSlot::SetSkillInfo(const MonsterItem& monster, int index) {
    // A stored level above the highest is shown as the highest.
    const int level = std::min(EntryOr(monster.SkillLevels, index, 1), GrowthRules::kHighestSkillLevel);
    if (!ShowSkill(EntryOr(monster.SkillSerialNumbers, index, 0), level)) return;
    const int shards = DataStorageHandler::GetItemValue(GrowthRules::ShardOf(monster.MonsterNo));
    // ShowText has hidden the button, so it appears only if a level is left and the shards cover
    // its price.
    LevelUpButton->SetShown(level < GrowthRules::kHighestSkillLevel && shards >= GrowthRules::CheckSkillLevelUp(level));
}

void SkillSlot::SetGachaResultMonsterSkillInfo(const MonsterItem& monster, int index) {
    ShowSkill(EntryOr(monster.SkillSerialNumbers, index, 0), EntryOr(monster.SkillLevels, index, 1));
}

void SkillSlot::SetAlbumSkillInfo(std::span<const int> skillSerialNumbers, int index) {
    ShowSkill(EntryOr(skillSerialNumbers, index, 0), 1);
}

void SkillSlot::Btn_Open() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    Opened.Raise();
}
