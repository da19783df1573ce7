#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "protocol/CharacterType.h"
#include "protocol/MergeRecipes.h"
#include "protocol/StageType.h"
#include "server/tables/Events.h"
#include "server/tables/HeadHunt.h"
#include "server/tables/Language.h"
#include "server/tables/Missions.h"
#include "server/tables/Ordeal.h"
#include "server/tables/Rival.h"
#include "server/tables/Shop.h"
#include "server/tables/Skill.h"

namespace Server {

/// A quantity of an item. Life, coins and diamonds travel as items too.
struct ItemAmount {
    int item = 0;
    int quantity = 0;
};

/// The master record of a monster or hero kind: the fields of `BaseData` with all texts, and the kind's own skills.
struct Kind {
    int number = 0;
    Text name;
    Text introduction;
    CharacterType type = CharacterType::MELEE;
    int tribe = 0;
    int rarity = 1;
    float healthPoint = 0, attack = 0, defense = 0, evasion = 0, criticalRate = 0, criticalDamage = 0;
    float moveSpeed = 0, runSpeed = 0, attackRange = 0, searchRange = 0;
    int movementType = 0, attackType = 0, attackSpeedType = 0;
    float attackInterval = 0, attackAnimationSpeed = 0, scale = 1, healthBarHeight = 0;
    std::vector<int> skills;
    std::vector<int> skillLevels;
};

struct Item {
    int number = 0;
    Text name;
    Text description;
    /// The item bag's tab: 1 monster shards, 2 what monsters grow with, 3 the rest.
    int type = 0;
};

/// A hero entry of a stage, field for field as it stands in the stage's text.
struct HeroWave {
    float spawnTime = 0;
    bool isBoss = false;
    int hero = 0, detail = 0, quantity = 0, level = 1;
    int entry1 = 0, entry2 = 0;
    float spawnTimeRandomRange = 0;
};

struct Stage {
    // Types, by the numbers of `StageType`. Each difficulty of the challenges is one.
    static constexpr int kMainBattle = static_cast<int>(StageType::BOSS_BATTLE);
    static constexpr std::array kRobberies = {static_cast<int>(StageType::ROBBERY_TREASURE),
                                              static_cast<int>(StageType::ROBBERY_COIN),
                                              static_cast<int>(StageType::ROBBERY_UPGRADE_MATERIAL)};
    static constexpr std::array kChallenges = {static_cast<int>(StageType::CHALLENGE_BATTLE_NORMAL),
                                               static_cast<int>(StageType::CHALLENGE_BATTLE_HARD),
                                               static_cast<int>(StageType::CHALLENGE_BATTLE_EXTREME)};

    int type = 0, number = 0, timeLimit = 0;
    std::vector<HeroWave> heroes;
    /// How many of a hundred heroes are MELEE, SPEED, RANGED and ANGEL.
    std::array<int, 4> typeShares{};
    /// The hero kind whose portrait stands for the stage.
    int boss = 0;
    int coins = 0, experience = 0;
    /// Given with the first victory only, then with every one. The first victory's list names up to three items that
    /// the player sees before, and then the marker items of the features that it opens.
    std::vector<ItemAmount> firstRewards, rewards;
    int treasures = 0;  ///< how many pieces of treasures every victory brings; chance says which
};

/// A single character with a name and strength of its own, which stages name by its number.
struct Detail {
    int number = 0;
    int kind = 0;
    Text name;
    int level = 1;
    /// Compared with the kind's.
    float health = 1, attack = 1, scale = 1;
    std::vector<int> skills;
    std::vector<int> skillLevels;
};

struct IdleWave {
    struct Chance {
        int hero = 0;
        float weight = 0;
    };
    int level = 0;
    std::vector<Chance> heroes;
    int quantity = 0;
};

/// What the ruler needs in all for a level, and gets for reaching it.
struct RulerLevel {
    int totalExperience = 0;
    std::vector<ItemAmount> rewards;
};

/// What a fallen hero of a rarity leaves behind in the idle dungeon.
struct Spoils {
    int coins = 0, experience = 0;
};

struct StarterMonster {
    int kind = 0, level = 1, personalitySkill = 0;
};

/// A value by which a challenge's heroes are stronger, at the three difficulties.
struct ChallengeFactor {
    std::string attribute;
    std::array<float, 3> values{};
};

/// By how much a monster or hero of a level is stronger than its kind.
struct Growth {
    float health = 1, attack = 1, defense = 1, evasion = 1;
};

/// What drawing monsters costs and brings, by how many a player has drawn.
struct DrawLevel {
    /// All draws after which the level is over; 0 for the last one, which never ends.
    int completedAt = 0;
    /// Diamonds for a missing ticket.
    int price = 0;
    std::array<double, 5> rates{};  // [0] is rarity 1
    /// For having completed it.
    std::vector<ItemAmount> rewards;
};

/// Everything the server knows before the first player comes.
struct GameData {
    using StageKey = std::pair<int, int>;  // type, number

    std::map<int, Kind> monsters, heroes;
    std::map<int, Skill> skills;
    std::map<int, Item> items;
    std::map<StageKey, Stage> stages;
    std::map<int, Detail> heroDetails, monsterDetails;
    std::vector<IdleWave> idleWaves;
    std::vector<ChallengeFactor> challengeFactors;
    std::array<RulerLevel, 100> rulerLevels;                  // [0] is level 1
    std::array<Spoils, 5> spoils;                             // [0] is rarity 1
    std::array<std::vector<StarterMonster>, 3> starterTeams;  // [0] is list 1
    std::vector<ItemAmount> opening;                          // what a new account owns, life and currencies included
    std::map<int, int> hammerSkills;                          // hammer item -> personality skill
    std::map<HeadHuntKey, HeadHunt> headHunts;
    std::array<HuntChances, 5> huntChances;  // [0] is rarity 1
    std::map<int, int> captives;             // heroes that a new account holds
    std::vector<Offer> offers;
    std::map<int, Product> products;
    std::map<int, Mission> missions;
    std::map<int, Mail> mails;
    std::vector<WeeklyEvent> events;
    std::vector<PatrolYield> patrolYields;      // by stage
    std::array<std::vector<Growth>, 5> growth;  // [rarity - 1][level - 1]
    std::vector<DrawLevel> drawLevels;          // [0] is level 1
    std::vector<MonsterMergeData> merges;
    std::map<int, Rival> rivals;
    std::map<OrdealKey, Ordeal> ordeals;
    std::map<int, Detail> ordealHeroes;
    std::vector<std::vector<ItemAmount>> ordealRankRewards;  // [0] is rank 1

    const Kind* Monster(int number) const { return Find(monsters, number); }
    const Kind* Hero(int number) const { return Find(heroes, number); }
    const Growth& GrowthOf(const Kind& kind, int level) const {
        return growth[static_cast<std::size_t>(kind.rarity - 1)].at(static_cast<std::size_t>(level - 1));
    }
    const Item* FindItem(int number) const { return Find(items, number); }
    const Stage* FindStage(int type, int number) const { return Find(stages, StageKey(type, number)); }

private:
    template <class Key, class Value>
    static const Value* Find(const std::map<Key, Value>& map, const Key& key) {
        const auto found = map.find(key);
        return found == map.end() ? nullptr : &found->second;
    }
};

/// Reads and checks every table. Throws TableError, which names file, line and column, when something is wrong.
GameData ReadGameData(const std::filesystem::path& folder);
/// The second folder holds the tables of monsters and heroes.
GameData ReadGameData(const std::filesystem::path& folder, const std::filesystem::path& shared);

}  // namespace Server
