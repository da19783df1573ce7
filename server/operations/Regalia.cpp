// What the ruler wears and keeps: costumes, treasures and talents.

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "protocol/TreasurePieces.h"
#include "protocol/replies/Ruler.h"
#include "server/World.h"
#include "server/operations/Lists.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Dice.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr std::size_t kPedestals = 6;
// The one value that "talent_id" accepts: the talent is drawn here and not picked by the player.
constexpr int kServerChooses = -1;

/// Six treasures, 0 where a pedestal is empty.
void CheckPedestals(const Player& player, const std::vector<int>& treasures) {
    // Checked before the loop; an empty pedestal has to be sent as 0 and can't be left out.
    if (treasures.size() != kPedestals) throw Refusal("there are six pedestals");
    for (const int treasure : treasures) {
        // Skipped before the count below, so several pedestals may be empty while a treasure may
        // stand only once.
        if (treasure == 0) continue;
        // A negative level marks a treasure that isn't merged; level 0 is already good enough for
        // a pedestal.
        if (player.TreasureLevel(treasure) < 0) throw Refusal("the treasure isn't merged yet");
        if (std::ranges::count(treasures, treasure) > 1) throw Refusal("a treasure stands in one place only");
    }
}

// Both parts are checked before either is stored, so a refused costume leaves the treasures as
// they were. The treasures are kept as the text that was received.
Reply SetKingStatus(Call& call) {
    Player& player = call.player;
    const std::string& treasures = call.form.Text("treasure_id_array");
    CheckPedestals(player, ReadNumbers(treasures));
    const int costume = call.form.Number("king_costume_id");
    // The costume already worn passes without being owned as an item; otherwise a player in such a
    // costume couldn't change his treasures.
    if (costume != player.account.costume && player.Quantity(costume) == 0) throw Refusal("the costume isn't owned");
    player.account.equippedTreasures = treasures;
    player.account.costume = costume;
    return {{Equipment::Treasures, treasures}, {Equipment::Costume, std::to_string(costume)}};
}

/// The game asks for one level more; the pieces are taken here.
Reply SetTreasure(Call& call) {
    Player& player = call.player;
    const int item = call.form.Number("treasure_id");
    // Pieces are kept under the item number and levels under the treasure number: item kTreasures
    // + 3 belongs to treasure 3.
    const int treasure = item - ItemNumbers::kTreasures;
    const int pieces = call.form.Number("changed_quantity");
    // Pieces change before the level does, so on a test server one request can add them and spend
    // them.
    if (pieces != 0) {
        if (!call.world.settings.isTest) throw Refusal("pieces have to be found");
        player.ChangeItem(item, pieces);
    }
    // With neither change asked for, the reply simply tells how things stand.
    int level = player.TreasureLevel(treasure);
    if (call.form.Number("changed_level") == 1) {
        // The price depends on the level before the rise, and 0 means that there is no next one.
        const int price = TreasurePiecesForNext(level);
        if (price == 0) throw Refusal(Text{"The treasure has reached its highest level.", "寶物已達最高等級。"});
        player.ChangeItem(item, -price);
        // Raises the local level too, so the reply below shows the new one.
        player.SetTreasureLevel(treasure, ++level);
    }
    return {fmt::format("{};{};{}", item, player.Quantity(item), level)};
}

/// By talent: attack, critical rate, critical damage, health, defence, evasion.
constexpr std::array kHighestTalents = {25, 20, 20, 25, 25, 25};

// Talents are numbered from 1 by their place in the array, so levels 3 and 0 at the front begin
// the text with "1,3;2,0".
std::string TalentTexts(const std::array<int, 6>& levels) {
    int talent = 0;
    return Join(levels, ";", [&](int level) { return fmt::format("{},{}", ++talent, level); });
}

Reply GetTalentInfo(Call& call) {
    return {TalentTexts(call.player.Talents())};
}

/// Raises a talent by chance; those at their highest level are left out.
Reply SetTalentInfo(Call& call) {
    // Works on a copy: SetTalent stores the rise, and the copy, raised along with it, fills the
    // reply.
    std::array<int, 6> levels = call.player.Talents();
    std::vector<std::size_t> open;
    for (std::size_t i = 0; i < levels.size(); ++i)
        if (levels[i] < kHighestTalents[i]) open.push_back(i);
    // Refuses before the payment, so no star is spent when nothing can rise.
    if (open.empty()) throw Refusal(Text{"All talents are at their highest level.", "所有天賦都已達最高等級。"});
    const std::array spent{ItemAmount{ItemNumbers::kTalentStar, 1}};
    call.player.Pay(spent);
    // Draws among the open talents only, each with the same chance. With levels 25, 3, 20, 25, 10
    // and 25 the open places are 1 and 4; drawing the second raises talent 5 from 10 to 11.
    const std::size_t risen = open[static_cast<std::size_t>(Dice::Below(static_cast<int>(open.size())))];
    const int talent = static_cast<int>(risen) + 1;
    call.player.SetTalent(talent, ++levels[risen]);
    return {{RisenTalent::Talent, std::to_string(talent)},
            {RisenTalent::Levels, TalentTexts(levels)},
            {RisenTalent::Items, ReplyTexts::Items(spent)},
            {RisenTalent::ItemTotals, ReplyTexts::ItemTotals(call.player, spent)}};
}

}  // namespace

// The ranges of the fields are part of the rules: "treasure_id" starts above kTreasures, so
// SetTreasure gets treasure numbers from 1, and "changed_level" allows one level per request.
std::span<const Operation> RegaliaOperations() {
    static const Operation kOperations[] = {
        {"set_king_status",
         {TextField("treasure_id_array", 30),
          NumberField("king_costume_id", ItemNumbers::kFirstCostume, ItemNumbers::kLastCostume),
          NumberField("king_dead", 0, 1)},
         SetKingStatus},
        {"set_treasure",
         {NumberField("treasure_id", ItemNumbers::kTreasures + 1,
                      ItemNumbers::kTreasures + ItemNumbers::kTreasureKinds),
          NumberField("changed_quantity", -100'000, 100'000), NumberField("changed_level", 0, 1)},
         SetTreasure},
        {"get_talent_info", {}, GetTalentInfo},
        {"set_talent_info", {NumberField("talent_id", kServerChooses, kServerChooses)}, SetTalentInfo},
    };
    return kOperations;
}

}  // namespace Server
