/*
 * Reads three kinds of stage from text that has one key and its value on each line. The three
 * public functions pass their table of keys to ReadLines, which finds the key a line starts with
 * and lets that key's function fill the record. Lines without a known key are skipped, and members
 * whose key doesn't appear keep their defaults. Lists of monsters, heroes and icons are split at
 * ";" by ReadEntries, and each entry at "," by Fields.
 */
#include "stages/StageText.h"

#include <span>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

/// A line's key and what to do with its value. The first key that a line starts with counts.
template <class Record>
struct Key {
    // Compared with the start of the line, so a name that begins like a longer one has to stand
    // after it in the table.
    std::string_view name;
    // A plain function pointer, so the lambdas in the tables can't capture anything.
    void (*read)(Record&, std::string_view value);
};

template <class Record>
Record ReadLines(std::string_view text, std::span<const Key<Record>> keys) {
    Record record;
    for (const std::string_view line : SplitFilled(text, "\r\n")) {
        const auto key = std::ranges::find_if(keys, [&](const auto& each) { return line.starts_with(each.name); });
        // From "StageNo 12" the function gets "12". A key that comes twice is read twice: a number
        // is replaced, a list of entries grows.
        if (key != keys.end()) key->read(record, Trim(line.substr(key->name.size())));
    }
    return record;
}

/// Takes the fields of an entry one after the other.
class Fields {
public:
    explicit Fields(std::string_view entry) : fields(SplitFilled(entry, ",")) {}
    bool Has(std::size_t count) const { return fields.size() >= count; }

    // The comma fold runs from left to right, so the order of the arguments is the order of the
    // fields. Ask Has first, since Take doesn't check for the end.
    template <class... Values>
    void Into(Values&... values) {
        (Take(values), ...);
    }

private:
    void Take(int& value) { value = Numbers::Int(fields[next++]); }
    void Take(float& value) { value = Numbers::Float(fields[next++]); }

    std::vector<std::string_view> fields;
    std::size_t next = 0;
};

SpawnMonsterInfo ReadMonster(std::string_view entry) {
    SpawnMonsterInfo info;
    // "10,2,5,0,3,7" means time 10, map 2, three monsters of number 5 at level 7; the 0 says that
    // they have no record of their own. A shorter entry keeps the defaults.
    if (Fields fields(entry); fields.Has(6))
        fields.Into(info.SpawnTime, info.MapNo, info.MonsterNo, info.MonsterDetailNo, info.Quantity, info.Level);
    return info;
}

SpawnEnemyInfo ReadHero(std::string_view entry) {
    SpawnEnemyInfo info;
    // In "5,1,12,0,2,30,3,4,0.5" two bosses of number 12 and level 30 are due from second 5 on,
    // and the wait before each varies by up to 0.5.
    if (Fields fields(entry); fields.Has(9))
        fields.Into(info.SpawnTime, info.IsBoss, info.EnemyNo, info.EnemyDetailNo, info.Quantity, info.Level,
                    info.PreparingBattlePosition1, info.PreparingBattlePosition2, info.SpawnTimeRandomRange);
    return info;
}

SpawnHeadHuntingMonsterInfo ReadDefender(std::string_view entry) {
    SpawnHeadHuntingMonsterInfo info;
    if (Fields fields(entry); fields.Has(12))
        fields.Into(info.FloorID, info.StandBaseNumber, info.MonsterNo, info.MonsterDetailNo, info.PersonalityNo,
                    info.Level, info.Appearance, info.DropRate, info.HuntRate, info.PositionX, info.PositionY,
                    info.IsBoss);
    return info;
}

SpawnHeadHuntingMonsterIcon ReadIcon(std::string_view entry) {
    SpawnHeadHuntingMonsterIcon icon;
    if (Fields fields(entry); fields.Has(2)) fields.Into(icon.MonsterID, icon.MonsterQuantity);
    return icon;
}

template <class Entry>
void ReadEntries(std::vector<Entry>& entries, std::string_view value, std::string_view none,
                 Entry (*read)(std::string_view)) {
    // Without this the word would count as one short entry and add a record of defaults.
    if (value == none) return;
    for (const std::string_view entry : SplitFilled(value, ";")) entries.push_back(read(entry));
}

// No value means no limit, which differs from an empty list of rooms.
std::optional<std::vector<int>> ReadRooms(std::string_view value) {
    if (value == "NOLIMIT") return std::nullopt;
    std::vector<int> rooms;
    for (const std::string_view room : SplitFilled(value, ",")) rooms.push_back(Numbers::Int(room));
    return rooms;
}

void ReadRates(Stage& stage, std::string_view value) {
    Fields rates(value);
    // A short entry of a list keeps its defaults, but missing rates stop the reading of the whole
    // stage.
    if (!rates.Has(4)) throw Numbers::FormatError("four rates expected: " + std::string(value));
    rates.Into(stage.MeleeRate, stage.SpeedRate, stage.RangedRate, stage.AngelRate);
}

using Text = std::string_view;

constexpr Key<Stage> kStageKeys[] = {
    {"StageType", [](Stage& s, Text v) { s.StageType = StageType(Numbers::Int(v)); }},
    {"StageNo", [](Stage& s, Text v) { s.StageNo = Numbers::Int(v); }},
    {"TimeLimit", [](Stage& s, Text v) { s.TimeLimit = Numbers::Int(v); }},
    {"RoomNoArray", [](Stage& s, Text v) { s.RoomNoArray = ReadRooms(v); }},
    {"SpawnMonsterInfos", [](Stage& s, Text v) { ReadEntries(s.SpawnMonsterInfos, v, "NOMONSTER", ReadMonster); }},
    {"SpawnEnemyInfos", [](Stage& s, Text v) { ReadEntries(s.SpawnEnemyInfos, v, "NOENEMY", ReadHero); }},
    {"AttributeRate", ReadRates},
    {"BossHeroID", [](Stage& s, Text v) { s.BossID = Numbers::Int(v); }},
};

using Hunt = HeadHuntingStage;

// SpawnMonsterInfos has the same key as in the other tables, but its entries here have twelve
// fields and go to ReadDefender.
constexpr Key<Hunt> kHuntKeys[] = {
    {"StageType", [](Hunt& s, Text v) { s.StageType = HeadHuntStageType(Numbers::Int(v)); }},
    {"StageNo", [](Hunt& s, Text v) { s.StageNo = Numbers::Int(v); }},
    {"StageLevel", [](Hunt& s, Text v) { s.StageLevel = Numbers::Int(v); }},
    {"IconNo", [](Hunt& s, Text v) { s.IconNo = Numbers::Int(v); }},
    {"TimeLimit", [](Hunt& s, Text v) { s.TimeLimit = Numbers::Int(v); }},
    {"RoomNoArray", [](Hunt& s, Text v) { s.RoomNoArray = ReadRooms(v); }},
    {"SpawnMonsterInfos",
     [](Hunt& s, Text v) { ReadEntries(s.SpawnHeadHuntingMonsterInfos, v, "NOMONSTER", ReadDefender); }},
    {"SpawnEnemyInfos", [](Hunt& s, Text v) { ReadEntries(s.SpawnEnemyInfos, v, "NOENEMY", ReadHero); }},
    {"KingLevelInfo", [](Hunt& s, Text v) { s.RecommendMonsterLevel = Numbers::Int(v); }},
    {"SpawnMonsterIcon",
     [](Hunt& s, Text v) { ReadEntries(s.SpawnHeadHuntingMonsterIcons, v, "NOMONSTER", ReadIcon); }},
};

using Trial = TrialStage;

// AttributeRate is a single number here, not the four rates of a Stage.
constexpr Key<Trial> kTrialKeys[] = {
    {"StageType", [](Trial& s, Text v) { s.StageType = TrialStageType(Numbers::Int(v)); }},
    {"StageNo", [](Trial& s, Text v) { s.StageNo = Numbers::Int(v); }},
    {"TimeLimit", [](Trial& s, Text v) { s.TimeLimit = Numbers::Int(v); }},
    {"RoomNoArray",
     [](Trial& s, Text v) {
         // NOLIMIT adds no rooms; numbers are appended to those already in the list.
         if (const auto rooms = ReadRooms(v)) s.RoomNoArray.insert(s.RoomNoArray.end(), rooms->begin(), rooms->end());
     }},
    {"SpawnMonsterInfos", [](Trial& s, Text v) { ReadEntries(s.SpawnMonsterInfos, v, "NOMONSTER", ReadMonster); }},
    {"SpawnEnemyInfos", [](Trial& s, Text v) { ReadEntries(s.SpawnEnemyInfos, v, "NOENEMY", ReadHero); }},
    {"AttributeRate", [](Trial& s, Text v) { s.AttributeRate = Numbers::Int(v); }},
    {"BossHeroID", [](Trial& s, Text v) { s.BossID = Numbers::Int(v); }},
    {"MaxDamage", [](Trial& s, Text v) { s.MaxDamage = Numbers::Int(v); }},
};

}  // namespace

Stage StageText::ReadStage(std::string_view text) {
    // The record type is named because the compiler can't deduce it from a plain array where a
    // span is expected.
    return ReadLines<Stage>(text, kStageKeys);
}

HeadHuntingStage StageText::ReadHeadHuntingStage(std::string_view text) {
    return ReadLines<Hunt>(text, kHuntKeys);
}

TrialStage StageText::ReadTrialStage(std::string_view text) {
    return ReadLines<Trial>(text, kTrialKeys);
}
