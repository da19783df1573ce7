/*
 * Stores each monster as a group of keys under its place in the bag and puts the record together
 * again on reading. Tables of field names and member pointers drive reading, writing and deleting
 * alike, so the three stay in step. Damaged skill lists and revival dates are replaced by defaults
 * and logged. Listing walks the places up to a stored highest one, and removal first frees the
 * stand bases that name the monster, then deletes its keys.
 */
#include "core/state/Monsters.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/records/MonsterItem.h"
#include "core/state/Accessors.h"
#include "core/state/DateKeys.h"
#include "core/state/Rooms.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Floors.h"

namespace DataStorageHandler {

namespace {

/// So that a damaged number never makes the listing endless.
constexpr int kLastListedPlace = 100'000;
constexpr std::string_view kMaxBagIndex = "MonsterItemsMaxBagIndex";

// Ties a stored name to the member that holds it. An entry added to the table below is read,
// written and deleted without further code.
struct IntField {
    std::string_view name;
    int MonsterItem::* value;
};
// The names are part of the stored keys and some differ from their members, as SkillPoint does.
// Renaming one would cut off the values that are already saved under it.
constexpr IntField kIntFields[] = {
    {"BagIndex", &MonsterItem::BagIndex},           {"ObtainNo", &MonsterItem::ObtainNo},
    {"MonsterNo", &MonsterItem::MonsterNo},         {"Level", &MonsterItem::Level},
    {"LevelMaxLimit", &MonsterItem::LevelMaxLimit}, {"SkillPoint", &MonsterItem::RemainingSkillPoints},
    {"PersonalityNo", &MonsterItem::PersonalNo},
};

/// A list with an entry for each of the three skills, and what stands where the stored list has none.
struct SkillField {
    std::string_view name;
    std::vector<int> MonsterItem::* value;
    int defaults[3];
};
constexpr SkillField kSkillFields[] = {
    {"SkillSerialNumber", &MonsterItem::SkillSerialNumbers, {21, 22, 23}},
    {"SkillLevel", &MonsterItem::SkillLevels, {1, 1, 1}},
    {"UpgradedSkillPoint", &MonsterItem::UpgradedSkillPoints, {20, 20, 20}},
};

// A list that can't be read leaves the values empty, so all three defaults are filled in. A short
// list keeps what it has: for SkillSerialNumber, "30" becomes 30, 22, 23. Entries beyond the third
// are kept.
std::vector<int> ReadSkillField(const SkillField& field, std::string_view text) {
    std::vector<int> values;
    try {
        values = Numbers::ReadList(text);
    } catch (const Numbers::FormatError& error) {
        Log::Error("Invalid {}: {}", field.name, error.what());
    }
    for (auto i = values.size(); i < std::size(field.defaults); ++i) values.push_back(field.defaults[i]);
    return values;
}

int Validated(int value, int defaultValue, int minimum, int maximum, std::string_view name) {
    if (value >= minimum && value <= maximum) return value;
    Log::Error("Invalid {}: {}. Setting default value {}.", name, value, defaultValue);
    return defaultValue;
}

DateTime ReadRevivalDateTime(std::string_view key) {
    // A monster without a stored date gets the first moment of 2024, without an error in the log.
    if (!DateKeys::Has(key)) return *Dates::FromParts({2024, 1, 1, 0, 0, 0});
    auto parts = DateKeys::Read(key);
    parts.year = Validated(parts.year, 2024, 1, 9999, "Year");
    parts.month = Validated(parts.month, 1, 1, 12, "Month");
    // Year and month must be mended first, because the length of the month depends on both. Day 31
    // with month 2 becomes day 1. With every part in range, the date below exists and can be
    // dereferenced.
    parts.day = Validated(parts.day, 1, 1, Dates::DaysInMonth(parts.year, parts.month), "Day");
    parts.hour = Validated(parts.hour, 0, 0, 23, "Hour");
    parts.minute = Validated(parts.minute, 0, 0, 59, "Minute");
    parts.second = Validated(parts.second, 0, 0, 59, "Second");
    return *Dates::FromParts(parts);
}

/// Frees the first stand base, from floor 0 on, on which the monster stands.
void LeaveRooms(const MonsterItem& monster, std::string (*getInfo)(int), void (*setInfo)(int, std::string_view)) {
    // Number and place are compared as one whole entry, so "12,3" doesn't match "12,30". The text
    // must have exactly the form in which the rooms store it, without spaces.
    const auto standing = fmt::format("{},{}", monster.MonsterNo, monster.BagIndex);
    for (int floor = 0; floor < Floors::kMost; ++floor) {
        auto entries = Split(getInfo(floor), ";");
        const auto found = std::ranges::find(entries, standing);
        if (found == entries.end()) continue;
        *found = "-1,-1";
        setInfo(floor, fmt::format("{}", fmt::join(entries, ";")));
        return;
    }
}

}  // namespace

// Places are padded to four digits: the level in place 7 is under MonsterItem.0007.Level. Larger
// places simply take more digits.
std::string GetMonsterItemKey(int bagIndex, std::string_view field) {
    return fmt::format("MonsterItem.{:04}.{}", bagIndex, field);
}

std::shared_ptr<MonsterItem> GetMonsterItem(int bagIndex) {
    const auto& store = Store::Player();
    // This one key decides whether the place is taken, whatever other fields are stored there.
    if (!store.Has(GetMonsterItemKey(bagIndex, "BagIndex"))) return nullptr;
    auto monster = std::make_shared<MonsterItem>();
    for (const auto& field : kIntFields)
        (*monster).*field.value = store.GetInt(GetMonsterItemKey(bagIndex, field.name));
    for (const auto& field : kSkillFields) {
        (*monster).*field.value = ReadSkillField(field, store.GetText(GetMonsterItemKey(bagIndex, field.name)));
    }
    // The place that was asked for wins over the stored number, so that saving the record again
    // writes to the same keys.
    monster->BagIndex = bagIndex;
    monster->HealthPointRate = store.GetFloat(GetMonsterItemKey(bagIndex, "HealthPointRate"));
    monster->TimeRemaining = store.GetFloat(GetMonsterItemKey(bagIndex, "TimeRemaining"));
    monster->RevivalDateTime = ReadRevivalDateTime(GetMonsterItemKey(bagIndex, "RevivalDateTime"));
    return monster;
}

void SetMonsterItem(const MonsterItem& monster, bool should_overwrite_RevivalDateTime) {
    auto& store = Store::Player();
    const Store::Transaction together(store);
    const auto key = [&](std::string_view field) { return GetMonsterItemKey(monster.BagIndex, field); };
    for (const auto& field : kIntFields) store.SetInt(key(field.name), monster.*field.value);
    for (const auto& field : kSkillFields) store.SetText(key(field.name), Numbers::List(monster.*field.value));
    // Health and remaining time depend on the flag as well as the date. Without it, a change of
    // level, for example, leaves all three as stored.
    if (!should_overwrite_RevivalDateTime) return;
    store.SetFloat(key("HealthPointRate"), monster.HealthPointRate);
    store.SetFloat(key("TimeRemaining"), monster.TimeRemaining);
    DateKeys::Write(key("RevivalDateTime"), monster.RevivalDateTime);
}

// Starts at place 1 and passes over empty places. A monster beyond the highest place isn't listed,
// and SetMonsterItem doesn't raise that number.
std::vector<std::shared_ptr<MonsterItem>> GetAllMonsterItems() {
    std::vector<std::shared_ptr<MonsterItem>> monsters;
    for (int bagIndex = 1; bagIndex <= GetMonsterItemsMaxBagIndex(); ++bagIndex) {
        if (auto monster = GetMonsterItem(bagIndex)) monsters.push_back(std::move(monster));
    }
    return monsters;
}

int GetMonsterItemsMaxBagIndex() {
    return Store::Player().GetInt(kMaxBagIndex);
}
void SetMonsterItemsMaxBagIndex(int bagIndex) {
    // Only the upper end is limited: 150000 is stored as 100000. Zero or less makes the listing
    // empty.
    Store::Player().SetInt(kMaxBagIndex, std::min(bagIndex, kLastListedPlace));
}

// The rooms are searched by the number and place in the given record, so these must agree with
// what the rooms hold. The transaction groups the freed bases with the deleted keys. The highest
// place stays as it was, which leaves a gap that the listing skips.
void RemoveMonsterItem(const MonsterItem& monster) {
    auto& store = Store::Player();
    const Store::Transaction together(store);
    RemoveIdleModeMonsterItem(monster);
    RemoveStageModeMonsterItem(monster);
    RemoveRobberyModeMonsterItem(monster);
    // The trial rooms are freed too. Reading them stores the empty room on floors that had none.
    LeaveRooms(monster, GetTrialModeRoomMonsterInfo, SetTrialModeRoomMonsterInfo);
    const auto key = [&](std::string_view field) { return GetMonsterItemKey(monster.BagIndex, field); };
    for (const auto& field : kIntFields) store.Delete(key(field.name));
    for (const auto& field : kSkillFields) store.Delete(key(field.name));
    store.Delete(key("HealthPointRate"));
    store.Delete(key("TimeRemaining"));
    DateKeys::Delete(key("RevivalDateTime"));
}

void RemoveIdleModeMonsterItem(const MonsterItem& monster) {
    LeaveRooms(monster, GetIdleModeRoomMonsterInfo, SetIdleModeRoomMonsterInfo);
}
void RemoveStageModeMonsterItem(const MonsterItem& monster) {
    LeaveRooms(monster, GetMainBattleModeRoomMonsterInfo, SetMainBattleModeRoomMonsterInfo);
}
void RemoveRobberyModeMonsterItem(const MonsterItem& monster) {
    LeaveRooms(monster, GetRobberyModeRoomMonsterInfo, SetRobberyModeRoomMonsterInfo);
}

}  // namespace DataStorageHandler
