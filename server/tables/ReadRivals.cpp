/*
 * Reads the rivals with their dungeons, guards and treasures. Each guard is parsed and checked by
 * itself; CheckFloors then compares rooms and guards, so both lists must be complete before it
 * runs. Monsters and items have to be loaded earlier, because guards and treasures are looked up
 * among them.
 */
#include <fmt/format.h>

#include <array>

#include "protocol/Floors.h"
#include "protocol/ItemNumbers.h"
#include "server/tables/Readers.h"

namespace Server::Readers {

namespace {

/// "1:9@12": on floor 1 a monster of kind 9 and level 12.
Rival::Guard ReadGuard(const Table::Row& row, const GameData& data, std::string_view word) {
    // In "1:9@12" these are 1 and 3, so the pieces are "1", "9" and "12".
    const std::size_t colon = word.find(':'), at = word.find('@');
    if (colon == std::string_view::npos || at == std::string_view::npos || at < colon)
        row.Refuse("Monsters", fmt::format("\"{}\" is no floor:monster@level", word));
    const Rival::Guard guard{NumberIn(row, "Monsters", word.substr(0, colon)),
                             NumberIn(row, "Monsters", word.substr(colon + 1, at - colon - 1)),
                             NumberIn(row, "Monsters", word.substr(at + 1))};
    // The floor isn't judged here, since this function doesn't know the rooms; CheckFloors does
    // it.
    if (!data.Monster(guard.monster) || guard.level < 1 || guard.level > 100)
        row.Refuse("Monsters", fmt::format("there is no monster \"{}\"", word));
    return guard;
}

void CheckFloors(const Table::Row& row, const Rival& rival) {
    if (rival.rooms.empty() || rival.rooms.size() > Floors::kMost) row.Refuse("Rooms", "a dungeon has one to three");
    std::vector<int> guards(rival.rooms.size());
    for (const Rival::Guard& guard : rival.guards) {
        // Protects the index below: three rooms allow floors 0 to 2.
        if (guard.floor < 0 || guard.floor >= static_cast<int>(guards.size()))
            row.Refuse("Monsters", "one stands on no floor");
        ++guards[static_cast<std::size_t>(guard.floor)];
    }
    for (std::size_t floor = 0; floor < guards.size(); ++floor) {
        const int type = rival.rooms[floor];
        // Has to precede the lookup, which uses type - 1 as an index.
        if (type < 1 || type > Floors::kRoomTypes) row.Refuse("Rooms", "is no type of room");
        // The limit hangs on the type of room, and a floor without guards is refused as well.
        if (guards[floor] == 0 || guards[floor] > Floors::kStandBasesOfRoom[static_cast<std::size_t>(type - 1)])
            row.Refuse("Monsters", fmt::format("floor {} has nobody or too many", floor));
    }
}

}  // namespace

void ReadRivals(GameData& data, const std::filesystem::path& folder) {
    for (const Table::Row& row : Table(folder / "rivals.tsv")) {
        Rival rival{.number = row.Whole("No", 1, 999),
                    .level = row.Whole("Level", 1, 100),
                    .name = ReadText(row, "Name", "&;,@"),
                    .costume = row.Whole("Costume", ItemNumbers::kFirstCostume, ItemNumbers::kLastCostume)};
        for (const std::string& room : row.Words("Rooms")) rival.rooms.push_back(NumberIn(row, "Rooms", room));
        for (const std::string& word : row.Words("Monsters")) rival.guards.push_back(ReadGuard(row, data, word));
        CheckFloors(row, rival);
        const auto treasures = row.Words("Treasures");
        // Also keeps i within rival.treasures in the loop below.
        if (treasures.size() != rival.treasures.size()) row.Refuse("Treasures", "there are six places");
        for (std::size_t i = 0; i < treasures.size(); ++i) {
            const int treasure = NumberIn(row, "Treasures", treasures[i]);
            // A 0 is taken without looking for an item, and keeps its position among the six.
            if (treasure != 0 && !data.FindItem(treasure)) row.Refuse("Treasures", "one doesn't exist");
            rival.treasures[i] = treasure;
        }
        Add(data.rivals, rival.number, rival, row, "No");
    }
}

}  // namespace Server::Readers
