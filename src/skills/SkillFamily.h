#pragma once

#include <initializer_list>
#include <string_view>
#include <vector>

#include "protocol/SkillContentType.h"

class SkillTriggerEventHandler;

/// What the skills of one kind do. Many kinds do nothing by themselves: their values strengthen the owner, or its clips
/// and other rules look for them.
struct SkillAction {
    SkillContentType kind{};
    void (*cast)(SkillTriggerEventHandler&) = nullptr;
    /// When the owner falls. True keeps it alive.
    bool (*onDeath)(SkillTriggerEventHandler&) = nullptr;
    /// What is seen of it, loaded with its owner.
    std::vector<std::string_view> effects;
};

/// Each file of skills/families enrols its kinds in a constant of this class.
class SkillFamily {
public:
    SkillFamily(std::initializer_list<SkillAction> actions);

    static const SkillAction& ActionOf(SkillContentType kind);
};
