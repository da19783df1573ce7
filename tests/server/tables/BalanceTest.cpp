/*
 * Turns rows of the real tables into fighters with the values of their level and measures them
 * against each other. Duels are solved in one step, as health divided by average damage, while
 * whole stages are played through in short steps until one side is gone or the time is up. Between
 * stages a simulated player turns his income into levels. The last tests compare prizes, prices
 * and counts straight from the tables, which are read once and shared.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <map>

#include "combat/DamageCalculator.h"
#include "protocol/Exchanges.h"
#include "protocol/GrowthRules.h"
#include "protocol/ItemNumbers.h"
#include "server/DataFolder.h"
#include "server/tables/GameData.h"

// The real tables, fought out by calculation: without skills, on open ground, with average luck.

using namespace Server;

namespace {

/// Attack clips last 0.5 to 0.9 seconds; the interval comes on top.
constexpr float kClipSeconds = 0.7f;
// Added to the spawn time of a wave: heroes who spawn at second 10 fight, and can be hit, from
// second 14.
constexpr float kWalkInSeconds = 4;

const GameData& Data() {
    // Read at the first call and kept until the program ends, so the pointers to kinds that Keeper
    // holds stay valid.
    static const GameData data = ReadGameData(DataFolder());
    return data;
}

struct Fighter {
    CharacterType type;
    float health, attack, defense, evasion, criticalBonus, secondsPerAttack;
    // Zero means ready at once: a hero who joins at second 14 strikes in the very step in which he
    // arrives.
    float nextAttack = 0;

    Fighter(const Kind& kind, int level, float healthRate = 1, float attackRate = 1)
        : Fighter(kind, Data().GrowthOf(kind, level), healthRate, attackRate) {}

private:
    // The public constructor looks up the growth and passes it on here. Critical hits are spread
    // evenly over all hits: a rate of 0.2 with a damage of 1.5 gives a factor of 1 + 0.2 * 0.5 =
    // 1.1. Animation speed shortens only the clip, not the interval: with speed 2 and an interval
    // of 1 an attack takes 0.35 + 1 = 1.35 seconds.
    Fighter(const Kind& kind, const Growth& growth, float healthRate, float attackRate)
        : type(kind.type),
          health(kind.healthPoint * growth.health * healthRate),
          attack(kind.attack * growth.attack * attackRate),
          defense(kind.defense * growth.defense),
          evasion(kind.evasion * growth.evasion),
          criticalBonus(1 + kind.criticalRate * (kind.criticalDamage - 1)),
          secondsPerAttack(kClipSeconds / kind.attackAnimationSpeed + kind.attackInterval) {}
};

float AverageHit(const Fighter& attacker, const Fighter& target) {
    // Each 15 points of evasion above the attacker's avoid one percent of the damage, up to half
    // of it: a lead of 300 gives 300 / 15 = 20 percent. A target with less evasion than its
    // attacker gets 0, not extra damage.
    const float dodged = std::clamp((target.evasion - attacker.evasion) / 15, 0.0f, 50.0f) / 100;
    return attacker.attack * attacker.criticalBonus * (1 - dodged) *
           DamageCalculator::GetDefenseRate(target.defense, attacker.attack) *
           DamageCalculator::GetAttributeBonusDamageRate(attacker.type, target.type);
}

float SecondsToFell(const Fighter& attacker, const Fighter& target) {
    // Parts of a hit count too: 100 health against hits of 40 every 2 seconds are 2.5 hits, or 5
    // seconds.
    return target.health / AverageHit(attacker, target) * attacker.secondsPerAttack;
}

/// How many average heroes of its time a monster fells before it falls.
float Worth(const Kind& monster, int level) {
    float worth = 0;
    for (const int hero : {17, 13, 22}) {
        const Fighter guard(monster, level), invader(*Data().Hero(hero), level);
        // If the hero needs 30 seconds for the monster and the monster 10 for the hero, it is
        // worth 3. Both have the same level.
        worth += SecondsToFell(invader, guard) / SecondsToFell(guard, invader);
    }
    return worth / 3;
}

// Attackers spread over the targets by their place in the list: of five against three, the first
// and fourth hit the first target, the second and fifth the second. The fallen stay in the list
// until Wins removes them, so a hit on one of them is spent for nothing.
void Strike(std::vector<Fighter>& attackers, std::vector<Fighter>& targets, float now) {
    for (std::size_t i = 0; i < attackers.size() && !targets.empty(); ++i) {
        if (attackers[i].nextAttack > now) continue;
        Fighter& target = targets[i % targets.size()];
        target.health -= AverageHit(attackers[i], target);
        attackers[i].nextAttack = now + attackers[i].secondsPerAttack;
    }
}

// The monsters come as a copy, so a team can be used again after the fight. Only felling every
// hero within the time limit is a win.
bool Wins(std::vector<Fighter> monsters, const Stage& stage) {
    // Sorted by arrival, whatever the order of the waves; several heroes may share one moment.
    std::multimap<float, Fighter> waiting;
    for (const HeroWave& wave : stage.heroes) {
        const Kind& kind = *Data().Hero(wave.hero);
        // A wave whose detail number is known gets that boss's factors for health and attack; any
        // other is fought with the plain values of its level.
        const auto boss = Data().heroDetails.find(wave.detail);
        for (int i = 0; i < wave.quantity; ++i)
            waiting.emplace(wave.spawnTime + kWalkInSeconds,
                            boss == Data().heroDetails.end()
                                ? Fighter(kind, wave.level)
                                : Fighter(kind, wave.level, boss->second.health, boss->second.attack));
    }
    std::vector<Fighter> heroes;
    constexpr float kStep = 0.1f;
    for (float now = 0; now < static_cast<float>(stage.timeLimit); now += kStep) {
        while (!waiting.empty() && waiting.begin()->first <= now)
            heroes.push_back(waiting.extract(waiting.begin()).mapped());
        // The fallen are removed only after both sides have struck, so a hero felled in this step
        // still hits back.
        Strike(monsters, heroes, now);
        Strike(heroes, monsters, now);
        const auto hasFallen = [](const Fighter& fighter) { return fighter.health <= 0; };
        std::erase_if(monsters, hasFallen);
        std::erase_if(heroes, hasFallen);
        // Asked first, so a step in which both sides fall counts as lost.
        if (monsters.empty()) return false;
        if (heroes.empty() && waiting.empty()) return true;
    }
    return false;
}

/// What a player owns who spends everything on levels, always for the lowest monster.
class Keeper {
public:
    // All start at level 1, and the opening gift is spent on levels before the first stage.
    explicit Keeper(std::vector<int> kinds) {
        for (const int kind : kinds) monsters_.push_back({Data().Monster(kind), 1});
        Earn(0, Data().opening);
    }

    // Coins may come as the plain sum and as an item; both go into the same purse. Items other
    // than coins and experience stones are ignored. The loop ends because each raise uses up one
    // of a limited number of levels.
    void Earn(int coins, const std::vector<ItemAmount>& items) {
        coins_ += coins;
        for (const auto& [item, quantity] : items) {
            if (item == ItemNumbers::kCoins) coins_ += quantity;
            if (item == kExperienceStone) stones_ += quantity;
        }
        while (RaiseLowest()) {
        }
    }

    // New fighters at each call, so every stage begins with full health.
    std::vector<Fighter> Team() const {
        std::vector<Fighter> team;
        for (const auto& [kind, level] : monsters_) team.emplace_back(*kind, level);
        return team;
    }

private:
    static constexpr int kExperienceStone = 13;
    /// A level limit. Passing it needs more than coins and stones.
    static constexpr int kHighestLevel = 10;

    struct Owned {
        const Kind* kind;
        int level;
    };

    // Among equals the first is taken, so levels go round the team: 1 1 1, then 2 1 1, then 2 2 1.
    // If the lowest one is too dear, nobody is raised, even if another would be cheaper; the coins
    // wait for the next income. The team must not be empty.
    bool RaiseLowest() {
        Owned& lowest = *std::ranges::min_element(monsters_, {}, &Owned::level);
        const auto [coins, stones] = GrowthRules::PriceOfLevels(lowest.kind->rarity, lowest.level, lowest.level + 1);
        if (lowest.level == kHighestLevel || coins > coins_ || stones > stones_) return false;
        coins_ -= coins;
        stones_ -= stones;
        ++lowest.level;
        return true;
    }

    std::vector<Owned> monsters_;
    int coins_ = 0, stones_ = 0;
};

}  // namespace

TEST(Balance, TheWeakestMonstersBeatTheFirstHeroesIn5To15Seconds) {
    for (const auto& [number, monster] : Data().monsters) {
        // Each monster of one star meets each kind of hero of the first stage alone, at the level
        // of that wave, and must need less time than the hero does.
        if (monster.rarity != 1) continue;
        for (const HeroWave& wave : Data().FindStage(0, 1)->heroes) {
            const Fighter guard(monster, 1), hero(*Data().Hero(wave.hero), wave.level);
            const float seconds = SecondsToFell(guard, hero);
            EXPECT_GE(seconds, 5) << monster.name.english;
            EXPECT_LE(seconds, 15) << monster.name.english;
            EXPECT_GT(SecondsToFell(hero, guard), seconds) << monster.name.english << " loses";
        }
    }
}

TEST(Balance, RarityAndLevelMatterButNoKindIsUseless) {
    // The map sorts by type and then by stars, so the groups of one type follow each other from
    // common to rare. The loop below relies on this.
    std::map<std::pair<CharacterType, int>, std::vector<float>> worths;
    for (const auto& [number, monster] : Data().monsters)
        worths[{monster.type, monster.rarity}].push_back(Worth(monster, 1));
    // The best worth of the group before. If that was 2 and the type is the same, the weakest of
    // the next group must be above 1.9. Within a group whose best is 2, the weakest must be above
    // 1.2. The first group is compared with 0 at most.
    float rarer = 0;
    CharacterType type{};
    for (const auto& [group, values] : worths) {
        const auto [least, most] = std::ranges::minmax(values);
        EXPECT_GT(least, most * 0.6f) << static_cast<int>(group.first) << " of " << group.second << " stars";
        if (group.first == type) EXPECT_GT(least, rarer * 0.95f) << "a star more is worth less";
        rarer = most;
        type = group.first;
    }
    const Fighter pupil(*Data().Monster(6), 1), master(*Data().Monster(6), 20);
    // The same kind at level 20 must win more than three times as fast as it would lose.
    EXPECT_LT(SecondsToFell(master, pupil) * 3, SecondsToFell(pupil, master));
}

TEST(Balance, ANewPlayerWinsTheFirstStagesWithWhatTheyPay) {
    for (const auto& team : Data().starterTeams) {
        // Three ordinary monsters come with the first summoning.
        Keeper keeper({team.at(0).kind, team.at(1).kind, 2, 6, 4});
        // The keeper stays the same through all six stages, so each is fought with the levels paid
        // for by the opening and the stages before it. A lost stage still pays, so that the later
        // ones are judged as well.
        for (int number = 1; number <= 6; ++number) {
            const Stage& stage = *Data().FindStage(0, number);
            EXPECT_TRUE(Wins(keeper.Team(), stage)) << "stage " << number << " with " << team.front().kind;
            keeper.Earn(stage.coins, stage.firstRewards);
        }
    }
}

/// With monsters of the level that the game recommends; weaker ones lose. In the hardest ones skills and talents
/// decide: those are really fought elsewhere.
TEST(Balance, RecommendedMonstersWinTheRobberies) {
    struct Case {
        int difficulty, level;
        std::vector<int> kinds;
    };
    for (const auto& [difficulty, level, kinds] : {Case{1, 13, {9, 12, 11, 16, 17}}, Case{2, 35, {24, 26, 25, 27, 20}}})
        for (const int robbery : {1, 2, 3}) {
            const Stage& stage = *Data().FindStage(robbery, difficulty);
            std::vector<Fighter> recommended, weak;
            for (const int kind : kinds) {
                recommended.emplace_back(*Data().Monster(kind), level);
                // Whole levels only: 13 becomes 4 and 35 becomes 11.
                weak.emplace_back(*Data().Monster(kind), level / 3);
            }
            EXPECT_TRUE(Wins(recommended, stage)) << robbery << "-" << difficulty;
            EXPECT_FALSE(Wins(weak, stage)) << robbery << "-" << difficulty;
        }
}

/// The market takes a hundred for a better one.
TEST(Balance, AMonthOfTrialsAndRobberiesBringsAHundredPlainHammers) {
    constexpr int kDifficulty = 2, kDays = 30, kKindsOfRobberies = 3;
    const auto count = [](const auto& prizes) {
        int hammers = 0;
        for (const auto& prize : prizes)
            if (prize.item >= ItemNumbers::kFirstHammer && prize.item < Exchanges::kFirstGoodHammer)
                hammers += prize.quantity;
        return hammers;
    };
    int hammers = kDays * count(Data().ordeals.at({1, kDifficulty}).chests);
    // The trial is counted on every day, but the three robberies share the month: 30 / 3 = 10 of
    // each.
    for (int robbery = 1; robbery <= kKindsOfRobberies; ++robbery)
        hammers += kDays / kKindsOfRobberies * count(Data().FindStage(robbery, kDifficulty)->rewards);
    EXPECT_GE(hammers, Exchanges::kHammerPrice);
}

/// Each main battle is won once.
TEST(Balance, EveryAchievementCanBeReached) {
    // The first part of a stage's key is 0 for the main battles. A mission that asks for more
    // victories than there are such battles could never be finished.
    const auto battles = std::ranges::count_if(Data().stages, [](const auto& entry) { return entry.first.first == 0; });
    for (const auto& [number, mission] : Data().missions)
        if (mission.goal == Goal::Victory) EXPECT_LE(mission.count, battles) << number;
}

// Only packs of the same item, category and currency are compared, each with every larger one.
TEST(Balance, ALargerPackIsNeverDearer) {
    for (const Offer& pack : Data().offers)
        for (const Offer& larger : Data().offers)
            if (larger.quantity > pack.quantity && larger.category == pack.category && larger.item == pack.item &&
                larger.currency == pack.currency)
                EXPECT_LE(larger.price / larger.quantity, pack.price / pack.quantity) << "item " << pack.item;
}

/// Nobody draws or sells the Necromancer.
TEST(Balance, ALetterBringsTheNecromancer) {
    // A shard's item number is a base plus the number of its monster. One letter alone must hold
    // enough shards, as quantities are not added up over several.
    EXPECT_TRUE(std::ranges::any_of(Data().mails, [](const auto& entry) {
        const Mail& mail = entry.second;
        return mail.value == ItemNumbers::kShards + Exchanges::kNecromancer &&
               mail.quantity >= Protocol::kShardsToSummon;
    }));
}
