/*
 * Turns the game's tables into the texts that the game reads: JSON records joined by "@", lists
 * with commas and semicolons, and stages as lines of a key and its value. MakeDownloads builds the
 * general lists in one language. The functions for details share one loop that writes a base
 * record and an owned record for each character. Stages, ordeals and head-hunts are written with
 * the same keys at the start, so that one format serves them all. Fields in the lists are known by
 * their place alone.
 */
#include "server/tables/Downloads.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <iterator>
#include <map>
#include <nlohmann/json.hpp>

#include "platform/text/Split.h"
#include "server/tables/GameData.h"

namespace Server {

namespace {

using Json = nlohmann::ordered_json;

/// The shortest decimal number that reads back as the same float.
double Decimal(float value) {
    // Widening 0.1f directly would put 0.10000000149011612 into the JSON. By way of the text "0.1"
    // it becomes the double that is written as 0.1.
    const std::string text = fmt::format("{}", value);
    double decimal = 0;
    std::from_chars(text.data(), text.data() + text.size(), decimal);
    return decimal;
}

/// `side` is "monster" or "hero": figures and portraits are addressed by side and number.
Json BaseData(const Kind& kind, std::string_view side, Language language) {
    // The ordered JSON type keeps the members in this order. Floats pass through Decimal, so that
    // they are written as briefly as in the tables.
    return {{"No", kind.number},
            {"PrefabAddress", fmt::format("{}/{}", side, kind.number)},
            {"Name", kind.name.In(language)},
            {"CharacterType", static_cast<int>(kind.type)},
            {"MonsterTribe", kind.tribe},
            {"Rarity", kind.rarity},
            {"Intro", kind.introduction.In(language)},
            {"SpriteAddress", fmt::format("portrait/{}/{}", side, kind.number)},
            {"HealthPoint", Decimal(kind.healthPoint)},
            {"Attack", Decimal(kind.attack)},
            {"Defense", Decimal(kind.defense)},
            {"Evasion", Decimal(kind.evasion)},
            {"CriticalRate", Decimal(kind.criticalRate)},
            {"CriticalDamage", Decimal(kind.criticalDamage)},
            {"MoveSpeed", Decimal(kind.moveSpeed)},
            {"RunSpeed", Decimal(kind.runSpeed)},
            {"AttackRange", Decimal(kind.attackRange)},
            {"SearchRange", Decimal(kind.searchRange)},
            {"MovementType", kind.movementType},
            {"AttackType", kind.attackType},
            {"AttackSpeedType", kind.attackSpeedType},
            {"AttackInterval", Decimal(kind.attackInterval)},
            {"AttackAnimationSpeed", Decimal(kind.attackAnimationSpeed)},
            {"Scale", Decimal(kind.scale)},
            {"HPBarPosition", {{"x", 0}, {"y", Decimal(kind.healthBarHeight)}, {"z", 0}}}};
}

std::string Kinds(const std::map<int, Kind>& kinds, std::string_view side, Language language) {
    return Join(kinds, "@", [&](const auto& entry) { return BaseData(entry.second, side, language).dump(); });
}

// Skills come in the order of their serials, and the levels of each follow one another from 1 to
// kLevels.
std::string SkillLines(const GameData& data, Language language) {
    std::vector<std::string> lines;
    for (const auto& [serial, skill] : data.skills) {
        for (int level = 1; level <= Skill::kLevels; ++level) lines.push_back(SkillLine(skill, level, language));
    }
    return fmt::format("{}", fmt::join(lines, "@"));
}

/// Prices stand in the shop's own lists, so an item's four price fields are 0.
std::string ItemDefinitions(const GameData& data, Language language) {
    return Join(data.items, ";", [&](const auto& entry) {
        const Item& item = entry.second;
        // Texts go in as they are, so a name or description must hold neither a comma nor a
        // semicolon: either would shift the fields behind it.
        return fmt::format("{},{},{},{},0,0,0,0", item.number, item.name.In(language), item.description.In(language),
                           item.type);
    });
}

/// The game takes an empty last row for a damaged list, so no line break ends it.
std::string IdleWaves(const GameData& data) {
    return Join(data.idleWaves, "\r\n", [](const IdleWave& wave) {
        const std::string heroes = Join(wave.heroes, ";", [](const IdleWave::Chance& chance) {
            return fmt::format("{},{}", chance.hero, chance.weight);
        });
        // The quotes keep the commas between heroes and weights inside one field. Level 3 with
        // hero 5 at 0.5, hero 7 at 0.25 and a quantity of 4 gives 3,"5,0.5;7,0.25",4.
        return fmt::format("{},\"{}\",{}", wave.level, heroes, wave.quantity);
    });
}

std::string ChallengeFactors(const GameData& data) {
    // The attribute's name isn't written, so the order of the rows tells which is which. Each row
    // holds the three difficulties, such as 1.5,2.5,3.5.
    return Join(data.challengeFactors, "&",
                [](const ChallengeFactor& factor) { return fmt::format("{}", fmt::join(factor.values, ",")); });
}

/// The game finds details by several members, so all of them hold the detail's number.
Json DetailBaseData(const Detail& detail, const Kind& kind, std::string_view side, Language language) {
    // Starts from the kind's record and overwrites what is the detail's own; the members keep
    // their places. The addresses stay the kind's: detail 900 of kind 12 has the number 900 but
    // still uses "hero/12". Its strength is a multiple of the kind's, so 200 health with a factor
    // of 1.5 becomes 300.
    Json record = BaseData(kind, side, language);
    record["No"] = detail.number;
    record["Name"] = detail.name.In(language);
    record["HealthPoint"] = Decimal(kind.healthPoint * detail.health);
    record["Attack"] = Decimal(kind.attack * detail.attack);
    record["Scale"] = Decimal(kind.scale * detail.scale);
    return record;
}

Json OwnedDetail(const Detail& detail, std::string_view numberMember) {
    return {{"BagIndex", detail.number},
            {numberMember, detail.number},
            {"Level", detail.level},
            {"SkillSerialNumbers", detail.skills},
            {"SkillLevels", detail.skillLevels}};
}

// What differs between heroes and monsters in Details. The maps are references into the game data,
// so a value of this type must not outlive them.
struct DetailSide {
    const std::map<int, Detail>& details;
    const std::map<int, Kind>& kinds;
    std::string_view name;
    std::string_view numberMember;
    // Members that each owned record gets in addition, with the same values.
    Json further;
};

DetailRecords Details(const DetailSide& side, Language language, std::span<const int> numbers) {
    DetailRecords records;
    // The map sets the order, not the requested numbers, so a number that is asked for twice still
    // gives one record.
    for (const auto& [number, detail] : side.details) {
        if (!numbers.empty() && std::ranges::find(numbers, number) == numbers.end()) continue;
        // Both texts grow in step, so the records at the same place in them belong to the same
        // character. The separator comes before each one but the first, which leaves none at the
        // end.
        if (!records.owned.empty()) {
            records.baseData += '@';
            records.owned += '@';
        }
        // A detail whose kind isn't in the table throws here instead of being left out.
        records.baseData += DetailBaseData(detail, side.kinds.at(detail.kind), side.name, language).dump();
        Json owned = OwnedDetail(detail, side.numberMember);
        owned.update(side.further);
        records.owned += owned.dump();
    }
    return records;
}

}  // namespace

// Idle waves and challenge factors hold no texts for players, so they are the same in every
// language.
Downloads MakeDownloads(const GameData& data, Language language) {
    return {.monsters = Kinds(data.monsters, "monster", language),
            .heroes = Kinds(data.heroes, "hero", language),
            .skills = SkillLines(data, language),
            .items = ItemDefinitions(data, language),
            .idleWaves = IdleWaves(data),
            .challengeFactors = ChallengeFactors(data)};
}

DetailRecords HeroDetails(const GameData& data, Language language, std::span<const int> numbers) {
    return Details({data.heroDetails, data.heroes, "hero", "EnemyNo", {{"ObtainType", 1}}}, language, numbers);
}

// Gathers the heroes of all ordeals of that day. One who appears at several levels is still sent
// once, because Details goes through the map and only looks the numbers up.
DetailRecords OrdealHeroDetails(const GameData& data, Language language, int day) {
    std::vector<int> numbers;
    for (const auto& [key, ordeal] : data.ordeals)
        if (ordeal.day == day) std::ranges::copy(ordeal.heroes, std::back_inserter(numbers));
    return Details({data.ordealHeroes, data.heroes, "hero", "EnemyNo", {{"ObtainType", 1}}}, language, numbers);
}

DetailRecords MonsterDetails(const GameData& data, Language language, std::span<const int> numbers) {
    return Details({data.monsterDetails, data.monsters, "monster", "MonsterNo", {{"HealthPointRate", 1}}}, language,
                   numbers);
}

std::string StageText(const Stage& stage) {
    const std::string heroes = Join(stage.heroes, ";", [](const HeroWave& wave) {
        // The flag becomes an int because fmt would write a bool as "true" or "false". A single
        // boss of kind 12 with detail 900 at level 30, who comes at 2.5 by entries 1 and 2 with a
        // range of 0.5, gives 2.5,1,12,900,1,30,1,2,0.5.
        return fmt::format("{},{},{},{},{},{},{},{},{}", wave.spawnTime, int{wave.isBoss}, wave.hero, wave.detail,
                           wave.quantity, wave.level, wave.entry1, wave.entry2, wave.spawnTimeRandomRange);
    });
    return fmt::format(
        "StageType {}\r\nStageNo {}\r\nTimeLimit {}\r\nRoomNoArray NOLIMIT\r\nSpawnMonsterInfos NOMONSTER\r\n"
        "SpawnEnemyInfos {}\r\nAttributeRate {}\r\nBossHeroID {}",
        stage.type, stage.number, stage.timeLimit, heroes, fmt::join(stage.typeShares, ","), stage.boss);
}

// Writes an ordeal as a stage: the day stands as its type and the level as its number.
std::string OrdealText(const GameData& data, const Ordeal& ordeal) {
    const std::string heroes = Join(ordeal.heroes, ";", [&](int number) {
        const Detail& hero = data.ordealHeroes.at(number);
        // The same nine fields as in StageText: each hero comes at time 0, as a boss, once, and
        // with no random range. A number without a hero in the table throws above.
        return fmt::format("0,1,{},{},1,{},0,0,0", hero.kind, number, hero.level);
    });
    return fmt::format(
        "StageType {}\r\nStageNo {}\r\nTimeLimit {}\r\nRoomNoArray NOLIMIT\r\nSpawnMonsterInfos NOMONSTER\r\n"
        "SpawnEnemyInfos {}\r\nAttributeRate 0\r\nBossHeroID {}\r\nMaxDamage {}",
        ordeal.day, ordeal.level, ordeal.timeLimit, heroes, ordeal.leader, ordeal.health);
}

// Lists the defenders twice: in full for the fight, and as counts by monster for the icons.
std::string HeadHuntText(const HeadHunt& hunt) {
    std::map<int, int> icons;
    // Bosses are left out of the counts. Two defenders of monster 3, one of monster 5 and a boss
    // give "3,2;5,1".
    for (const Defender& defender : hunt.defenders)
        if (!defender.isBoss) ++icons[defender.monster];
    const std::string defenders = Join(hunt.defenders, ";", [](const Defender& each) {
        return fmt::format("{},0,{},{},0,{},1,{},{},{},{},{}", each.floor, each.monster, each.detail, each.level,
                           each.shardChance, each.monsterChance, each.x, each.y, int{each.isBoss});
    });
    const std::string seen =
        Join(icons, ";", [](const auto& icon) { return fmt::format("{},{}", icon.first, icon.second); });
    // With bosses alone, or no defenders, there is nothing to count, and the word NOMONSTER takes
    // the place of an empty value.
    return fmt::format(
        "StageType {}\r\nStageNo {}\r\nStageLevel {}\r\nIconNo {}\r\nTimeLimit 0\r\nRoomNoArray {}\r\n"
        "SpawnMonsterInfos {}\r\nSpawnEnemyInfos NOENEMY\r\nKingLevelInfo {}\r\nSpawnMonsterIcon {}",
        int{hunt.isEvent}, hunt.stage, hunt.level, hunt.icon, fmt::join(hunt.rooms, ","), defenders,
        hunt.recommendedLevel, seen.empty() ? "NOMONSTER" : seen);
}

}  // namespace Server
