/*
 * Stores each hero record under keys made from its place in the bag, and the counts by kind under
 * keys of their own. Listing walks from place 1 to the highest place ever stored and skips the
 * gaps, and counting and bulk removal build on that list. Skills belong to the kind, so they are
 * added while listing and are not part of a record.
 */
#include "core/state/Heroes.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/records/EnemyItem.h"
#include "core/state/Values.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace DataStorageHandler {

namespace {

// GetNewBagIndex tries places up to 9998; 9999 is its answer when none of them is free.
constexpr int kPlaces = 9998;
constexpr int kNoPlace = 9999;
// So that a damaged number never makes a list endless.
constexpr int kLastListedPlace = 100'000;
constexpr int kMostOfAKind = 10'000;
constexpr std::string_view kMaxBagIndex = "EnemyItemsMaxBagIndex";

struct IntField {
    std::string_view name;
    int EnemyItem::* value;
};
// Reading, writing and deleting all run over this table, so a field added here is stored as well.
// "BagIndex" must stay, since GetEnemyItem takes its key as the sign that a record exists.
constexpr IntField kFields[] = {
    {"BagIndex", &EnemyItem::BagIndex},       {"ObtainType", &EnemyItem::ObtainType}, {"EnemyNo", &EnemyItem::EnemyNo},
    {"BrainWashNo", &EnemyItem::BrainWashNo}, {"Level", &EnemyItem::Level},
};

std::string GetNewEnemyQuantityKey(int enemyNo) {
    return fmt::format("NewEnemyQuantity.{:04}", enemyNo);
}
// Level of the hero at place 7 is "EnemyItem.0007.Level".
std::string GetEnemyItemKey(int bagIndex, std::string_view field) {
    return fmt::format("EnemyItem.{:04}.{}", bagIndex, field);
}

struct KindAndCount {
    int enemyNo;
    int count;
};
KindAndCount ReadEntry(std::string_view entry) {
    const auto parts = Split(entry, ",");
    if (parts.size() != 2) throw Numbers::FormatError(fmt::format("not a hero and a count: \"{}\"", entry));
    return {Numbers::Int(parts[0]), Numbers::Int(parts[1])};
}

}  // namespace

int GetNewEnemyQuantity(int enemyNo) {
    return Store::Player().GetInt(GetNewEnemyQuantityKey(enemyNo));
}
// More than 10000 is cut to 10000; there is no lower bound.
void SetNewEnemyQuantity(int enemyNo, int quantity) {
    Store::Player().SetInt(GetNewEnemyQuantityKey(enemyNo), std::min(quantity, kMostOfAKind));
}

std::shared_ptr<EnemyItem> GetEnemyItem(int bagIndex) {
    if (!Store::Player().Has(GetEnemyItemKey(bagIndex, "BagIndex"))) return nullptr;
    auto hero = std::make_shared<EnemyItem>();
    for (const auto& field : kFields) {
        (*hero).*field.value = Store::Player().GetInt(GetEnemyItemKey(bagIndex, field.name));
    }
    return hero;
}

// A record already at that place is overwritten. The highest place is raised when needed and never
// lowered here, or heroes further back would drop out of the list.
void SetEnemyItem(const EnemyItem& hero) {
    const Store::Transaction together(Store::Player());
    for (const auto& field : kFields) {
        Store::Player().SetInt(GetEnemyItemKey(hero.BagIndex, field.name), hero.*field.value);
    }
    SetEnemyItemsMaxBagIndex(std::max(GetEnemyItemsMaxBagIndex(), hero.BagIndex));
}

std::vector<std::shared_ptr<EnemyItem>> GetAllEnemyItems() {
    std::vector<std::shared_ptr<EnemyItem>> heroes;
    for (int bagIndex = 1; bagIndex <= GetEnemyItemsMaxBagIndex(); ++bagIndex) {
        auto hero = GetEnemyItem(bagIndex);
        // A removed hero leaves a gap, since the others keep their places.
        if (!hero) continue;
        hero->SkillSerialNumbers = GetGeneralEnemySkillNumbers(hero->EnemyNo);
        hero->SkillLevels = GetGeneralEnemySkillLevel(hero->EnemyNo);
        heroes.push_back(std::move(hero));
    }
    return heroes;
}

int GetEnemyItemsMaxBagIndex() {
    return Store::Player().GetInt(kMaxBagIndex);
}
void SetEnemyItemsMaxBagIndex(int bagIndex) {
    Store::Player().SetInt(kMaxBagIndex, std::min(bagIndex, kLastListedPlace));
}

// Counts records, not the number that SetNewEnemyQuantity stores, and reads the whole bag each
// time.
int GetEnemyQuantity(int enemyNo) {
    return static_cast<int>(
        std::ranges::count(GetAllEnemyItems(), enemyNo, [](const auto& hero) { return hero->EnemyNo; }));
}

// Leaves the highest place as it is; listing passes the gap, and GetNewBagIndex can give the place
// away again.
void RemoveEnemyItem(const EnemyItem& hero) {
    const Store::Transaction together(Store::Player());
    for (const auto& field : kFields) Store::Player().Delete(GetEnemyItemKey(hero.BagIndex, field.name));
}

void RemoveAllEnemyItems() {
    const Store::Transaction together(Store::Player());
    for (const auto& hero : GetAllEnemyItems()) RemoveEnemyItem(*hero);
}

// The count in an entry is checked but not used: "3,1" removes all listed heroes of kind 3.
void RemoveSpecificIDEnemyItems(std::span<const std::string> entries) {
    const Store::Transaction together(Store::Player());
    for (const auto& entry : entries) {
        const int enemyNo = ReadEntry(entry).enemyNo;
        for (const auto& hero : GetAllEnemyItems()) {
            if (hero->EnemyNo == enemyNo) RemoveEnemyItem(*hero);
        }
    }
}

std::vector<std::shared_ptr<EnemyItem>> GetEnemyItemList(std::string_view heroList) {
    std::vector<std::shared_ptr<EnemyItem>> heroes;
    if (heroList.empty()) return heroes;
    // A level of 0 is raised to 1 for the new heroes.
    const int level = std::max(GetDruvanLevel(), 1);
    for (const auto entry : Split(heroList, ";")) {
        const auto [enemyNo, count] = ReadEntry(entry);
        for (int i = 0; i < count; ++i) heroes.push_back(std::make_shared<EnemyItem>(0, 1, enemyNo, 0, level));
    }
    // Comes after all entries were read, so a bad entry throws while the old records are still
    // there. "3,2;5,1" has by now made two heroes of kind 3 and one of kind 5.
    RemoveAllEnemyItems();
    return heroes;
}

}  // namespace DataStorageHandler

// Gives the first free place behind the given one. With 1, 2 and 4 taken, 0 leads to 3 and 3 leads
// to 5, so whoever places several heroes before storing them can pass on the last answer.
int EnemyItem::GetNewBagIndex(int after) {
    using namespace DataStorageHandler;
    // Place 0 is never listed, so the search begins at 1.
    for (int place = after + 1; place <= kPlaces; ++place) {
        if (!GetEnemyItem(place)) return place;
    }
    return kNoPlace;
}
