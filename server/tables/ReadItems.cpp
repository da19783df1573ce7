/*
 * Fills the items from items.tsv and then adds a shard for each kind of monster, so the monsters
 * must have been read before.
 */
#include <fmt/format.h>

#include "protocol/ItemNumbers.h"
#include "server/tables/Readers.h"

namespace Server::Readers {

namespace {

constexpr std::string_view kSeparators = ",;&@";

// An item's type is its position here, so the order matters and kShardTab must keep pointing at
// "shards".
constexpr std::string_view kTabs[] = {"", "shards", "growth", "other"};
constexpr int kShardTab = 1;

/// Monsters break through with pieces of their own kind.
Item Shard(const Kind& kind) {
    Item item;
    item.number = ItemNumbers::kShards + kind.number;
    item.type = kShardTab;
    item.name = {fmt::format("{} Shard", kind.name.english), fmt::format("{}碎片", kind.name.chinese)};
    item.description = {
        fmt::format("Calls a new {} and improves its skills. Later it breaks limits.", kind.name.english),
        fmt::format("可召喚{}、提升技能，之後也用於突破極限。", kind.name.chinese)};
    return item;
}

}  // namespace

void ReadItems(GameData& data, const std::filesystem::path& folder) {
    for (const Table::Row& row : Table(folder / "items.tsv")) {
        Item item;
        item.number = row.Whole("No", 0, 999'999);
        item.type = row.OneOf("Tab", kTabs);
        item.name = ReadText(row, "Name", kSeparators);
        item.description = ReadText(row, "Description", kSeparators);
        Add(data.items, item.number, std::move(item), row, "No");
    }
    // Monster 9 gets the number kShards + 9. An item from the table that already has this number
    // stays, as emplace doesn't replace it.
    for (const auto& [number, kind] : data.monsters) data.items.emplace(ItemNumbers::kShards + number, Shard(kind));
}

}  // namespace Server::Readers
