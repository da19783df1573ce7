/*
 * Reads the bosses and other details of heroes and monsters, then the stages of the main battle,
 * the robberies and the challenges. ReadDetails needs the kinds and skills, and ReadStages needs
 * the details, because a wave can name a boss by its detail number. ReadStage turns a row into a
 * Stage, working out its portrait and type shares from the waves, and Append stores it under its
 * type and number. One row of challenges.tsv becomes a stage for each difficulty.
 */
#include <fmt/format.h>

#include <algorithm>
#include <iterator>
#include <numeric>

#include "protocol/Unlocks.h"
#include "server/tables/Readers.h"

namespace Server::Readers {

namespace {

// Shorter than the list for skills and the shop: names of details may hold commas and semicolons.
constexpr std::string_view kSeparators = "&@";

constexpr std::size_t kMostShownRewards = 3;
/// In the order of their types.
constexpr std::string_view kRobberies[] = {"Treasures", "Coins", "Materials"};

/// Heroes of one entry don't walk in as one.
constexpr float kSpreadSeconds = 1.5f;

// Serves heroes and monsters alike; kinds decides which. The result is built apart and returned,
// so data is only read here.
std::map<int, Detail> ReadDetailTable(const GameData& data, const std::map<int, Kind>& kinds,
                                      const std::filesystem::path& file) {
    std::map<int, Detail> details;
    for (const Table::Row& row : Table(file)) {
        Detail detail;
        detail.number = row.Whole("No", 1, 9999);
        // Details and kinds of the same table share one range of numbers, so a number stands for
        // one or the other.
        if (kinds.contains(detail.number)) row.Refuse("No", "is the number of a kind");
        detail.kind = row.Whole("Kind", 1, 999);
        const auto kind = kinds.find(detail.kind);
        if (kind == kinds.end()) row.Refuse("Kind", fmt::format("there is no kind {}", detail.kind));
        detail.name = ReadText(row, "Name", kSeparators);
        detail.level = row.Whole("Level", 1, 100);
        detail.health = row.Decimal("Health", 0.1f, 1000);
        detail.attack = row.Decimal("Attack", 0.1f, 1000);
        detail.scale = row.Decimal("Scale", 0.1f, 5);
        ReadSkillList(row, data, detail.skills, detail.skillLevels);
        // A detail without skills of its own takes those of its kind. Both lists are copied
        // together, because a level belongs to the skill at the same place.
        if (detail.skills.empty()) {
            detail.skills = kind->second.skills;
            detail.skillLevels = kind->second.skillLevels;
        }
        Add(details, detail.number, std::move(detail), row, "No");
    }
    return details;
}

/// "12:7*2@5": after 12 seconds two heroes of kind 7 and level 5. "27:#101": after 27 seconds the boss 101.
HeroWave ReadWave(const Table::Row& row, const GameData& data, const std::string& word) {
    // Reads the characters from begin up to but not including end, and refuses the row if they are
    // no number.
    const auto number = [&](std::size_t begin, std::size_t end) {
        return NumberIn(row, "Heroes", std::string_view(word).substr(begin, end - begin));
    };
    const std::size_t colon = word.find(':');
    if (colon == std::string::npos) row.Refuse("Heroes", fmt::format("\"{}\" has no time", word));
    HeroWave wave;
    wave.spawnTime = static_cast<float>(number(0, colon));
    // In "27:#101" the colon is at 2 and the # at 3, so the number starts at colon + 2.
    if (word.substr(colon + 1).starts_with('#')) {
        wave.detail = number(colon + 2, word.size());
        const auto detail = data.heroDetails.find(wave.detail);
        if (detail == data.heroDetails.end()) row.Refuse("Heroes", fmt::format("there is no boss {}", wave.detail));
        wave.isBoss = true;
        // Kind and level are copied from the detail, so Portrait and TypeShares can treat the boss
        // like any other hero. ReadDetailTable has made sure that the kind exists.
        wave.hero = detail->second.kind;
        wave.level = detail->second.level;
        wave.quantity = 1;
        return wave;
    }
    const std::size_t star = word.find('*'), at = word.find('@');
    if (star == std::string::npos || at == std::string::npos || at < star)
        row.Refuse("Heroes", fmt::format("\"{}\" is no time:hero*quantity@level", word));
    // In "12:7*2@5" the colon is at 2, the star at 4 and the @ at 6, which gives hero 7, quantity
    // 2 and level 5.
    wave.hero = number(colon + 1, star);
    wave.quantity = number(star + 1, at);
    wave.level = number(at + 1, word.size());
    if (!data.Hero(wave.hero)) row.Refuse("Heroes", fmt::format("there is no hero {}", wave.hero));
    // A quantity of at least 1 also keeps the sum of heroes in TypeShares above zero.
    if (wave.quantity < 1 || wave.level < 1 || wave.level > 100)
        row.Refuse("Heroes", fmt::format("\"{}\" brings nobody", word));
    wave.spawnTimeRandomRange = wave.quantity > 1 ? kSpreadSeconds : 0;
    return wave;
}

/// The boss stands for the stage, else its rarest hero.
int Portrait(const GameData& data, const Stage& stage) {
    // The 9 puts a boss first as long as rarities stay below it. Among equals max_element takes
    // the first, so the earlier wave wins. The stage must have a wave, since the result is
    // dereferenced unchecked.
    const auto rank = [&](const HeroWave& wave) { return wave.isBoss ? 9 : data.Hero(wave.hero)->rarity; };
    return std::ranges::max_element(stage.heroes, {}, rank)->hero;
}

/// Whole percents that sum to 100; the most frequent type takes what rounding leaves.
std::array<int, 4> TypeShares(const GameData& data, const Stage& stage) {
    std::array<int, 4> shares{};
    int heroes = 0;
    for (const HeroWave& wave : stage.heroes) {
        // Each wave counts with its quantity, so five heroes of one entry weigh as much as five
        // entries of one.
        shares.at(static_cast<std::size_t>(data.Hero(wave.hero)->type)) += wave.quantity;
        heroes += wave.quantity;
    }
    // Division rounds down: two heroes of one type and one of another give 66 and 33, and the
    // missing 1 goes to the larger, making 67 and 33. The sum of heroes is above zero because
    // ReadStage refuses a stage without waves first.
    for (int& share : shares) share = share * 100 / heroes;
    *std::ranges::max_element(shares) += 100 - std::accumulate(shares.begin(), shares.end(), 0);
    return shares;
}

Stage ReadStage(const Table::Row& row, const GameData& data) {
    Stage stage;
    stage.number = row.Whole("No", 1, 999);
    stage.timeLimit = row.Whole("TimeLimit", 10, 3600);
    for (const std::string& word : row.Words("Heroes")) stage.heroes.push_back(ReadWave(row, data, word));
    // Must stay ahead of Portrait and TypeShares, which both need at least one wave.
    if (stage.heroes.empty()) row.Refuse("Heroes", "a stage needs at least one");
    stage.boss = Portrait(data, stage);
    stage.typeShares = TypeShares(data, stage);
    stage.coins = row.Whole("Coins", 0, 10'000'000);
    stage.experience = row.Whole("Experience", 0, 10'000'000);
    stage.firstRewards = ReadAmounts(row, "FirstRewards", data);
    // Checked before the unlocks join the list, so they don't count toward the three.
    if (stage.firstRewards.size() > kMostShownRewards) row.Refuse("FirstRewards", "players see only three");
    stage.rewards = ReadAmounts(row, "Rewards", data);
    // Unlocks go behind the other first rewards, in the same list, where CheckUnlocks looks for
    // their markers.
    std::ranges::copy(ReadAmounts(row, "Unlocks", data), std::back_inserter(stage.firstRewards));
    return stage;
}

/// The game names the stage to whoever comes too early.
void CheckUnlocks(const Stage& stage, const Table::Row& row) {
    for (const Unlocks::Feature& feature : Unlocks::kAll) {
        const bool opens =
            std::ranges::find(stage.firstRewards, feature.marker, &ItemAmount::item) != stage.firstRewards.end();
        // Refuses both mistakes: a marker on the wrong stage and a stage that lacks its own
        // marker. If a feature belongs to stage 5, its item must be in row 5 and in no other row.
        if (opens != (stage.number == feature.stage))
            row.Refuse("Unlocks", fmt::format("item {} belongs to stage {}", feature.marker, feature.stage));
    }
}

/// Stage numbers count up from 1: a victory opens the next one.
void Append(GameData& data, int type, const Stage& stage, const Table::Row& row) {
    // The stage before must already be stored, so rows of one type have to stand in rising order.
    // Each type counts for itself.
    if (stage.number > 1 && !data.FindStage(type, stage.number - 1)) row.Refuse("No", "leaves a gap");
    // The brackets create an empty stage if there is none yet. ReadStage gives numbers from 1, so
    // a number other than 0 means that the place was already taken.
    Stage& added = data.stages[{type, stage.number}];
    if (added.number != 0) row.Refuse("No", "stands in an earlier row too");
    added = stage;
    added.type = type;
}

}  // namespace

// The hero details must be in place before ReadStages runs, as ReadWave looks bosses up there.
void ReadDetails(GameData& data, const std::filesystem::path& folder) {
    data.heroDetails = ReadDetailTable(data, data.heroes, folder / "hero-details.tsv");
    data.monsterDetails = ReadDetailTable(data, data.monsters, folder / "monster-details.tsv");
}

void ReadStages(GameData& data, const std::filesystem::path& folder) {
    for (const Table::Row& row : Table(folder / "stages.tsv")) {
        const Stage stage = ReadStage(row, data);
        CheckUnlocks(stage, row);
        Append(data, Stage::kMainBattle, stage, row);
    }
    for (const Table::Row& row : Table(folder / "robberies.tsv")) {
        Stage stage = ReadStage(row, data);
        stage.treasures = row.Whole("Treasures", 0, 100);
        // The place of the word in the local list picks the type from Stage::kRobberies, so both
        // must keep the same order.
        Append(data, Stage::kRobberies.at(static_cast<std::size_t>(row.OneOf("Kind", kRobberies))), stage, row);
    }
    for (const Table::Row& row : Table(folder / "challenges.tsv")) {
        Stage stage = ReadStage(row, data);
        // The loop changes stage, so the quantities of the row are kept here. Multiplying these
        // each time turns 10 into 10, 20 and 30; multiplying the last result would give 10, 20 and
        // 60.
        const Stage easiest = stage;
        int times = 0;  // each difficulty pays as many times the items as it is hard
        for (const int type : Stage::kChallenges) {
            ++times;
            for (std::size_t i = 0; i < stage.firstRewards.size(); ++i)
                stage.firstRewards[i].quantity = easiest.firstRewards[i].quantity * times;
            // Only the hardest difficulty gets the extra rewards, at the front and not multiplied.
            // They shift the places in the list, which does no harm after the last multiplication
            // but would break the match with easiest before it.
            if (times == std::ssize(Stage::kChallenges)) {
                const auto extra = ReadAmounts(row, "ExtremeRewards", data);
                stage.firstRewards.insert(stage.firstRewards.begin(), extra.begin(), extra.end());
            }
            Append(data, type, stage, row);
        }
    }
}

}  // namespace Server::Readers
