#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

struct BaseData;
struct MonsterItem;
struct MonsterStats;
class MonsterAvatar;
class SkillSlot;

/// What every card of details tells of a monster: portrait, name, level, strength and skills.
class MonsterSheet : public Component {
public:
    Ref<::MonsterAvatar> MonsterAvatar;
    Ref<Text> Name;
    Ref<Text> Intro;
    Ref<Text> Level;
    Ref<Text> Hp;
    Ref<Text> Attack;
    Ref<Text> Defense;
    Ref<Text> Evasion;
    std::vector<Ref<SkillSlot>> SkillSlots;

    /// A monster as its kind is born.
    void ShowKind(const BaseData& kind, std::string level);
    /// The player's own.
    void ShowMonster(const BaseData& kind, const MonsterItem& monster);

private:
    void ShowStats(const MonsterStats& stats);
};
