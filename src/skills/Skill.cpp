/*
 * Parses a skill from one line of text. Semicolons part the sections and commas the items within
 * them, so neither sign can occur inside a name or description. Skill reads the basics and the
 * casting values itself, then hands the third section to SkillTrigger and everything from the
 * fourth on to SkillContent.
 */
#include "skills/Skill.h"

#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

// Sets a minimum only: surplus parts are returned too, and the callers here ignore them.
std::vector<std::string_view> AtLeast(std::size_t count, std::string_view text, std::string_view separator) {
    auto parts = Split(text, separator);
    if (parts.size() < count)
        throw Numbers::FormatError(fmt::format("{} items instead of {}: \"{}\"", parts.size(), count, text));
    return parts;
}

// Any other spelling counts as false and raises no error.
bool ReadBool(std::string_view text) {
    return text == "True" || text == "true" || text == "TRUE" || text == "1";
}

}  // namespace

// The list has a fixed place for each condition's value, so four items are needed though at most
// two are read. "1,0,8,0" gives TriggerOnceEveryWhile with a Duration of 8. A shorter list leaves
// the defaults, which are HpBelow with a threshold of 0.
SkillTrigger::SkillTrigger(std::string_view list) {
    const auto items = Split(list, ",");
    if (items.size() < 4) return;
    SkillTriggerCondition = static_cast<::SkillTriggerCondition>(Numbers::Int(items[0]));
    switch (SkillTriggerCondition) {
        case ::SkillTriggerCondition::HpBelow:
            HealthPointThreshold = Numbers::Float(items[1]);
            break;
        case ::SkillTriggerCondition::TriggerOnceEveryWhile:
            Duration = Numbers::Float(items[2]);
            break;
        case ::SkillTriggerCondition::TriggerOnceEveryFewAttack:
            AttackInterval = Numbers::Int(items[3]);
            break;
        default:
            break;
    }
}

SkillContent::SkillContent(std::string_view text) {
    const auto sections = AtLeast(6, text, ";");
    SkillContentType = static_cast<::SkillContentType>(Numbers::Int(sections[0]));
    SelfBoostingParameter = ::SelfBoostingParameter(sections[1]);
    ProjectileParameter = ::ProjectileParameter(sections[2]);
    EffectAreaParameter = ::EffectAreaParameter(sections[3]);
    DirectDamageParameter = ::DirectDamageParameter(sections[4]);
    SummonParameter = ::SummonParameter(sections[5]);
}

Skill::Skill(std::string_view line) {
    const auto sections = Split(line, ";");
    // Four sections pass this check, but SkillContent wants six from the fourth on, so a complete
    // line has nine.
    if (sections.size() < 4) {
        Log::Warning("SkillString的長度不符合當前的技能規格 -> {} -> {}", sections.size(), line);
        return;
    }
    const auto basics = AtLeast(7, sections[0], ",");
    SerialNumber = Numbers::Int(basics[0]);
    Level = Numbers::Int(basics[1]);
    SkillName = basics[2];
    SkillIconAddress = basics[3];
    SkillDescription = basics[4];
    SkillDetailDescription = basics[5];
    SkillMemo = basics[6];

    const auto cast = AtLeast(3, sections[1], ",");
    CastOnceOnly = ReadBool(cast[0]);
    NeedCastingAction = ReadBool(cast[1]);
    CastingDuration = Numbers::Float(cast[2]);

    SkillTrigger = ::SkillTrigger(sections[2]);
    // The sections are views into line, so the distance between the pointers is the offset of the
    // fourth. In "a;b;c;3;..." it is 6, and the substring from there keeps its semicolons for
    // SkillContent to split.
    const auto content = static_cast<std::size_t>(sections[3].data() - line.data());
    SkillContent = ::SkillContent(line.substr(content));
}
