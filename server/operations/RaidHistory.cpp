/*
 * Keeps the history of raids on the player's dungeon and pays out the captives they leave. Opening
 * the history first lets rulers of the game raid, at most once a day, and then lists the stored
 * raids. The reward operation works on the same stored raids, marks each as rewarded and turns
 * their number into heroes. In both, a raid's seconds tell the outcome: more than 0 is a victory
 * of the raider, 0 means that the dungeon held.
 */
#include <fmt/format.h>

#include <algorithm>

#include "platform/text/Split.h"
#include "protocol/Unlocks.h"
#include "protocol/replies/Battles.h"
#include "server/World.h"
#include "server/operations/Operations.h"
#include "server/requests/Refusal.h"
#include "server/state/Dice.h"
#include "server/state/Dungeon.h"
#include "server/state/Player.h"
#include "server/state/Raids.h"

namespace Server {

namespace {

// Counter for the day that keeps ReceiveVisitors from running twice.
constexpr std::string_view kVisits = "raided by rivals";
constexpr int kMostVisitors = 2;
// A victory is given a length from 20 seconds up to, but not including, 70.
constexpr int kShortestVictory = 20, kLongestVictory = 70;
constexpr int kMostHeroRarity = 3;

/// Luck decides between two rulers of the same strength.
bool Wins(const GameData& data, const Rival& rival, const Dungeon& home) {
    // The attack is the health of all guards at their levels; the defence is the combat power of
    // all floors. The raider's chance is his part of the sum: 300 against 100 wins three times in
    // four.
    float attack = 0;
    for (const Rival::Guard& guard : rival.guards) {
        const Kind& kind = *data.Monster(guard.monster);
        attack += kind.healthPoint * data.GrowthOf(kind, guard.level).health;
    }
    // Starting at 1 keeps the divisor above zero, even for a home without floors and a rival
    // without guards.
    float defence = 1;
    for (int floor = 0; floor < home.Floors(); ++floor) defence += static_cast<float>(home.CombatPower(data, floor));
    return Dice::Share() < attack / (attack + defence);
}

/// Once a day some rulers of the game try their luck, so that a lone player has somebody to take revenge on. Raids open
/// for both sides at once.
void ReceiveVisitors(Call& call) {
    Player& player = call.player;
    // The stage is asked first, so the day's visit isn't used up before raids are open.
    if (!player.HasWon(Stage::kMainBattle, Unlocks::kRaids.stage) || player.CountToday(kVisits) > 0) return;
    player.AddToday(kVisits);
    const auto home = FindDungeon(call.world, call.world.database, call.language, UserId(player.account.number));
    const auto visitors = static_cast<std::size_t>(1 + Dice::Below(kMostVisitors));
    for (const Rival* rival : DrawRivals(call.world.data, player.account.level, visitors)) {
        const bool hasWon = Wins(call.world.data, *rival, *home);
        const int seconds = hasWon ? kShortestVictory + Dice::Below(kLongestVictory - kShortestVictory) : 0;
        AddRaid(call.world.database, player.account.number, RivalId(rival->number), seconds);
    }
}

Reply GetPvpHistory(Call& call) {
    // Has to come before the raids are read, or today's visitors would be missing from the list.
    ReceiveVisitors(call);
    std::vector<std::string> rows;
    const auto raids = Raids(call.world.database, call.player.account.number);
    // Raids by rulers who can't be found any more get no row, yet they still count for the prize
    // below.
    for (const Raid& raid : raids)
        if (const auto ruler = FindDungeon(call.world, call.world.database, call.language, raid.ruler))
            rows.push_back(fmt::format("{},{},{},{},{}", raid.ruler, ruler->name, raid.seconds, int{raid.isAvenged},
                                       ruler->costume));
    // Without any raids this is true as well, which fits the reward operation: it refuses when
    // there is nothing to fetch.
    const bool isCollected = std::ranges::all_of(raids, &Raid::isRewarded);
    return {{RaidHistory::Raids, fmt::format("{}", fmt::join(rows, ";"))},
            {RaidHistory::IsPrizeTaken, std::to_string(int{isCollected})}};
}

/// Whoever raids leaves heroes behind: two where the dungeon held, else one.
Reply GetPvpHistoryReward(Call& call) {
    int count = 0;
    // Each raid is a copy, so the mark lasts only through Save. One raid held off and two lost
    // make 2 + 1 + 1 = 4 captives.
    for (Raid raid : Raids(call.world.database, call.player.account.number)) {
        if (raid.isRewarded) continue;
        raid.isRewarded = true;
        Save(call.world.database, raid);
        count += raid.seconds > 0 ? 1 : 2;
    }
    // Also reached by a player who has never been raided.
    if (count == 0) throw Refusal(Text{"The captives have been fetched already.", "俘虜已經領取過了。"});
    const std::map<int, int> captives = Dice::Captives(call.world.data, count, kMostHeroRarity);
    const auto gained =
        Join(captives, ";", [](const auto& entry) { return fmt::format("{},{}", entry.first, entry.second); });
    // Building this text is what hands the heroes over: ChangeHero adds them and returns the new
    // total. It must run exactly once for each hero.
    const auto totals = Join(captives, ";", [&](const auto& entry) {
        return fmt::format("{},{}", entry.first, call.player.ChangeHero(entry.first, entry.second));
    });
    return {{RaidPrize::Heroes, gained}, {RaidPrize::HeroTotals, totals}};
}

}  // namespace

// Neither operation takes fields; both work on the raids of the calling player.
std::span<const Operation> RaidHistoryOperations() {
    static const Operation kOperations[] = {
        {"get_pvp_history", {}, GetPvpHistory},
        {"get_pvp_history_reward", {}, GetPvpHistoryReward},
    };
    return kOperations;
}

}  // namespace Server
