#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "balance/Account.h"
#include "balance/Arena.h"
#include "balance/Earnings.h"
#include "balance/Prices.h"
#include "balance/Steward.h"

/// Plays every mode of the game as a player would, with real fights against the real server. He watches no videos and
/// pays no money.
class SimulatedPlayer {
public:
    enum class Mode { MainBattle, Home, Coins, Treasures, Materials, Challenge, Trial, Hunt, Raid, Patrol };

    struct Visit {
        Mode mode{};
        std::string stage;
        bool isWon = false;
        int survivors = 0;
        float seconds = 0;  ///< that the player spends
        int lives = 0;      ///< that it cost
        float worth = 0;    ///< of what it paid, in coins
        int rank = 0;       ///< in the day's trial
    };

    explicit SimulatedPlayer(unsigned luck) : account(luck), steward(account), arena(luck * 10'000) {}

    /// Nothing when the mode isn't open, or when lives, tickets, attempts or hope are missing.
    std::optional<Visit> Play(Mode mode);
    /// What can help in a battle.
    enum class Help { Nothing, Training, Types, Talents, Treasures, Traps };
    /// How many of some fights against the next stages he would win without it, and with all skills at one level; 0
    /// leaves them as they are.
    int VictoriesWithout(Help missing, int skillLevel = 0);
    /// The level at which a team such as players have by then wins a stage of the main battle every other time.
    float LevelFor(int stage);
    /// Gifts, draws and everything that makes him stronger.
    void Prepare(bool trains);

    int Stage() { return account.Now().HighestVictory(0); }
    using Counts = std::map<std::string_view, int>;
    /// How much of everything he holds.
    Counts Unspent();
    /// How often something has been new to him.
    Counts Milestones();
    /// "4*12 3*11": stars and levels of the strongest.
    std::string TeamText();

    Account account;
    Earnings earnings{account.Data()};

private:
    struct Defeats {
        float power = 0;  ///< of the team that lost last
        int count = 0;
    };

    std::optional<Visit> FightMainBattle();
    std::optional<Visit> DefendHome();
    std::optional<Visit> RobCoins() { return Rob(2); }
    std::optional<Visit> RobTreasures() { return Rob(1); }
    std::optional<Visit> RobMaterials() { return Rob(3); }
    std::optional<Visit> Rob(int kind);
    std::optional<Visit> TakeChallenge();
    std::optional<Visit> TakeTrial();
    std::optional<Visit> Hunt();
    std::optional<Visit> Raid();
    std::optional<Visit> CollectPatrol();

    bool PayLives();
    bool WakeTeam();
    /// A stage of the main battle, the robberies or the challenges.
    Visit FightStage(int type, int number);
    void TakeLives(const std::string& rewards);
    /// The deepest come first. What doesn't hold is changed: each third of them stands deepest in turn.
    std::vector<Server::Monster> Line(const std::string& stage, int floors);
    /// Where a stage was lost before, each floor gets its traps.
    std::vector<int> Traps(const std::string& stage, int floors);
    /// What was lost is tried again when the team has grown.
    bool Dares(const std::string& stage);
    void Remember(const std::string& stage, bool isWon);
    /// The rarest heroes that he holds.
    std::vector<int> Heroes();

    const Prices prices{account.Data()};
    Steward steward;
    Arena arena;
    int homeDifficulty = 0;
    std::map<std::string, Defeats> defeats;  ///< by stage, until it is won
};
