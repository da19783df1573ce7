/*
 * Runs the player's raids on other dungeons, from the list of opponents to the pay. A list holds
 * drawn players and rulers of the game; each opponent remembers its number of floors, those
 * conquered and whether a raid is under way. Looking at a dungeon stores the floor that is next
 * with its defenders, a ticket begins the raid, and the result is checked against that stored
 * floor, which is then forgotten. Revenge for a raid suffered skips list and ticket and goes to
 * floor 0. Most steps work on copies from the database, so a change counts only once it is saved.
 */
#include "server/operations/Raids.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <set>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "protocol/OpponentLists.h"
#include "protocol/replies/Battles.h"
#include "server/World.h"
#include "server/operations/BattlePay.h"
#include "server/operations/FallenHeroes.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Amounts.h"
#include "server/state/Dice.h"
#include "server/state/Dungeon.h"
#include "server/state/Player.h"
#include "server/state/Raids.h"

namespace Server {

namespace {

// Counts the lists asked for by refresh. The day's first list, drawn by itself, isn't counted.
constexpr std::string_view kDraws = "opponents drawn";

constexpr std::size_t kOpponents = 6;
// At least three of the six places are thus left to rulers of the game.
constexpr std::size_t kMostPlayers = 3;
// Levels from 15 below to 15 above the player's are searched, 31 in all.
constexpr int kLevelReach = 15;

// At level 10 the coins come to 4000 + 300 * 10 = 7000 and the experience to 150 + 18 * 10 = 330,
// before PayForBattle reckons with the outcome.
constexpr int kCoins = 4000, kCoinsPerLevel = 300;
constexpr int kExperience = 150, kExperiencePerLevel = 18;
constexpr int kDiamondsForTheRuler = 15;

const Text kNotListed{"This ruler isn't on your list any more.", "這位魔王已經不在你的名單上了。"};

/// Whether an opponent costs a ticket, goes on for nothing or is done with.
enum class AttackFlag { Ticket, Free, Cleared };

// Needs counted floors: with 0 floors even an untouched opponent reads as Cleared. Only the first
// floor of a dungeon costs a ticket, and a raid that was begun but never ended can be taken up
// again for nothing.
AttackFlag FlagOf(const Opponent& opponent) {
    if (opponent.conquered >= opponent.floors) return AttackFlag::Cleared;
    return opponent.conquered == 0 && !opponent.isBegun ? AttackFlag::Ticket : AttackFlag::Free;
}

/// The one that is next.
int FloorOf(const Opponent& opponent) {
    // Raids go from the highest number down to the ruler on floor 0. Of 5 floors, none conquered
    // gives 4 and four conquered gives 0; a cleared dungeon would give -1 and stays at 0.
    return std::max(0, opponent.floors - 1 - opponent.conquered);
}

// Here a ruler who can't be found ends the request, whereas the list of opponents just leaves him
// out.
Dungeon DungeonOf(Call& call, const std::string& ruler) {
    auto dungeon = FindDungeon(call.world, call.world.database, call.language, ruler);
    if (!dungeon) throw Refusal(Text{"This ruler has left.", "這位魔王已經離開了。"});
    return *std::move(dungeon);
}

/// Of each level some of the players who follow a number drawn by chance: the time that it takes doesn't grow with
/// their count.
std::vector<std::string> PlayersInReach(Call& call) {
    const Account& account = call.player.account;
    std::vector<std::string> rulers;
    // Adds accounts of one level from a range of numbers until the list holds "most" entries. Left
    // out are the player himself, accounts without a team and those with nothing placed for the
    // main battle.
    const auto look = [&](int level, std::int64_t first, std::int64_t last, std::size_t most) {
        auto rows = call.world.database.Query(
            "SELECT number FROM accounts WHERE has_team AND level = ? AND number BETWEEN ? AND ? AND number <> ?"
            " AND EXISTS (SELECT 1 FROM placements WHERE account = number AND mode = ?) ORDER BY number LIMIT ?",
            level, first, last, account.number, static_cast<int>(RoomMode::MainBattle), most - rulers.size());
        while (rows.Next()) rulers.push_back(UserId(rows.Number(0)));
    };
    // Numbers are searched from here to the newest and then from 1 up to here, so every account
    // can be reached and the early ones aren't favoured.
    const std::int64_t newest = NewestAccount(call.world.database), start = 1 + Dice::Below(static_cast<int>(newest));
    for (int level = account.level - kLevelReach; level <= account.level + kLevelReach; ++level) {
        // Each level may add three entries. The second look gets only what the first left over:
        // after two hits its limit is 1, after three it is 0.
        const std::size_t most = rulers.size() + kMostPlayers;
        look(level, start, newest, most);
        look(level, 1, start - 1, most);
    }
    while (rulers.size() > kMostPlayers) rulers.erase(rulers.begin() + Dice::Below(static_cast<int>(rulers.size())));
    // Up to 93 candidates were thinned out by chance to three. Stopping the search at three
    // instead would fill the list from the lowest levels.
    return rulers;
}

// Floor and combat power are those of the floor that is next, not of the whole dungeon.
std::string OpponentRow(const GameData& data, const Opponent& opponent, const Dungeon& dungeon) {
    const int floor = FloorOf(opponent);
    return fmt::format("{},{},{},{},{},{},{}", dungeon.ruler, dungeon.name, floor, opponent.floors,
                       dungeon.CombatPower(data, floor), static_cast<int>(FlagOf(opponent)), dungeon.costume);
}

/// A floor that the ruler builds later belongs to the next list.
void CountFloors(Call& call, Opponent& opponent, const Dungeon& dungeon) {
    // Counted once for each list: if a ruler with 4 floors builds a fifth, the opponent stays at 4
    // and is cleared after four victories.
    if (opponent.floors > 0) return;
    opponent.floors = dungeon.Floors();
    Save(call.world.database, call.player, opponent);
}

Reply GetPvpUserList(Call& call) {
    // A refresh draws anew each time. Once the free lists of the day are used up, CheckPaid has to
    // let it pass before anything is counted or drawn.
    if (call.form.Number("refresh") == 1) {
        if (call.player.CountToday(kDraws) >= OpponentLists::kFreePerDay) CheckPaid(call, kUnpaidLists);
        call.player.AddToday(kDraws);
        DrawOpponents(call);
    } else if (!HasDrawnOpponentsToday(call.world.database, call.player)) {
        DrawOpponents(call);
    }
    std::vector<std::string> rows;
    // Floors are counted before the row is written, since both its floor and its flag depend on
    // them.
    for (Opponent& opponent : Opponents(call.world.database, call.player))
        if (const auto dungeon = FindDungeon(call.world, call.world.database, call.language, opponent.ruler)) {
            CountFloors(call, opponent, *dungeon);
            rows.push_back(OpponentRow(call.world.data, opponent, *dungeon));
        }
    return {{OpponentList::Rulers, fmt::format("{}", fmt::join(rows, ";"))},
            {OpponentList::ListsToday, std::to_string(call.player.CountToday(kDraws))}};
}

std::optional<Opponent> FindOpponent(Call& call, const std::string& ruler) {
    const auto opponents = Opponents(call.world.database, call.player);
    const auto found = std::ranges::find(opponents, ruler, &Opponent::ruler);
    if (found == opponents.end()) return {};
    return *found;
}

/// A raid that the player may still avenge.
std::optional<Raid> FindUnavenged(Call& call, const std::string& ruler) {
    // Only raids that the other ruler won can be avenged, and each only once. Of several by the
    // same ruler the first in the list is taken.
    const auto raids = Raids(call.world.database, call.player.account.number);
    const auto found = std::ranges::find_if(
        raids, [&](const Raid& raid) { return raid.ruler == ruler && raid.seconds > 0 && !raid.isAvenged; });
    if (found == raids.end()) return {};
    return *found;
}

/// The player sees a dungeon that he may raid; the floor that is next is kept. Revenge goes straight to the ruler's.
Dungeon LookAt(Call& call, const std::string& ruler, bool isRevenge) {
    // For revenge the list isn't consulted, so the same ruler may stand on it without his floors
    // being touched.
    auto opponent = isRevenge ? std::nullopt : FindOpponent(call, ruler);
    if (isRevenge ? !FindUnavenged(call, ruler) : !opponent) throw Refusal(kNotListed);
    Dungeon dungeon = DungeonOf(call, ruler);
    // Must come before FloorOf, which would take an uncounted dungeon to be at floor 0.
    if (opponent) CountFloors(call, *opponent, dungeon);
    // For revenge the floor is 0, which also earns the diamonds for the ruler on a victory.
    SeenFloor seen{ruler, isRevenge, opponent ? FloorOf(*opponent) : 0, dungeon.level};
    // Defenders and kinds grow together: the same position in both lists means the same monster,
    // and Fallen relies on that.
    for (const Placement& place : dungeon.places) {
        if (place.floor != seen.floor) continue;
        seen.defenders.push_back(place.bagIndex);
        seen.kinds.push_back(place.kind);
    }
    Save(call.world.database, call.player, seen);
    return dungeon;
}

/// Whoever raids without having looked meets what stands there now.
SeenFloor SeenFloorOf(Call& call, const std::string& ruler, bool isRevenge) {
    // A stored look serves only the same ruler and the same kind of raid; otherwise LookAt
    // replaces it. Keeping it means that the defender can rearrange his dungeon meanwhile without
    // changing what the raider is measured against.
    auto seen = FindSeenFloor(call.world.database, call.player);
    if (seen && seen->ruler == ruler && seen->isRevenge == isRevenge) return *std::move(seen);
    LookAt(call, ruler, isRevenge);
    return FindSeenFloor(call.world.database, call.player).value();
}

Reply GetPvpRoomInfo(Call& call) {
    // Looking is free and can be repeated; each time the stored floor is replaced by what stands
    // there now.
    const Dungeon dungeon = LookAt(call, call.form.Text("target_id"), call.form.Number("revenge_flag") == 1);
    // Runs along with the treasures, as their levels are in a list of their own. A number below
    // kTreasures is sent as kTreasures.
    std::size_t pedestal = 0;
    const auto treasures = Join(dungeon.treasures, ";", [&](int treasure) {
        return fmt::format("{},{}", std::max(treasure, ItemNumbers::kTreasures), dungeon.treasureLevels[pedestal++]);
    });
    return {{RaidedDungeon::Rooms, ReplyTexts::Rooms(dungeon.rooms)},
            {RaidedDungeon::Places, ReplyTexts::Places(dungeon.places)},
            {RaidedDungeon::Treasures, treasures},
            {RaidedDungeon::Ruler, fmt::format("{},{},{}", dungeon.level, dungeon.name, dungeon.costume)},
            {RaidedDungeon::Monsters, ReplyTexts::Monsters(call.player, dungeon.monsters)}};
}

Reply UsePvpTicket(Call& call) {
    auto opponent = FindOpponent(call, call.form.Text("target_id"));
    if (!opponent) throw Refusal(kNotListed);
    // FlagOf below would call an uncounted dungeon cleared and refuse the raid.
    CountFloors(call, *opponent, DungeonOf(call, opponent->ruler));
    // Makes sure that a floor is stored before the battle starts, even if the player never opened
    // the dungeon's view.
    SeenFloorOf(call, opponent->ruler, false);
    const AttackFlag flag = FlagOf(*opponent);
    if (flag == AttackFlag::Cleared)
        throw Refusal(Text{"This dungeon is conquered already.", "這座地城已經被攻下了。"});
    // Stays empty when the attack is free; the reply then lists nothing as spent.
    std::vector<ItemAmount> spent;
    if (flag == AttackFlag::Ticket) spent.push_back({ItemNumbers::kRaidTicket, 1});
    call.player.Pay(spent);
    // Saved only after the payment. EndRaid accepts no result from the list without this mark.
    opponent->isBegun = true;
    Save(call.world.database, call.player, *opponent);
    return {{RaidPrice::Items, ReplyTexts::Items(spent)},
            {RaidPrice::ItemTotals, ReplyTexts::ItemTotals(call.player, spent)}};
}

/// The kinds of the floor's defenders among those reported, as "floor,stand base,bag index,kind;…".
std::vector<int> Fallen(const SeenFloor& floor, const std::string& list) {
    // A set of positions, so a defender reported twice falls once and the share of the fallen
    // can't exceed the whole. With defenders 7, 9 and 12, bag indices 9, 9 and 30 in the report
    // leave just the position of 9.
    std::set<std::size_t> fallen;
    for (const auto entry : SplitFilled(std::string_view(list), ";")) {
        const auto fields = Split(entry, ",");
        const auto bagIndex = fields.size() == 4 ? Numbers::TryInt(fields[2]) : std::nullopt;
        if (!bagIndex) throw Refusal("malformed list");
        const auto defender = std::ranges::find(floor.defenders, *bagIndex);
        if (defender != floor.defenders.end())
            fallen.insert(static_cast<std::size_t>(defender - floor.defenders.begin()));
    }
    std::vector<int> kinds;
    // Kinds come from the stored floor and not from the report, so the shards match what really
    // stood there.
    for (const std::size_t defender : fallen) kinds.push_back(floor.kinds.at(defender));
    return kinds;
}

// The field may be missing, which counts as a raid from the list; hence Find before Number.
bool IsRevenge(const Form& form) {
    return form.Find("revenge_flag") && form.Number("revenge_flag") == 1;
}

/// The floor that was fought for, and whether that was in vain: who has lost, tries again for nothing and loses again
/// brings nothing home, and nobody hears of it. Else defeats could be repeated without end.
struct EndedRaid {
    SeenFloor floor;
    bool isInVain = false;
};

// Closes the raid and stores its outcome. All refusals come before the first change, so a result
// without a raid alters nothing.
EndedRaid EndRaid(Call& call, bool hasWon) {
    const std::string& ruler = call.form.Text("target_id");
    const bool isRevenge = IsRevenge(call.form);
    auto raid = isRevenge ? FindUnavenged(call, ruler) : std::nullopt;
    auto opponent = isRevenge ? std::nullopt : FindOpponent(call, ruler);
    if (isRevenge && !raid) throw Refusal("there is nothing to avenge");
    if (!isRevenge && !(opponent && opponent->isBegun)) throw Refusal("no raid has begun");
    // Read before the outcome is saved: afterwards the next floor would have moved on, or the raid
    // would no longer count as unavenged. Forgetting it next makes the following raid look afresh.
    EndedRaid ended{SeenFloorOf(call, ruler, isRevenge)};
    ForgetSeenFloor(call.world.database, call.player);
    if (raid) {
        ended.isInVain = !hasWon && raid->hasLost;
        raid->isAvenged = hasWon;
        raid->hasLost = !hasWon;
        Save(call.world.database, *raid);
    } else {
        // Cleared before FlagOf is asked, which then tells whether the next try is free. With 2 of
        // 5 floors conquered, a second defeat in a row is in vain; with none conquered a new
        // ticket was due, so it isn't.
        opponent->isBegun = false;
        ended.isInVain = !hasWon && opponent->hasLost && FlagOf(*opponent) == AttackFlag::Free;
        opponent->hasLost = !hasWon;
        opponent->conquered += int{hasWon};
        Save(call.world.database, call.player, *opponent);
    }
    return ended;
}

/// Other players find the raid in their history, unless they are gone.
void TellDefender(Call& call, const std::string& ruler, float clearTime) {
    // A time of 37.2 is stored as 38 and one of 0.4 as 2; 0 remains the sign of a defeat.
    constexpr float kShortestVictory = 2;  // what is shorter reads as a defeat
    const auto defender = AccountNumber(ruler);
    // Rulers whose id gives no account number have no history to write to.
    if (!defender || !FindAccount(call.world.database, *defender)) return;
    const int seconds = clearTime > 0 ? static_cast<int>(std::max(std::ceil(clearTime), kShortestVictory)) : 0;
    AddRaid(call.world.database, *defender, UserId(call.player.account.number), seconds, IsRevenge(call.form));
}

std::vector<ItemAmount> Spoils(const GameData& data, const std::vector<int>& fallen) {
    std::vector<ItemAmount> shards;
    for (const int kind : fallen) {
        // Rarities start at 1, the table of chances at 0.
        const auto rarity = static_cast<std::size_t>(data.Monster(kind)->rarity);
        if (Dice::Share() < data.huntChances.at(rarity - 1).shard) shards.push_back({ItemNumbers::kShards + kind, 1});
    }
    // Two fallen of one kind may each leave a shard, which puts the same item into the list twice.
    return Merged(shards);
}

Reply GetPvpResult(Call& call) {
    Player& player = call.player;
    const float clearTime = ReadClearTime(call.form);
    const bool hasWon = clearTime > 0;
    // Comes first, so a result without a raid is refused before heroes are lost or anybody is
    // told.
    const auto [floor, isInVain] = EndRaid(call, hasWon);
    const auto fallen = Fallen(floor, call.form.Text("monster_id_list"));
    // Stands before the early return, so it applies to raids in vain as well.
    const std::string heroes = LoseHeroes(player, call.form.Text("hero_list"));
    if (!isInVain) TellDefender(call, floor.ruler, clearTime);

    // An empty floor falls at once, and pays nothing.
    if (isInVain || floor.defenders.empty()) {
        Reply nothing = PayForBattle(player, {}, {}, "", heroes);
        nothing.isInVain = isInVain;
        return nothing;
    }
    std::vector<ItemAmount> spoils = Spoils(call.world.data, fallen);
    if (hasWon && floor.floor == 0) spoils.push_back({ItemNumbers::kDiamonds, kDiamondsForTheRuler});
    // The share is that of the stored defenders: 3 of 4 fallen gives 0.75. It is passed on after a
    // defeat too.
    return PayForBattle(player, player.Give(spoils),
                        {.coins = kCoins + kCoinsPerLevel * floor.level,
                         .experience = kExperience + kExperiencePerLevel * floor.level,
                         .hasWon = hasWon,
                         .fallen = static_cast<float>(fallen.size()) / static_cast<float>(floor.defenders.size())},
                        "", heroes);
}

}  // namespace

/// Players first; rulers of the game that are about as strong take the places that are left.
void DrawOpponents(Call& call) {
    // Returns three players at most, so the subtraction below, which is unsigned, can't go under
    // zero.
    std::vector<std::string> rulers = PlayersInReach(call);
    for (const Rival* rival : DrawRivals(call.world.data, call.player.account.level, kOpponents - rulers.size()))
        rulers.push_back(RivalId(rival->number));
    SetOpponents(call.world.database, call.player, rulers);
}

std::span<const Operation> RaidOperations() {
    // The last value lets a result come without the flag; IsRevenge is written for that.
    constexpr Field kRevengeFlag{"revenge_flag", Field::Kind::Number, 0, 1, nullptr, true};
    static const Operation kOperations[] = {
        {"get_pvp_user_list", {NumberField("refresh", 0, 1)}, GetPvpUserList},
        {"get_pvp_room_info", {TextField("target_id", 16), NumberField("revenge_flag", 0, 1)}, GetPvpRoomInfo},
        {"use_pvp_ticket", {TextField("target_id", 16)}, UsePvpTicket},
        {"get_pvp_result",
         {TextField("target_id", 16), TextField("clear_time", 32), TextField("monster_id_list", 1024),
          TextField("hero_list", 1024), TextField("trap_list", 256), kRevengeFlag},
         GetPvpResult},
    };
    return kOperations;
}

}  // namespace Server
