/*
 * Sorts item numbers into the tabs of the bag by fixed ranges, whose first and last numbers both
 * belong to them. Hiding and sorting are separate questions: TabOf also answers for items that
 * IsListed refuses.
 */
#include "core/state/ItemBag.h"

#include <algorithm>
#include <array>
#include <span>

#include "protocol/ItemNumbers.h"

namespace {

struct Range {
    int first, last;
    bool Contains(int item) const { return item >= first && item <= last; }
};

bool IsIn(std::span<const Range> ranges, int item) {
    return std::ranges::any_of(ranges, [item](const Range& range) { return range.Contains(item); });
}

/// What has a place of its own elsewhere, and the server's markers.
constexpr std::array kHidden = {Range{97, 104},  Range{111, 111},
                                Range{200, 201}, Range{400, 532},
                                Range{601, 605}, Range{ItemNumbers::kFirstStep, ItemNumbers::kLastFeature}};
constexpr std::array kLevelUp = {Range{13, 23}};
constexpr std::array kOthers = {Range{1, 12}, Range{24, 27}, Range{300, 399}};

}  // namespace

bool ItemBag::IsListed(int item) {
    return !IsIn(kHidden, item);
}

// Shards come first, whatever range they lie in. All is the answer when no special tab fits, as
// for item 30 if it is no shard.
ItemTabState ItemBag::TabOf(int item) {
    if (ItemNumbers::MonsterOfShard(item) != 0) return ItemTabState::MonsterShard;
    if (IsIn(kLevelUp, item)) return ItemTabState::LevelUp;
    return IsIn(kOthers, item) ? ItemTabState::Others : ItemTabState::All;
}
