/*
 * Works out the numbers of a skill at a level and writes them into its description and into the
 * line that describes the skill. SkillNumber::At is the base of all values. DescriptionAt puts the
 * trigger's wording in front and replaces each name in braces, and SkillLine joins that text with
 * the trigger items and all the numbers. Nothing is stored: the same skill, level and language
 * give the same text.
 */
#include "server/tables/Skill.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <iterator>

#include "platform/text/Numbers.h"

namespace Server {

namespace {

/// Where each comma list of a line ends in kSkillNumbers.
constexpr std::array<std::size_t, 5> kListEnds = {8, 11, 15, 26, 32};

/// At most three decimals, without trailing zeros.
std::string Shortest(double value) {
    // Rounds to thousandths before printing, so 1.23456 becomes 1.235.
    return fmt::format("{}", std::round(value * 1000) / 1000);
}

// The place of a name in kSkillNumbers is its place in skill.numbers. ReadSkills has already
// refused descriptions with unknown names.
double NumberNamed(const Skill& skill, std::string_view name, int level) {
    const auto found = std::ranges::find(kSkillNumbers, name);
    return skill.numbers.at(static_cast<std::size_t>(found - kSkillNumbers.begin())).At(level);
}

std::string WhenText(const Skill& skill, int level, Language language) {
    const bool chinese = language == Language::Chinese;
    // The cast drops decimals, so a trigger that has grown to 7.5 seconds reads as 7. The tripled
    // braces below print the number inside one pair of braces, like the values in the description.
    const int number = static_cast<int>(skill.triggerNumber.At(level));
    switch (skill.trigger) {
        case SkillTrigger::HpBelow:
            return chinese ? fmt::format("生命低於{{{}}}%時：", number) : fmt::format("Below {{{}}}% health: ", number);
        case SkillTrigger::TriggerOnceEveryWhile:
            if (skill.castOnceOnly)
                return chinese ? fmt::format("{{{}}}秒後：", number) : fmt::format("After {{{}}} s: ", number);
            return chinese ? fmt::format("每{{{}}}秒：", number) : fmt::format("Every {{{}}} s: ", number);
        case SkillTrigger::TriggerOnceEveryFewAttack:
            return chinese ? fmt::format("每出手{{{}}}次：", number) : fmt::format("Every {{{}}} strikes: ", number);
        case SkillTrigger::Kill:
            return chinese ? "擊殺敵人時：" : "After each kill: ";
        case SkillTrigger::StageLoaded:
            return chinese ? "戰鬥開始時：" : "When the battle begins: ";
        case SkillTrigger::Dead:
        case SkillTrigger::Passive:
            return "";
    }
    return "";
}

/// The four items of the trigger section: condition, health, seconds, attacks.
std::string TriggerItems(const Skill& skill, int level) {
    std::array<int, 3> values{};
    // The trigger's own value is the index, which works for the first three only. "every 12" has
    // place 1 and gives "1,0,12,0"; a trigger without a number leaves three zeros.
    if (skill.trigger <= SkillTrigger::TriggerOnceEveryFewAttack)
        values.at(static_cast<std::size_t>(skill.trigger)) = static_cast<int>(skill.triggerNumber.At(level));
    return fmt::format("{},{}", static_cast<int>(skill.trigger), fmt::join(values, ","));
}

}  // namespace

double SkillNumber::At(int level) const {
    // The division of whole numbers makes the growth go in steps. "2+1/3" stays 2 on levels 1 to
    // 3, is 3 from level 4 and 4 from level 7. Levels count from 1, and ReadNumber refuses a
    // divisor below 1.
    return first + step * ((level - 1) / levelsPerStep);
}

std::string DescriptionAt(const Skill& skill, int level, Language language) {
    std::string text = WhenText(skill, level, language);
    std::string_view rest = skill.description.In(language);
    for (std::size_t open; (open = rest.find('{')) != std::string_view::npos;) {
        // The closing brace isn't checked here, because CheckDescription refuses a text without
        // one when the skill is loaded.
        const std::size_t close = rest.find('}', open);
        // "Damage", or "Damage*2" for twice that.
        const std::string_view name = rest.substr(open + 1, close - open - 1);
        const std::size_t star = name.find('*');
        const int times = star == std::string_view::npos ? 1 : Numbers::Int(name.substr(star + 1));
        // The braces stay around the value: with a Damage of 15, "{Damage*2}" becomes "{30}".
        text += rest.substr(0, open + 1);
        text += Shortest(NumberNamed(skill, name.substr(0, star), level) * times);
        text += '}';
        // Drops what has been handled, so the next search starts behind the closing brace and the
        // loop ends when no open brace is left.
        rest.remove_prefix(close + 1);
    }
    return text.append(rest);
}

std::string SkillLine(const Skill& skill, int level, Language language) {
    const std::string description = DescriptionAt(skill, level, language);
    const int kind = static_cast<int>(skill.kind);  // its picture counts from 1
    // Semicolons part the sections and commas the items within them. That is why names,
    // descriptions and the wording of WhenText must hold neither.
    std::string line = fmt::format("{},{},{},skill/{},{},{},;{},{},0;{};{}", skill.serial, level,
                                   skill.name.In(language), kind + 1, description, description, int{skill.castOnceOnly},
                                   int{skill.needsCastingAction}, TriggerItems(skill, level), kind);
    std::size_t place = 0;
    for (const std::size_t end : kListEnds) {
        // place runs on from list to list. The first number of a list gets a semicolon and the
        // rest commas: the second list writes place 8 after ";" and places 9 and 10 after ",".
        for (char separator = ';'; place < end; ++place, separator = ',')
            line += separator + Shortest(skill.numbers[place].At(level));
    }
    return line;
}

}  // namespace Server
