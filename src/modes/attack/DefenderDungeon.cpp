/*
 * Downloads another ruler's dungeon and turns the reply's lists into the texts that the raid and
 * the detail view read back. The lists part rows by ";" and fields by ",". Store splits each list
 * and writes it to the shared player state, floor by floor for the monsters. HTTP_GetPvPRoomInfo
 * calls Store before its callback, so the callback can already read the dungeon from there.
 */
#include "modes/attack/DefenderDungeon.h"

#include <array>

#include "core/state/Rooms.h"
#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/store/Store.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Floors.h"
#include "protocol/replies/Battles.h"
#include "rooms/RoomBoundary.h"
#include "rooms/RoomLayout.h"

using namespace DataStorageHandler;

namespace {

constexpr std::string_view kTreasureLevels = "pvp_room_treasure_levels";
using Row = std::vector<std::string_view>;

// The rows are views into `list`, which must outlive them; Store uses each result up within one
// statement. "0,3;1,5" becomes {"0","3"} and {"1","5"}.
std::vector<Row> Rows(const std::string& list) {
    std::vector<Row> rows;
    for (const auto row : Split(std::string_view(list), ";")) rows.push_back(Split(row, ","));
    return rows;
}

/// The first row about a stand base that has that many fields, or none.
const Row* FindRow(const std::vector<Row>& monsters, int floor, int base, std::size_t fields) {
    const auto found = std::ranges::find_if(monsters, [&](const Row& row) {
        // The size is checked first so that the fields exist before they are read. A number that
        // can't be read equals no floor or base, so such a row is passed over.
        return row.size() >= fields && Numbers::TryInt(row[0]) == floor && Numbers::TryInt(row[1]) == base;
    });
    // The pointer leads into `monsters` and is good only while that vector stays unchanged.
    return found == monsters.end() ? nullptr : &*found;
}

// Fields 3 and 2 change places: the row "1,0,7,42,5" gives "42,7" for floor 1, base 0. Without a
// row of at least five fields the base counts as empty.
std::string GetRoomMonsterInfoString(int floor, int base, const std::vector<Row>& monsters) {
    const Row* row = FindRow(monsters, floor, base, 5);
    return row ? fmt::format("{},{}", (*row)[3], (*row)[2]) : std::string(RoomLayout::kNobody);
}

std::string GetRoomStandBasePositionString(int floor, int base, const std::vector<Row>& monsters) {
    // The place needs six fields, so a row of five still names an occupant but leaves it on the
    // default spot.
    if (const Row* row = FindRow(monsters, floor, base, 6)) return fmt::format("{},{}", (*row)[4], (*row)[5]);
    const Floors::Place place = Floors::kStandBases[static_cast<std::size_t>(base)];
    // Each floor lies kHeight below the one before, and floor 0 keeps the y of the table.
    return fmt::format("{:.2f},{:.2f}", place.x, place.y - Floors::kHeight * static_cast<float>(floor));
}

void StoreRooms(const std::vector<Row>& rooms) {
    for (const Row& row : rooms) {
        const auto floor = Numbers::TryInt(row.front()), type = Numbers::TryInt(row.back());
        // In a row of one field, front and back would be the same text, hence the size check. A
        // row that fails writes nothing for its floor.
        if (row.size() >= 2 && floor && type) SetPvPModeRoomID(*floor, *type);
    }
}

void StoreMonsters(const std::vector<Row>& monsters) {
    // Runs over all possible floors, not just those in the reply, so that monsters of a ruler
    // viewed earlier don't stay on floors this one leaves empty.
    for (int floor = 0; floor < Floors::kMost; ++floor) {
        std::vector<std::string> standing, places;
        // Every base adds one entry to both lists, so the position of an entry is its base number.
        for (int base = 0; base < std::ssize(Floors::kStandBases); ++base) {
            standing.push_back(GetRoomMonsterInfoString(floor, base, monsters));
            places.push_back(GetRoomStandBasePositionString(floor, base, monsters));
        }
        SetPvPModeRoomMonsterInfo(floor, fmt::format("{}", fmt::join(standing, ";")));
        SetPvPModeRoomStandBasePositionInfo(floor, fmt::format("{}", fmt::join(places, ";")));
    }
}

// Numbers and levels are stored apart but in the same order, so entry i of one belongs to entry i
// of the other. "5,2;9" gives the numbers "5,9" and the levels "2,0".
void StoreTreasures(const std::vector<Row>& treasures) {
    std::vector<std::string_view> numbers, levels;
    for (const Row& row : treasures) {
        numbers.push_back(row.front());
        levels.push_back(row.size() > 1 ? row[1] : "0");
    }
    SetPvPEquipTreasure(fmt::format("{}", fmt::join(numbers, ",")));
    ::Store::Player().SetText(kTreasureLevels, fmt::format("{}", fmt::join(levels, ",")));
}

/// "level,name,costume"
void StoreRuler(const std::string& ruler) {
    const auto fields = Split(std::string_view(ruler), ",");
    // The level is read only so that an unreadable one throws; its value isn't kept.
    Numbers::Int(fields.at(0));
    SetPvPKingCostumeId(Numbers::Int(fields.at(2)));
}

}  // namespace

void DefenderDungeon::Store(const ServerReply& reply) {
    StoreRooms(Rows(reply[RaidedDungeon::Rooms]));
    StoreMonsters(Rows(reply[RaidedDungeon::Places]));
    StoreTreasures(Rows(reply[RaidedDungeon::Treasures]));
    // Throws on a missing field or a bad number, and then the monster records below aren't stored.
    StoreRuler(reply[RaidedDungeon::Ruler]);
    SetPvPModeRoomMonsterItemList(reply[RaidedDungeon::Monsters]);
}

std::array<int, 6> DefenderDungeon::TreasureLevels() {
    std::array<int, 6> levels{};
    const std::string stored = ::Store::Player().GetText(kTreasureLevels);
    const auto entries = Split(std::string_view(stored), ",");
    // Stops at the shorter of the two: a stored "2,1" gives 2,1,0,0,0,0, and entries past the
    // sixth are ignored.
    for (std::size_t i = 0; i < std::min(levels.size(), entries.size()); ++i) levels[i] = Numbers::IntOr(entries[i]);
    return levels;
}

void DefenderDungeon::HTTP_GetPvPRoomInfo(Component& owner, const std::string& target_id, bool isRevenge,
                                          std::function<void(const std::string& monsters)> stored,
                                          std::function<void()> failed) {
    ServerRequest(URLCommon::URL_GetPvPRoomInfo, {{"target_id", target_id}, {"revenge_flag", isRevenge ? "1" : "0"}})
        .ButtonWaits()
        .Success([stored = std::move(stored)](const ServerReply& reply) {
            Store(reply);
            stored(reply[RaidedDungeon::Monsters]);
        })
        .Failure(std::move(failed))
        .Send(owner);
}
