#pragma once

#include <algorithm>
#include <memory>
#include <string_view>
#include <vector>

struct BaseData;
struct EnemyItem;
struct MonsterItem;
struct SpawnEnemyInfo;
struct SpawnMonsterInfo;

/// Heroes and monsters with records of their own, which entries of a stage call by number.
namespace StageDetails {

using Kinds = std::vector<std::shared_ptr<BaseData>>;

/// Each number once, in the order in which the stages name them.
template <class StageKind, class Entry>
std::vector<int> NumbersIn(const std::vector<StageKind>& stages, std::vector<Entry> StageKind::* entries,
                           int Entry::* detail) {
    std::vector<int> numbers;
    for (const StageKind& stage : stages)
        for (const Entry& entry : stage.*entries)
            if (const int number = entry.*detail; number != 0 && std::ranges::find(numbers, number) == numbers.end())
                numbers.push_back(number);
    return numbers;
}

/// All strike as ordinary fighters do. The list keeps an empty place for a record that can't be read.
Kinds ReadKinds(std::string_view text);

/// The first record with that number, or none.
template <class Record>
std::shared_ptr<Record> Find(const std::vector<std::shared_ptr<Record>>& records, int Record::* number, int no) {
    const auto found = std::ranges::find_if(records, [&](const auto& each) { return each && (*each).*number == no; });
    return found == records.end() ? nullptr : *found;
}

/// A copy under the number of its ordinary kind, whose figure and blows it has. None if there is no such record.
std::shared_ptr<BaseData> FindKind(const Kinds& kinds, int detailNo, int kindNo);

// Every entry that names such a character gets its records; none where there are none.
void AttachHeroes(std::vector<SpawnEnemyInfo>& entries, const Kinds& kinds,
                  const std::vector<std::shared_ptr<EnemyItem>>& heroes);
void AttachMonsters(std::vector<SpawnMonsterInfo>& entries, const Kinds& kinds,
                    const std::vector<std::shared_ptr<MonsterItem>>& monsters);

}  // namespace StageDetails
