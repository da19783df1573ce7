/*
 * Reads and writes single entries of a layout text and replaces one entry within the whole.
 * Reading gives nothing when a field is missing or is no number, so callers must test the result.
 */
#include "rooms/RoomLayout.h"

#include <fmt/format.h>

#include "core/records/MonsterItem.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

bool RoomLayout::Occupant::Is(const MonsterItem& monster) const {
    // Both numbers must agree, since another monster can come to have the same place in the bag.
    return monster.MonsterNo == MonsterNo && monster.BagIndex == BagIndex;
}

std::optional<RoomLayout::Occupant> RoomLayout::ReadOccupant(std::string_view entry) {
    const auto fields = Split(entry, ",");
    // Further fields are ignored: "7,3,9" reads as 7 and 3.
    if (fields.size() < 2) return {};
    const auto number = Numbers::TryInt(fields[0]);
    const auto bagIndex = Numbers::TryInt(fields[1]);
    if (!number || !bagIndex) return {};
    return Occupant{*number, *bagIndex};
}

std::optional<Vec2> RoomLayout::ReadPosition(std::string_view entry) {
    const auto fields = Split(entry, ",");
    if (fields.size() < 2) return {};
    const auto x = Numbers::TryFloat(fields[0]);
    const auto y = Numbers::TryFloat(fields[1]);
    if (!x || !y) return {};
    return Vec2{*x, *y};
}

std::string RoomLayout::Entry(const MonsterItem& monster) {
    return fmt::format("{},{}", monster.MonsterNo, monster.BagIndex);
}

std::string RoomLayout::Entry(Vec2 position) {
    return fmt::format("{},{}", Numbers::Text(position.x), Numbers::Text(position.y));
}

std::string RoomLayout::WithEntry(std::string_view layout, int position, std::string_view entry) {
    // Has to come before the cast, which would turn -1 into a huge index.
    if (position < 0) return std::string(layout);
    const auto index = static_cast<std::size_t>(position);
    auto entries = Split(layout, ";");
    // Putting "4,8" at position 2 of "1,5" gives "1,5;-1,-1;4,8".
    if (index >= entries.size()) entries.resize(index + 1, kNobody);
    entries[index] = entry;
    return fmt::format("{}", fmt::join(entries, ";"));
}
