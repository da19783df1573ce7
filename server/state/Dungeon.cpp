/*
 * Builds the dungeon that raiders see, from a rival's table entry or from a player's stored data,
 * and rates its floors. FindDungeon tells the two apart by the first letter of the ruler's id and
 * hands over to one of the DungeonOf functions. Both tie places to monsters by bag index, which
 * CombatPower relies on to find the monster standing at a place. DrawRivals offers opponents of a
 * similar level.
 */
#include "server/state/Dungeon.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/text/Numbers.h"
#include "protocol/Floors.h"
#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"
#include "server/World.h"
#include "server/state/Dice.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr char kRivalMark = 'R';

/// What a monster's passive skills add to the number, as a share of its own.
float PassiveBoost(const GameData& data, const Monster& monster, std::string_view number) {
    // The name must be one of kSkillNumbers; the search gives its position, and a skill keeps its
    // numbers in the same order.
    const auto index = static_cast<std::size_t>(std::ranges::find(kSkillNumbers, number) - kSkillNumbers.begin());
    double percent = 0;
    for (std::size_t i = 0; i < monster.skills.size(); ++i) {
        const auto skill = data.skills.find(monster.skills[i]);
        if (skill == data.skills.end() || skill->second.trigger != SkillTrigger::Passive) continue;
        // Percentages of several passive skills are added, not multiplied: 10 and 5 give 0.15 in
        // the end. Skills and their levels are parallel lists, so each skill needs a level at the
        // same index.
        if (!HasOtherPurpose(skill->second.kind)) percent += skill->second.numbers[index].At(monster.skillLevels.at(i));
    }
    return static_cast<float>(percent / 100);
}

/// Always the same for the same monster.
int PersonalityOf(const GameData& data, int monster) {
    // The remainder picks the entry without any dice, so a dungeon looks the same at every visit.
    // It depends on the number of entries: adding one to the table can change the personalities of
    // existing guards.
    return std::next(data.hammerSkills.begin(), monster % static_cast<int>(data.hammerSkills.size()))->second;
}

Dungeon DungeonOf(const GameData& data, const Rival& rival, Language language) {
    Dungeon dungeon{.ruler = RivalId(rival.number),
                    .name = rival.name.In(language),
                    .level = rival.level,
                    .costume = rival.costume,
                    .rooms = rival.rooms,
                    .treasures = rival.treasures};
    // Counts the guards already placed on each floor. The first one on a floor gets stand 0, the
    // next one stand 1, so the order of the guards in the table decides where they stand.
    std::vector<int> standing(rival.rooms.size());
    for (const Rival::Guard& guard : rival.guards) {
        const Kind& kind = *data.Monster(guard.monster);
        const int base = standing[static_cast<std::size_t>(guard.floor)]++;
        // These monsters come from no bag, so they are numbered from 1 in the order of the guards;
        // the same number goes into the place and the monster.
        const int bagIndex = static_cast<int>(dungeon.monsters.size()) + 1;
        const Floors::Place place = Floors::kStandBases[static_cast<std::size_t>(base)];
        dungeon.places.push_back({guard.floor, base, bagIndex, guard.monster, place.x,
                                  place.y - Floors::kHeight * static_cast<float>(guard.floor)});
        Monster monster{.bagIndex = bagIndex,
                        .kind = guard.monster,
                        .level = guard.level,
                        .skills = kind.skills,
                        .skillLevels = kind.skillLevels};
        // The personality follows the kind's own skills, and its level is pushed along with it to
        // keep both lists equally long.
        monster.skills.push_back(PersonalityOf(data, rival.number + bagIndex));
        monster.skillLevels.push_back(1);
        dungeon.monsters.push_back(std::move(monster));
    }
    return dungeon;
}

Dungeon DungeonOf(const Player& player, Database& database) {
    // Each floor item counts once, whatever its quantity: with neither there is one floor, with
    // both there are three.
    const int floors =
        1 + int{player.Quantity(ItemNumbers::kSecondFloor) > 0} + int{player.Quantity(ItemNumbers::kThirdFloor) > 0};
    Dungeon dungeon{.ruler = UserId(player.account.number),
                    .name = player.account.name,
                    .level = player.account.level,
                    .costume = player.account.costume,
                    .rooms = RoomTypes(database, player),
                    .places = Placements(database, player, RoomMode::MainBattle),
                    .treasures = player.PlacedTreasures()};
    // Brings the room types to the number of floors owned; a floor without a stored type gets 0.
    dungeon.rooms.resize(static_cast<std::size_t>(floors));
    // Must come before the monsters are gathered, or those on floors that aren't owned would join
    // the dungeon.
    std::erase_if(dungeon.places, [&](const Placement& place) { return place.floor >= floors; });
    for (const Placement& place : dungeon.places) dungeon.monsters.push_back(player.GetMonster(place.bagIndex));
    // Treasures are item numbers here, but levels are stored under the number without the
    // kTreasures base. TreasureLevel answers -1 for one never raised, which becomes 0.
    for (std::size_t i = 0; i < dungeon.treasures.size(); ++i)
        dungeon.treasureLevels[i] = std::max(player.TreasureLevel(dungeon.treasures[i] - ItemNumbers::kTreasures), 0);
    return dungeon;
}

}  // namespace

std::string RivalId(int number) {
    return fmt::format("{}{}", kRivalMark, number);
}

std::vector<const Rival*> DrawRivals(const GameData& data, int level, std::size_t count) {
    constexpr std::size_t kToChooseFrom = 9;
    std::vector<const Rival*> nearest, drawn;
    for (const auto& [number, rival] : data.rivals) nearest.push_back(&rival);
    // Sorts by distance in level, then by number: for level 20, rivals of levels 18 and 22 are
    // equally near, and the lower number goes first.
    std::ranges::sort(nearest, {},
                      [level](const Rival* each) { return std::pair(std::abs(each->level - level), each->number); });
    nearest.resize(std::min(nearest.size(), kToChooseFrom));
    // A chosen rival leaves the list, so none is drawn twice. At most nine come back, even if more
    // are wanted.
    while (drawn.size() < count && !nearest.empty()) {
        const auto chosen = nearest.begin() + Dice::Below(static_cast<int>(nearest.size()));
        drawn.push_back(*chosen);
        nearest.erase(chosen);
    }
    return drawn;
}

std::optional<Dungeon> FindDungeon(const World& world, Database& database, Language language,
                                   const std::string& ruler) {
    if (ruler.starts_with(kRivalMark)) {
        // Reverses RivalId: "R12" leads to rival 12.
        const auto rival = world.data.rivals.find(Numbers::IntOr(ruler.substr(1)));
        if (rival == world.data.rivals.end()) return {};
        return DungeonOf(world.data, rival->second, language);
    }
    const auto number = AccountNumber(ruler);
    auto account = number ? FindAccount(database, *number) : std::nullopt;
    if (!account) return {};
    return DungeonOf(Player(database, world.data, *std::move(account), world.clock.Now()), database);
}

int Dungeon::CombatPower(const GameData& data, int floor) const {
    int power = 0;
    for (const Placement& place : places) {
        if (place.floor != floor) continue;
        const Monster& monster = *std::ranges::find(monsters, place.bagIndex, &Monster::bagIndex);
        const Kind& kind = *data.Monster(monster.kind);
        const Growth& growth = data.GrowthOf(kind, monster.level);
        // Each counts without its fraction, as the game shows it.
        const auto add = [&](float own, float grown, std::string_view number) {
            // The boost is added to the growth factor before multiplying: 100 of its own with
            // growth 1.5 and boost 0.1 counts 160, not 165.
            power += Protocol::ShownNumber(own * (grown + PassiveBoost(data, monster, number)));
        };
        add(kind.healthPoint, growth.health, "HealthPoint");
        add(kind.attack, growth.attack, "Attack");
        add(kind.defense, growth.defense, "Defense");
        add(kind.evasion, growth.evasion, "Dodge");
    }
    return power;
}

}  // namespace Server
