/*
 * Writes a monster's details into a card and decides what a tap on a skill does. ShowKind writes
 * the basics; ShowMonster builds on it with the monster's own level, stats and skills.
 * ShowNewMonster and ShowLearningMonster call ShowMonster first and then replace parts of it, so
 * the order of their steps matters.
 */
#include "cards/MonsterSheet.h"

#include <fmt/format.h>

#include "cards/MonsterAvatar.h"
#include "cards/SkillPopUp.h"
#include "cards/SkillSlot.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "monsters/MonsterStats.h"
#include "protocol/GrowthRules.h"

SCENE_COMPONENT(MonsterSheet, MonsterAvatar, Name, Intro, Level, Hp, Attack, Defense, Evasion, SkillSlots)

void MonsterSheet::OnCreate() {
    // Each handler captures its index by value, as the loop variable is gone when the tap comes.
    for (int index = 0; index < static_cast<int>(SkillSlots.size()); ++index)
        SkillSlots[static_cast<std::size_t>(index)]->Opened.Subscribe(*this, [this, index] { OpenSkill(index); });
}

void MonsterSheet::OpenSkill(int index) {
    const SkillSlot& skill = *SkillSlots[static_cast<std::size_t>(index)];
    // While learning, the tap is only passed on. Otherwise a slot with an empty name has nothing
    // to explain and stays silent.
    if (isLearning)
        LearningSkillOpened.Raise(index);
    else if (!skill.SkillName->text.empty())
        SkillPopUp::Open(skill);
}

void MonsterSheet::ShowKind(const BaseData& kind, std::string level) {
    if (MonsterAvatar) MonsterAvatar->SetAvatar(kind);
    Name->text = kind.Name;
    Intro->text = kind.Intro;
    Level->text = std::move(level);
    ShowStats({kind.HealthPoint, kind.Attack, kind.Defense, kind.Evasion});
}

void MonsterSheet::ShowMonster(const BaseData& kind, const MonsterItem& monster, bool isPlayers) {
    ShowKind(kind, fmt::format("Lv {}/{}", monster.Level, GrowthRules::LevelMax(monster.Level)));
    // These replace the kind's plain stats that ShowKind has just written.
    ShowStats(MonsterStats::Of(kind, monster, isPlayers));
    ShowSkills(monster, &SkillSlot::SetGachaResultMonsterSkillInfo);
}

void MonsterSheet::ShowNewMonster(const BaseData& kind, const MonsterItem& monster) {
    ShowMonster(kind, monster);
    // This must follow ShowMonster, whose SetAvatar may set the usual picture. Unlike ShowKind, it
    // needs a portrait on the card.
    MonsterAvatar->MonsterImage->picture = ::MonsterAvatar::CloseUp(kind);
}

void MonsterSheet::ShowLearningMonster(const BaseData& kind, const MonsterItem& monster) {
    ShowMonster(kind, monster);
    // A second pass over the same slots, as only SetSkillInfo can show the level-up button.
    ShowSkills(monster, &SkillSlot::SetSkillInfo);
    isLearning = true;
}

void MonsterSheet::ShowSkills(const MonsterItem& monster, void (SkillSlot::*show)(const MonsterItem&, int)) {
    for (int index = 0; index < static_cast<int>(SkillSlots.size()); ++index)
        (*SkillSlots[static_cast<std::size_t>(index)].*show)(monster, index);
}

void MonsterSheet::ShowStats(const MonsterStats& stats) {
    // The cast cuts off the fraction, so 12.9 is shown as 12.
    const auto show = [](Text& text, float value) { text.text = std::to_string(static_cast<int>(value)); };
    show(*Hp, stats.HealthPoint);
    show(*Attack, stats.Attack);
    show(*Defense, stats.Defense);
    show(*Evasion, stats.Evasion);
}
