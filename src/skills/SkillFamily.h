#pragma once

#include <initializer_list>
#include <string_view>
#include <vector>

#include "protocol/SkillContentType.h"

class CharacterCore;
class SkillTriggerEventHandler;
struct Skill;

/// What the skills of one kind do. Many kinds do nothing by themselves: their values strengthen the owner, or its clips
/// and other rules look for them.
struct SkillAction {
    SkillContentType kind{};
    void (*cast)(SkillTriggerEventHandler&) = nullptr;
    /// Whether it would reach anybody now and its caster is in the state that it asks for; at any time if there is
    /// none.
    bool (*canCast)(const CharacterCore& caster, const Skill& skill) = nullptr;
    /// It strikes or strengthens many at once: also in a crowd a wave of light shows who casts it.
    bool isForMany = false;
    /// In a crowd its caster is seen to run to a target that is far, and strikes it there.
    bool runsToTarget = false;
    /// When the owner falls. True keeps it alive.
    bool (*onDeath)(SkillTriggerEventHandler&) = nullptr;
    /// What is seen of it, loaded with its owner.
    std::vector<std::string_view> effects;
    /// Whoever has it takes no harm from these.
    std::vector<SkillContentType> blocks;
};

/// Each file of skills/families enrols its kinds in a constant of this class. The program doesn't start with two rows
/// for one kind.
class SkillFamily {
public:
    SkillFamily(std::initializer_list<SkillAction> actions);

    static const SkillAction& ActionOf(SkillContentType kind);
};
