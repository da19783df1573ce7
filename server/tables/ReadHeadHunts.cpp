/*
 * Turns three tables into the chances, head-hunting stages and captives of the game data. A
 * stage's rooms are read first; its garrison then takes the words for the defenders one after the
 * other, finds each a place in the formation of its room and appends it to the stage. The chances
 * have to be there before the first stage, as they are copied into the defenders. Monsters, their
 * details and heroes must have been loaded earlier.
 */
#include <fmt/format.h>

#include <algorithm>

#include "protocol/Floors.h"
#include "server/tables/Readers.h"

namespace Server::Readers {

namespace {

constexpr int kLevels = 3;

struct Place {
    float x, y;
};
/// Where defenders stand in a room, the boss first; walls leave less room in some.
struct Formation {
    int room;
    Place boss;
    std::vector<Place> others;
};
// Ordinary defenders fill the others from the front, so their order decides which places stay
// empty in a thin garrison.
const Formation kFormations[] = {
    {1, {0, -1.8f}, {{0, -5.6f}, {-0.8f, -4.7f}, {0.8f, -4.7f}, {0, -3.8f}, {-0.8f, -2.9f}, {0.8f, -2.9f}}},
    {3,
     {0, -2.6f},
     {{0, -5.5f}, {-1.7f, -5.5f}, {1.7f, -5.5f}, {-3.3f, -4.2f}, {3.3f, -4.2f}, {-3.3f, -2.4f}, {3.3f, -2.4f}}},
    {5,
     {0, -2},
     {{0, -4.8f},
      {-1.7f, -4.4f},
      {1.7f, -4.4f},
      {-3.1f, -3.4f},
      {3.1f, -3.4f},
      {-1.5f, -2.8f},
      {1.5f, -2.8f},
      {-3.1f, -1.8f},
      {3.1f, -1.8f}}},
};

// Goes by the room's number, not by its position in the list. Refuse must not return, because the
// result is dereferenced right after it.
const Formation& FormationOf(const Table::Row& row, int room) {
    const auto* found = std::ranges::find(kFormations, room, &Formation::room);
    if (found == std::end(kFormations)) row.Refuse("Rooms", fmt::format("nobody can defend room type {}", room));
    return *found;
}

/// Reads the defenders of one row, word by word, and gives each its place.
class Garrison {
public:
    // Sets up one counter for each floor, so the rooms must be in the hunt already. The hunt is
    // held by reference and has to outlive the garrison.
    Garrison(const Table::Row& row, const GameData& data, HeadHunt& hunt)
        : row(row), data(data), hunt(hunt), standing(hunt.rooms.size()) {}

    /// "0:9*3@12": on floor 0 three monsters of kind 9 and level 12. "1:#201": on floor 1 the boss 201.
    void Add(const std::string& word) {
        // In "0:9*3@12" these are 1, 3 and 5, which makes the pieces 0, 9, 3 and 12.
        const std::size_t colon = word.find(':'), star = word.find('*'), at = word.find('@');
        if (colon == std::string::npos) row.Refuse("Defenders", fmt::format("\"{}\" has no floor", word));
        const int floor = Number(word, 0, colon);
        if (floor < 0 || floor >= static_cast<int>(hunt.rooms.size()))
            row.Refuse("Defenders", fmt::format("\"{}\" stands on no floor", word));
        // Has to come before the check for star and at, as a boss has neither: the number in
        // "1:#201" starts at position 3.
        if (word.substr(colon + 1).starts_with('#')) return AddBoss(floor, Number(word, colon + 2, word.size()));
        if (star == std::string::npos || at == std::string::npos || at < star)
            row.Refuse("Defenders", fmt::format("\"{}\" is no floor:monster*quantity@level", word));
        const int monster = Number(word, colon + 1, star), quantity = Number(word, star + 1, at);
        const Kind* kind = data.Monster(monster);
        if (!kind) row.Refuse("Defenders", fmt::format("there is no monster {}", monster));
        // Each one takes a place of its own; a quantity of 0 adds nobody.
        for (int i = 0; i < quantity; ++i) AddOrdinary(floor, *kind, Number(word, at + 1, word.size()));
    }

private:
    int Number(const std::string& word, std::size_t begin, std::size_t end) const {
        return NumberIn(row, "Defenders", std::string_view(word).substr(begin, end - begin));
    }
    const Formation& On(int floor) const { return FormationOf(row, hunt.rooms[static_cast<std::size_t>(floor)]); }
    // Rarity 1 is at index 0; at() throws for a rarity without an entry.
    const HuntChances& Chances(const Kind& kind) const {
        return data.huntChances.at(static_cast<std::size_t>(kind.rarity - 1));
    }
    // Completes a defender and adds it to the hunt. Luck scales both chances, which stop at
    // certainty: with a luck of 4, 0.2 becomes 0.8, but 0.3 becomes 1 rather than 1.2.
    void Stand(Defender defender, Place place) {
        const float luck = row.Decimal("Luck", 0.1f, 10);
        defender.x = place.x;
        // Places are relative to their room: floor 0 keeps the y of the formation, and each
        // further floor subtracts another kHeight.
        defender.y = place.y - Floors::kHeight * static_cast<float>(defender.floor);
        defender.shardChance = std::min(1.0f, defender.shardChance * luck);
        defender.monsterChance = std::min(1.0f, defender.monsterChance * luck);
        hunt.defenders.push_back(defender);
    }
    void AddBoss(int floor, int number) {
        const auto detail = data.monsterDetails.find(number);
        if (detail == data.monsterDetails.end()) row.Refuse("Defenders", fmt::format("there is no boss {}", number));
        // Kind and level come from the boss's details, but its chances hang on the rarity of that
        // kind.
        const HuntChances& chances = Chances(*data.Monster(detail->second.kind));
        Stand({.floor = floor,
               .monster = detail->second.kind,
               .detail = number,
               .level = detail->second.level,
               .isBoss = true,
               .shardChance = chances.bossShard,
               .monsterChance = chances.bossMonster},
              On(floor).boss);
    }
    void AddOrdinary(int floor, const Kind& kind, int level) {
        // A reference, so that place++ below also counts for later words: after two monsters on a
        // floor, the next takes the third place. Room 1 has six, so a seventh is refused. The boss
        // isn't counted.
        std::size_t& place = standing[static_cast<std::size_t>(floor)];
        if (place == On(floor).others.size()) row.Refuse("Defenders", fmt::format("floor {} is too small", floor));
        Stand({.floor = floor,
               .monster = kind.number,
               .level = level,
               .shardChance = Chances(kind).shard,
               .monsterChance = Chances(kind).monster},
              On(floor).others[place++]);
    }

    const Table::Row& row;
    const GameData& data;
    HeadHunt& hunt;
    std::vector<std::size_t> standing;  // places taken on each floor
};

}  // namespace

void ReadHeadHunts(GameData& data, const std::filesystem::path& folder) {
    for (const Table::Row& row : Table(folder / "hunt-chances.tsv"))
        data.huntChances.at(static_cast<std::size_t>(row.Whole("Rarity", 1, 5) - 1)) = {
            row.Decimal("Shard", 0, 1), row.Decimal("Monster", 0, 1), row.Decimal("BossShard", 0, 1),
            row.Decimal("BossMonster", 0, 1)};
    for (const Table::Row& row : Table(folder / "head-hunts.tsv")) {
        HeadHunt hunt{.stage = row.Whole("Stage", 1, 999),
                      .level = row.Whole("Level", 1, kLevels),
                      .isEvent = row.YesNo("Event"),
                      .icon = row.Whole("Icon", 1, 999),
                      .rulerLevel = row.Whole("RulerLevel", 1, 100),
                      .recommendedLevel = row.Whole("Recommended", 1, 100),
                      .coins = row.Whole("Coins", 0, 10'000'000),
                      .experience = row.Whole("Experience", 0, 10'000'000)};
        if (!data.Monster(hunt.icon)) row.Refuse("Icon", "is no monster");
        for (const std::string& room : row.Words("Rooms")) hunt.rooms.push_back(NumberIn(row, "Rooms", room));
        if (hunt.rooms.empty() || hunt.rooms.size() > Floors::kMost) row.Refuse("Rooms", "a stage has one to three");
        Garrison garrison(row, data, hunt);
        for (const std::string& word : row.Words("Defenders")) garrison.Add(word);
        // Can be judged only after the last word, as the boss may stand anywhere in the list.
        if (std::ranges::none_of(hunt.defenders, &Defender::isBoss)) row.Refuse("Defenders", "a stage needs a boss");
        const HeadHuntKey key(hunt.stage, hunt.level);
        // Looks among the rows read so far, so difficulties must come in ascending order: level 3
        // of a stage needs its level 2 above it.
        if (hunt.level > 1 && !data.headHunts.contains({hunt.stage, hunt.level - 1}))
            row.Refuse("Level", "leaves a gap");
        Add(data.headHunts, key, std::move(hunt), row, "Level");
    }
    for (const Table::Row& row : Table(folder / "captives.tsv")) {
        const int hero = row.Whole("Hero", 1, 999);
        if (!data.Hero(hero)) row.Refuse("Hero", "doesn't exist");
        Add(data.captives, hero, row.Whole("Quantity", 1, 999), row, "Hero");
    }
}

}  // namespace Server::Readers
