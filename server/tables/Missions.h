#pragma once

#include "server/tables/Language.h"

namespace Server {

/// What missions count. The first ones are read off what the player owns, the others count what players do.
enum class Goal {
    Visit,
    Login,
    Stage,
    Ruler,
    Monsters,
    Kinds,
    MonsterLevel,
    DailyStars,
    BeginnerStars,
    Battle,  ///< main battles
    Victory,
    AnyBattle,
    AnyVictory,
    Challenge,
    Robbery,
    Headhunt,
    Rivals,
    LevelUp,
    Skill,
    Draw,
    Patrol,
    QuickPatrol,
    Purchase,
    Video,
    Chest,  ///< waves of the home dungeon that were fought off; three bring a chest
    Exchange,
    Treasure,
    Talent,
};

/// The lists in which missions reach the player.
enum class MissionBook {
    FirstLogin,  // the bonus of the first seven days, then that of every later week
    Login,
    Daily,
    Star,
    PremiumStar,
    Achievement,
    Beginner,
    BeginnerStar,
    Main,
};

struct Mission {
    /// Stands for one of the crystals with which monsters break through.
    static constexpr int kAnyCrystal = -1;

    int number = 0;
    MissionBook book{};
    /// Of the beginner's week, from 1.
    int day = 0;
    Goal goal{};
    int count = 1;
    int stars = 0;
    /// None for missions that only give stars.
    int item = 0, quantity = 0;
    /// Where the game leads a player who wants to do it.
    int place = 0;
    Text text;
};

/// A letter that waits for the player from a moment of his career on.
struct Mail {
    enum class Gift { None, Coins, Diamonds, Life, Item, Monster, PremiumPass };

    int number = 0;
    Goal goal{};
    int count = 1;
    Gift gift{};
    /// The item or monster.
    int value = 0;
    int quantity = 0;
    Text title, text;
};

/// What a patrol brings home in an hour, from a stage of the main battle on.
struct PatrolYield {
    int stage = 0;
    float coins = 0, experience = 0, diamonds = 0, stones = 0, crystals = 0, heroes = 0;
    /// Of the heroes, at most.
    int rarity = 1;
};

}  // namespace Server
