/*
 * Reads skills.tsv into data.skills and checks that each description can be filled in later. A
 * row's trigger and parameters are small formulas that ReadNumber splits into a first value, a
 * growth step and a number of levels per step. CheckDescription then compares the names in braces
 * with the numbers just read, so it must come after ReadNumbers. DescriptionAt relies on that
 * check when it replaces those names with values.
 */
#include <fmt/format.h>

#include <algorithm>
#include <iterator>

#include "platform/object/EnumNames.h"
#include "protocol/CharacterStatus.h"
#include "server/tables/Readers.h"

namespace Server::Readers {

namespace {

// Names and descriptions end up in the line that SkillLine builds, where commas and semicolons
// part the values.
constexpr std::string_view kSeparators = ",;&@";
constexpr int kHighestSerial = 999;

// The place of a word is cast to SkillTrigger, so the order must follow that enumeration. The
// words that take a number come first.
constexpr std::string_view kTriggers[] = {"below", "every", "attacks", "dead", "kill", "passive", "start"};
constexpr std::string_view kCasts[] = {"instant", "action"};

/// "12", "12+1.5", "24-1" or "2+1/3": the first level's value, its growth, and after how many levels it grows.
SkillNumber ReadNumber(const Table::Row& row, std::string_view column, std::string_view text) {
    SkillNumber number;
    // The slash part is cut off before the sign is looked for. "2+1/3" gives 3 levels per step,
    // then a step of 1, then a first value of 2; the other way round the step would read as "1/3".
    if (const std::size_t slash = text.find('/'); slash != std::string_view::npos) {
        number.levelsPerStep = NumberIn(row, column, text.substr(slash + 1));
        // SkillNumber::At divides by this number, so zero must not get through.
        if (number.levelsPerStep < 1) row.Refuse(column, "can't grow after less than one level");
        text = text.substr(0, slash);
    }
    // The search starts at the second character, so a leading minus belongs to the first value:
    // "-5+1" starts at -5 and grows by 1.
    if (const std::size_t sign = text.find_first_of("+-", 1); sign != std::string_view::npos) {
        number.step = DecimalIn(row, column, text.substr(sign + 1)) * (text[sign] == '-' ? -1 : 1);
        text = text.substr(0, sign);
    }
    number.first = DecimalIn(row, column, text);
    return number;
}

/// "every 12", "below 50 once", "passive".
void ReadTrigger(const Table::Row& row, Skill& skill) {
    std::vector<std::string> words = row.Words("Trigger");
    // "once" counts only behind another word. It is taken off before the words are counted, so
    // "below 50 once" is checked as "below 50".
    skill.castOnceOnly = words.size() > 1 && words.back() == "once";
    if (skill.castOnceOnly) words.pop_back();
    // An empty cell is looked up as an empty word, which isn't in the list, and so gets the same
    // refusal as an unknown one.
    const auto found = std::ranges::find(kTriggers, words.empty() ? std::string() : words.front());
    if (found == std::end(kTriggers))
        row.Refuse("Trigger", fmt::format("must begin with one of: {}", fmt::join(kTriggers, ", ")));
    skill.trigger = static_cast<SkillTrigger>(found - std::begin(kTriggers));
    // This compares places in the enumeration: the triggers up to this one need a number, the
    // later ones must stand alone.
    const bool hasNumber = skill.trigger <= SkillTrigger::TriggerOnceEveryFewAttack;
    if (words.size() != (hasNumber ? 2U : 1U)) row.Refuse("Trigger", "has a word too many or too few");
    if (hasNumber) skill.triggerNumber = ReadNumber(row, "Trigger", words[1]);
}

void ReadNumbers(const Table::Row& row, Skill& skill) {
    for (const std::string& word : row.Words("Parameters")) {
        const std::size_t equals = word.find('=');
        const std::string name = word.substr(0, equals);
        const auto place = std::ranges::find(kSkillNumbers, name);
        // Both failures must be ruled out before the lines below: place is used as an index, and
        // without an equals sign the value would start at npos + 1, which wraps to 0 and takes the
        // whole word.
        if (equals == std::string::npos || place == kSkillNumbers.end())
            row.Refuse("Parameters", fmt::format("\"{}\" is no name=value", word));
        SkillNumber& number = skill.numbers[static_cast<std::size_t>(place - kSkillNumbers.begin())];
        const std::string value = word.substr(equals + 1);
        // These two hold the name of a status instead of a formula. Only first is set, to the
        // value of the enumeration, so no growth is read for them.
        const bool isStatus = name == "CharacterStatus01" || name == "CharacterStatus02";
        if (!isStatus) {
            number = ReadNumber(row, "Parameters", value);
            continue;
        }
        const auto status = EnumNames<CharacterStatus>::Find(value);
        if (!status) row.Refuse("Parameters", fmt::format("there is no status {}", value));
        number.first = static_cast<double>(*status);
    }
}

/// Every name in braces must be a number that the skill has.
void CheckDescription(const Table::Row& row, std::string_view column, const Skill& skill, std::string_view text) {
    for (std::size_t open = text.find('{'); open != std::string_view::npos; open = text.find('{', open + 1)) {
        const std::size_t close = text.find('}', open);
        if (close == std::string_view::npos) row.Refuse(column, "has an open brace");
        const std::string_view marked = text.substr(open + 1, close - open - 1);
        // "Damage*2" is looked up as "Damage"; without a star the whole text is the name. A value
        // of 0 counts as missing, because parameters that the row leaves out are not told apart
        // from zeros.
        const auto place = std::ranges::find(kSkillNumbers, marked.substr(0, marked.find('*')));
        if (place == kSkillNumbers.end() ||
            skill.numbers[static_cast<std::size_t>(place - kSkillNumbers.begin())].first == 0)
            row.Refuse(column, fmt::format("there is no value for {{{}}}", marked));
    }
}

}  // namespace

void ReadSkills(GameData& data, const std::filesystem::path& folder) {
    for (const Table::Row& row : Table(folder / "skills.tsv")) {
        Skill skill;
        skill.serial = row.Whole("Serial", 1, kHighestSerial);
        const auto kind = EnumNames<SkillContentType>::Find(row.Text("Kind"));
        if (!kind) row.Refuse("Kind", "is no kind of skill");
        skill.kind = *kind;
        skill.name = ReadText(row, "Name", kSeparators);
        skill.description = ReadText(row, "Description", kSeparators);
        // Place 1 in kCasts is "action".
        skill.needsCastingAction = row.OneOf("Cast", kCasts) == 1;
        ReadTrigger(row, skill);
        ReadNumbers(row, skill);
        CheckDescription(row, "Description", skill, skill.description.english);
        CheckDescription(row, "Description zh-TW", skill, skill.description.chinese);
        Add(data.skills, skill.serial, skill, row, "Serial");
    }
}

}  // namespace Server::Readers
