#include "server/state/Raids.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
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

namespace Server {

namespace {

constexpr std::string_view kDraws = "opponents drawn";

constexpr std::size_t kOpponents = 6;
constexpr std::size_t kMostPlayers = 3;
constexpr int kLevelReach = 15;

constexpr int kCoins = 4000, kCoinsPerLevel = 300;
constexpr int kExperience = 150, kExperiencePerLevel = 18;
constexpr int kDiamondsForTheRuler = 15;

/// Whether an opponent costs a ticket, goes on for nothing or is done with.
enum class AttackFlag { Ticket, Free, Cleared };

AttackFlag FlagOf(const Opponent& opponent, const Dungeon& dungeon) {
    if (opponent.conquered >= dungeon.Floors()) return AttackFlag::Cleared;
    return opponent.conquered == 0 ? AttackFlag::Ticket : AttackFlag::Free;
}

Dungeon DungeonOf(Call& call, const std::string& ruler) {
    auto dungeon = FindDungeon(call.world, call.world.database, call.language, ruler);
    if (!dungeon) throw Refusal("this ruler is gone");
    return *std::move(dungeon);
}

/// Of each level some of the players who follow a number drawn by chance: the time that it takes doesn't grow with
/// their count.
std::vector<std::string> PlayersInReach(Call& call) {
    const Account& account = call.player.account;
    std::vector<std::string> rulers;
    const auto look = [&](int level, std::int64_t first, std::int64_t last, std::size_t most) {
        auto rows = call.world.database.Query(
            "SELECT number FROM accounts WHERE level = ? AND name <> '' AND number BETWEEN ? AND ? AND number <> ?"
            " AND EXISTS (SELECT 1 FROM placements WHERE account = number AND mode = ?) ORDER BY number LIMIT ?",
            level, first, last, account.number, static_cast<int>(RoomMode::MainBattle), most - rulers.size());
        while (rows.Next()) rulers.push_back(UserId(rows.Number(0)));
    };
    const std::int64_t newest = NewestAccount(call.world.database), start = 1 + Dice::Below(static_cast<int>(newest));
    for (int level = account.level - kLevelReach; level <= account.level + kLevelReach; ++level) {
        const std::size_t most = rulers.size() + kMostPlayers;
        look(level, start, newest, most);
        look(level, 1, start - 1, most);
    }
    while (rulers.size() > kMostPlayers) rulers.erase(rulers.begin() + Dice::Below(static_cast<int>(rulers.size())));
    return rulers;
}

/// Players first; rulers of the game that are about as strong take the places that are left.
void DrawOpponents(Call& call) {
    std::vector<std::string> rulers = PlayersInReach(call);
    for (const Rival* rival : DrawRivals(call.world.data, call.player.account.level, kOpponents - rulers.size()))
        rulers.push_back(RivalId(rival->number));
    SetOpponents(call.world.database, call.player, rulers);
}

std::string OpponentRow(const GameData& data, const Opponent& opponent, const Dungeon& dungeon) {
    const int floor = std::max(0, dungeon.Floors() - 1 - opponent.conquered);
    return fmt::format("{},{},{},{},{},{},{}", dungeon.ruler, dungeon.name, floor, dungeon.Floors(),
                       dungeon.CombatPower(data, floor), static_cast<int>(FlagOf(opponent, dungeon)), dungeon.costume);
}

/// The diamonds for a further list come with a request of their own.
Reply GetPvpUserList(Call& call) {
    if (call.form.Number("refresh") == 1) {
        call.player.AddToday(kDraws);
        DrawOpponents(call);
    } else if (!HasDrawnOpponentsToday(call.world.database, call.player)) {
        DrawOpponents(call);
    }
    std::vector<std::string> rows;
    for (const Opponent& opponent : Opponents(call.world.database, call.player))
        if (const auto dungeon = FindDungeon(call.world, call.world.database, call.language, opponent.ruler))
            rows.push_back(OpponentRow(call.world.data, opponent, *dungeon));
    return {fmt::format("{}", fmt::join(rows, ";")), std::to_string(call.player.CountToday(kDraws))};
}

std::optional<Opponent> FindOpponent(Call& call, const std::string& ruler) {
    const auto opponents = Opponents(call.world.database, call.player);
    const auto found = std::ranges::find(opponents, ruler, &Opponent::ruler);
    if (found == opponents.end()) return {};
    return *found;
}

/// A raid that the player may still avenge.
std::optional<Raid> FindUnavenged(Call& call, const std::string& ruler) {
    const auto raids = Raids(call.world.database, call.player.account.number);
    const auto found = std::ranges::find_if(
        raids, [&](const Raid& raid) { return raid.ruler == ruler && raid.seconds > 0 && !raid.isAvenged; });
    if (found == raids.end()) return {};
    return *found;
}

Reply GetPvpRoomInfo(Call& call) {
    const std::string& ruler = call.form.Text("target_id");
    const bool isRevenge = call.form.Number("revenge_flag") == 1;
    if (isRevenge ? !FindUnavenged(call, ruler) : !FindOpponent(call, ruler)) throw Refusal("no such opponent");
    const Dungeon dungeon = DungeonOf(call, ruler);
    int floor = 0;
    const auto rooms =
        ReplyTexts::Join(dungeon.rooms, ";", [&](int type) { return fmt::format("{},{}", floor++, type); });
    const auto monsters = ReplyTexts::Join(dungeon.places, ";", [](const Placement& place) {
        return fmt::format("{},{},{},{},{},{}", place.floor, place.base, place.bagIndex, place.kind,
                           Numbers::Text(place.x), Numbers::Text(place.y));
    });
    std::size_t pedestal = 0;
    const auto treasures = ReplyTexts::Join(dungeon.treasures, ";", [&](int treasure) {
        return fmt::format("{},{}", std::max(treasure, ItemNumbers::kTreasures), dungeon.treasureLevels[pedestal++]);
    });
    return {{RaidedDungeon::Rooms, rooms},
            {RaidedDungeon::Places, monsters},
            {RaidedDungeon::Treasures, treasures},
            {RaidedDungeon::Ruler, fmt::format("{},{},{}", dungeon.level, dungeon.name, dungeon.costume)},
            {RaidedDungeon::Monsters, ReplyTexts::Monsters(call.player, dungeon.monsters)}};
}

Reply UsePvpTicket(Call& call) {
    auto opponent = FindOpponent(call, call.form.Text("target_id"));
    if (!opponent) throw Refusal("no such opponent");
    const AttackFlag flag = FlagOf(*opponent, DungeonOf(call, opponent->ruler));
    if (flag == AttackFlag::Cleared) throw Refusal("this dungeon is conquered");
    std::vector<ItemAmount> spent;
    if (flag == AttackFlag::Ticket) spent.push_back({ItemNumbers::kRaidTicket, 1});
    call.player.Pay(spent);
    opponent->isBegun = true;
    Save(call.world.database, call.player, *opponent);
    return {ReplyTexts::Items(spent), ReplyTexts::ItemTotals(call.player, spent)};
}

/// The floor's defenders among those reported, as "floor,stand base,bag index,kind;…".
std::vector<const Placement*> Fallen(const Dungeon& dungeon, int floor, const std::string& list) {
    std::vector<const Placement*> fallen;
    for (const auto entry : SplitFilled(std::string_view(list), ";")) {
        const auto fields = Split(entry, ",");
        const auto bagIndex = fields.size() == 4 ? Numbers::TryInt(fields[2]) : std::nullopt;
        if (!bagIndex) throw Refusal("malformed list");
        const auto place = std::ranges::find_if(
            dungeon.places, [&](const Placement& each) { return each.floor == floor && each.bagIndex == *bagIndex; });
        if (place != dungeon.places.end() && std::ranges::find(fallen, &*place) == fallen.end())
            fallen.push_back(&*place);
    }
    return fallen;
}

bool IsRevenge(const Form& form) {
    return form.Find("revenge_flag") && form.Number("revenge_flag") == 1;
}

/// Ends the raid for which the player stands before a floor, and tells which floor that is.
int EndRaid(Call& call, const Dungeon& dungeon, bool hasWon) {
    if (IsRevenge(call.form)) {
        auto raid = FindUnavenged(call, dungeon.ruler);
        if (!raid) throw Refusal("there is nothing to avenge");
        raid->isAvenged = hasWon;
        Save(call.world.database, *raid);
        return 0;
    }
    auto opponent = FindOpponent(call, dungeon.ruler);
    if (!opponent || !opponent->isBegun) throw Refusal("no raid has begun");
    const int floor = dungeon.Floors() - 1 - opponent->conquered;
    opponent->isBegun = false;
    opponent->conquered += int{hasWon};
    Save(call.world.database, call.player, *opponent);
    return floor;
}

/// Other players find the raid in their history.
void TellDefender(Call& call, const Dungeon& dungeon, float clearTime) {
    constexpr float kShortestVictory = 2;  // what is shorter reads as a defeat
    const auto defender = AccountNumber(dungeon.ruler);
    if (!defender) return;
    const int seconds = clearTime > 0 ? static_cast<int>(std::max(std::ceil(clearTime), kShortestVictory)) : 0;
    AddRaid(call.world.database, *defender, UserId(call.player.account.number), seconds, IsRevenge(call.form));
}

std::vector<ItemAmount> Spoils(const GameData& data, const std::vector<const Placement*>& fallen) {
    std::vector<ItemAmount> shards;
    for (const Placement* place : fallen) {
        const auto rarity = static_cast<std::size_t>(data.Monster(place->kind)->rarity);
        if (Dice::Share() < data.huntChances.at(rarity - 1).shard)
            shards.push_back({ItemNumbers::kShards + place->kind, 1});
    }
    return Merged(shards);
}

Reply GetPvpResult(Call& call) {
    Player& player = call.player;
    const Dungeon dungeon = DungeonOf(call, call.form.Text("target_id"));
    const float clearTime = ReadClearTime(call.form);
    const bool hasWon = clearTime > 0;
    const int floor = EndRaid(call, dungeon, hasWon);
    const auto fallen = Fallen(dungeon, floor, call.form.Text("monster_id_list"));
    const std::string heroes = LoseHeroes(player, call.form.Text("hero_list"));
    TellDefender(call, dungeon, clearTime);

    // An empty floor falls at once, and pays nothing.
    const auto defenders = std::ranges::count(dungeon.places, floor, &Placement::floor);
    if (defenders == 0) return PayForBattle(player, {}, {}, "", heroes);
    std::vector<ItemAmount> spoils = Spoils(call.world.data, fallen);
    if (hasWon && floor == 0) spoils.push_back({ItemNumbers::kDiamonds, kDiamondsForTheRuler});
    return PayForBattle(player, player.Give(spoils),
                        {.coins = kCoins + kCoinsPerLevel * dungeon.level,
                         .experience = kExperience + kExperiencePerLevel * dungeon.level,
                         .hasWon = hasWon,
                         .fallen = static_cast<float>(fallen.size()) / static_cast<float>(defenders)},
                        "", heroes);
}

}  // namespace

std::span<const Operation> RaidOperations() {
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
