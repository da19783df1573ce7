#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/draw/Text.h"
#include "platform/object/Event.h"
#include "platform/object/SceneObject.h"

struct BaseData;
struct MonsterItem;
struct MonsterStats;
class MonsterAvatar;
class SkillSlot;

/// What every card of details tells of a monster: portrait, name, level, strength and skills.
class MonsterSheet : public Component {
public:
    Ref<::MonsterAvatar> MonsterAvatar;  ///< none where the monster itself stands
    Ref<Text> Name;
    Ref<Text> Intro;
    Ref<Text> Level;
    Ref<Text> Hp;
    Ref<Text> Attack;
    Ref<Text> Defense;
    Ref<Text> Evasion;
    std::vector<Ref<SkillSlot>> SkillSlots;
    /// A skill that can be raised was tapped; they count from 0. Any other explains itself.
    Event<int> LearningSkillOpened;

    void OnCreate() override;

    /// A monster as its kind is born; the skills stay as they are.
    void ShowKind(const BaseData& kind, std::string level);
    void ShowMonster(const BaseData& kind, const MonsterItem& monster, bool isPlayers = true);
    /// For a card with himself beside it: his portrait shows him from nearer.
    void ShowNewMonster(const BaseData& kind, const MonsterItem& monster);
    /// The monster, and which skills the player could raise.
    void ShowLearningMonster(const BaseData& kind, const MonsterItem& monster);

private:
    void OpenSkill(int index);
    void ShowStats(const MonsterStats& stats);
    void ShowSkills(const MonsterItem& monster, void (SkillSlot::*show)(const MonsterItem&, int));

    bool isLearning = false;
};
