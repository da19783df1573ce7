#include <fmt/format.h>

#include <algorithm>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "protocol/replies/Battles.h"
#include "server/World.h"
#include "server/operations/Lists.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Player.h"

namespace Server {

namespace {

// Treasures
constexpr int kJadeBead = 19, kCrystalSkull = 20;

/// The better the player's monsters fare, the more heroes come: at most twice as many as the table says.
int LargestWave(const GameData& data) {
    return 2 * std::ranges::max(data.idleWaves, {}, &IdleWave::quantity).quantity;
}

/// What the fallen heroes of a wave carried.
Gains SpoilsOf(const GameData& data, const std::string& heroList) {
    Gains gains;
    int heroes = 0;
    for (const auto& [hero, count] : ReadQuantities(heroList)) {
        const Kind* kind = data.Hero(hero);
        heroes += count;
        if (!kind || count == 0 || heroes > LargestWave(data)) throw Refusal("no such wave of heroes");
        const Spoils& spoils = data.spoils.at(static_cast<std::size_t>(kind->rarity - 1));
        gains.coins += spoils.coins * count;
        gains.experience += spoils.experience * count;
    }
    return gains;
}

/// "kind,bag index,rate;…": how the player's monsters came out of the fight.
void StoreHealth(Player& player, const std::string& monsterList) {
    for (const std::string_view entry : SplitFilled(std::string_view(monsterList), ";")) {
        const auto parts = Split(entry, ",");
        const auto kind = parts.size() == 3 ? Numbers::TryInt(parts[0]) : std::nullopt;
        const auto bagIndex = parts.size() == 3 ? Numbers::TryInt(parts[1]) : std::nullopt;
        const auto rate = parts.size() == 3 ? Numbers::TryFloat(parts[2]) : std::nullopt;
        if (!kind || !bagIndex || !rate || *rate < 0 || *rate > 1) throw Refusal("malformed list of monsters");
        // One that the player has let go since the wave came is passed over.
        std::optional<Monster> monster = player.FindMonster(*bagIndex);
        if (!monster || monster->kind != *kind) continue;
        player.SetHealthRate(*monster, *rate);
        player.Save(*monster);
    }
}

/// What a treasure adds while it stands on a pedestal, as its window tells: so many percent for each level, the first
/// included.
int WithTreasure(const Player& player, int treasure, int percent, int gained) {
    const auto placed = player.PlacedTreasures();
    if (std::ranges::find(placed, ItemNumbers::kTreasures + treasure) == placed.end()) return gained;
    return gained + gained * percent * (1 + player.TreasureLevel(treasure)) / 100;
}

/// The chest that heroes leave in the home dungeon. The ruler's level only rises where its rewards are shown.
Reply GetOnlineIncrementalItem(Call& call) {
    Player& player = call.player;
    Gains gains = SpoilsOf(call.world.data, call.form.Text("hero_list"));
    const bool isTooEarly = gains.coins > 0 && !call.world.homeChests.Allows(player.account.number);
    if (isTooEarly && !call.world.settings.isTest) throw Refusal("the next heroes are still on their way");
    gains.coins = WithTreasure(player, kJadeBead, 5, gains.coins);
    gains.experience = WithTreasure(player, kCrystalSkull, 3, gains.experience);
    StoreHealth(player, call.form.Text("monster_hp_info"));
    player.ChangeCoins(gains.coins);
    player.AddExperience(gains.experience);

    const Account& account = player.account;
    const int ownTotal = call.world.data.rulerLevels[static_cast<std::size_t>(account.level - 1)].totalExperience;
    return {{IdleSpoils::Items, ""},
            {IdleSpoils::Currencies, ReplyTexts::Currencies(gains)},
            {IdleSpoils::Experience, std::to_string(gains.experience)},
            {IdleSpoils::CurrencyTotals, ReplyTexts::CurrencyTotals(player)},
            {IdleSpoils::ItemTotals, ""},
            {IdleSpoils::ExperienceTotal, std::to_string(account.experience)},
            {IdleSpoils::Ruler, fmt::format("{},{},{},0", account.level, ownTotal, account.experience)}};
}

}  // namespace

std::span<const Operation> IdleOperations() {
    static const Operation kOperations[] = {
        {"get_online_Incremental_item",
         {TextField("hero_list", 2048), TextField("monster_hp_info", 16 * 1024)},
         GetOnlineIncrementalItem},
    };
    return kOperations;
}

}  // namespace Server
