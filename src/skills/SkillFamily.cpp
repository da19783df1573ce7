#include "skills/SkillFamily.h"

#include <map>

namespace {

/// Filled before the program starts, in whatever order.
std::map<SkillContentType, SkillAction>& Actions() {
    static std::map<SkillContentType, SkillAction> actions;
    return actions;
}

}  // namespace

SkillFamily::SkillFamily(std::initializer_list<SkillAction> actions) {
    for (const SkillAction& action : actions) Actions()[action.kind] = action;
}

const SkillAction& SkillFamily::ActionOf(SkillContentType kind) {
    static const SkillAction none;
    const auto found = Actions().find(kind);
    return found == Actions().end() ? none : found->second;
}
