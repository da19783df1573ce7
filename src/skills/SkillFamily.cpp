/*
 * Keeps one registry from a skill's kind to its action. SkillFamily constants fill it as they are
 * constructed, and ActionOf looks kinds up.
 */
#include "skills/SkillFamily.h"

#include <fmt/format.h>

#include <map>
#include <stdexcept>

#include "platform/object/EnumNames.h"

namespace {

/// Filled before the program starts, in whatever order.
std::map<SkillContentType, SkillAction>& Actions() {
    // Created at the first call, so it exists whichever family constant is initialised first.
    static std::map<SkillContentType, SkillAction> actions;
    return actions;
}

}  // namespace

SkillFamily::SkillFamily(std::initializer_list<SkillAction> actions) {
    for (const SkillAction& action : actions)
        if (!Actions().emplace(action.kind, action).second)
            throw std::logic_error(fmt::format("{} has two rows", EnumNames<SkillContentType>::Of(action.kind)));
}

const SkillAction& SkillFamily::ActionOf(SkillContentType kind) {
    // Kinds without a row share this empty action, so callers get a valid reference but must test
    // its function pointers.
    static const SkillAction none;
    const auto found = Actions().find(kind);
    return found == Actions().end() ? none : found->second;
}
