#pragma once

#include <initializer_list>

#include "skills/SkillContentType.h"

class SkillTriggerEventHandler;

/// What the skills of one kind do. Many kinds do nothing by themselves: their values strengthen the owner, or its clips
/// and other rules look for them.
struct SkillAction {
    SkillContentType kind{};
    void (*cast)(SkillTriggerEventHandler&) = nullptr;
    /// When the owner falls. True keeps it alive.
    bool (*onDeath)(SkillTriggerEventHandler&) = nullptr;
};

/// Each file of skills/families enrols its kinds: `const SkillFamily kFamily = {{SkillContentType::Cheer,
/// ExecuteCheer}};`
class SkillFamily {
public:
    SkillFamily(std::initializer_list<SkillAction> actions);

    static const SkillAction& ActionOf(SkillContentType kind);
};
