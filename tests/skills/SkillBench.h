#pragma once

#include <fmt/format.h>

#include "combat/CharacterCore.h"
#include "fight/FightBench.h"
#include "fight/Kinds.h"
#include "platform/TestStage.h"
#include "skills/SkillTriggerEventHandler.h"

/// A monster above two heroes, one in its reach and one farther down. They stand still and strike only with skills.
/// Attacks are 100, nobody has armour.
struct SkillBench : TestStage {
    static BaseData Statue(int number, std::string figure) {
        BaseData kind = Kind(number, std::move(figure));
        kind.HealthPoint = 20000;
        kind.Attack = 100;
        kind.Defense = 0;
        kind.MoveSpeed = kind.RunSpeed = 0;
        kind.AttackInterval = 1e6f;
        return kind;
    }

    FightBench bench{1};
    CharacterCore& monster = bench.AddMonster(Statue(2, "monster/2"), {0, -3});
    CharacterCore& near = bench.PutHero(Statue(2, "hero/2"), {0, -4});
    CharacterCore& far = bench.PutHero(Statue(2, "hero/2"), {0, -6.5f});

    SkillBench() {
        monster.TargetCharacterCore = &near;
        near.TargetCharacterCore = far.TargetCharacterCore = &monster;
    }

    /// As in a skill's line.
    struct Values {
        std::string_view boost = "0";
        std::string_view projectile = "0";  // size, speed, quantity
        std::string_view area = "0";        // size, seconds
        std::string_view damage = "0";      // percent, true percent, delay, then chance, status, seconds and value
        std::string_view summon = "0";
    };
    /// Nothing fires it, and it needs no clip.
    static std::shared_ptr<Skill> Make(SkillContentType kind, const Values& values) {
        auto skill = std::make_shared<Skill>();
        skill->SkillTrigger.SkillTriggerCondition = SkillTriggerCondition::Passive;
        skill->NeedCastingAction = false;
        skill->SkillContent = SkillContent(fmt::format("{};{};{};{};{};{}", static_cast<int>(kind), values.boost,
                                                       values.projectile, values.area, values.damage, values.summon));
        return skill;
    }
    static SkillTriggerEventHandler& Give(CharacterCore& fighter, std::shared_ptr<Skill> skill) {
        fighter.skills.push_back(skill);
        auto& handler = fighter.Object().Add<SkillTriggerEventHandler>();
        handler.InitializedSkillSetting(std::move(skill), fighter);
        return handler;
    }
    static SkillTriggerEventHandler& Give(CharacterCore& fighter, SkillContentType kind, const Values& values) {
        return Give(fighter, Make(kind, values));
    }

    static float Lost(const CharacterCore& fighter) {
        return fighter.baseAbility.MaxHealthpoint - fighter.baseAbility.Healthpoint();
    }
};
