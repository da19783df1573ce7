#pragma once

#include <memory>
#include <span>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/Event.h"
#include "platform/object/SceneObject.h"

struct MonsterItem;
struct Skill;

/// One skill of a monster: its sign, its level and what it does.
class SkillSlot : public Component {
public:
    std::shared_ptr<const ::Skill> Skill;

    Ref<Image> SkillImage;
    Ref<Text> SkillName;
    Ref<Text> SkillInfo;
    Ref<Text> SkillLevel;
    /// The player owns enough shards for the next level.
    Ref<SceneObject> LevelUpButton;

    Event<> Opened;

    /// Of the player's own monster, which can still learn.
    void SetSkillInfo(const MonsterItem& monster, int index);
    void SetGachaResultMonsterSkillInfo(const MonsterItem& monster, int index);
    /// As a new monster of the kind has it.
    void SetAlbumSkillInfo(std::span<const int> skillSerialNumbers, int index);
    /// For what no table of skills holds.
    void ShowText(const Picture& picture, const std::string& name, const std::string& info);

    void Btn_Open();

private:
    bool ShowSkill(int serialNumber, int level);
};
