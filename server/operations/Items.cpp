/*
 * Tells which items, treasures and heroes the player has, and lets the game change the quantity of
 * an item. SetItem is the one operation here that writes: in test mode it applies the change as it
 * comes, otherwise Change admits a few kinds, one piece at a time. A hunting ticket that is spent
 * leaves a note of payment, which SetItem and the hunt's result look for later.
 */
#include <fmt/format.h>

#include "platform/text/Split.h"
#include "protocol/Floors.h"
#include "protocol/ItemNumbers.h"
#include "server/World.h"
#include "server/operations/BattlePay.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Player.h"

namespace Server {

namespace {

// Asks for everything instead of one item. The treasure and hero operations accept no other
// number.
constexpr int kAll = -1;
constexpr int kHighestItem = 999'999;

bool IsBetween(int item, int first, int last) {
    return item >= first && item <= last;
}

Reply GetItem(Call& call) {
    const int item = call.form.Number("item_id");
    if (item == kAll) return {ReplyTexts::Items(call.player.Items())};
    return {fmt::format("{},{}", item, call.player.Quantity(item))};
}

/// The game may use up what it spends in play, note its progress, and take the room types that it has paid.
void Change(Player& player, int item, int change) {
    // One at a time: a change of -2 falls through to the refusal below.
    if ((item == ItemNumbers::kRulersDraught || item == ItemNumbers::kHuntingTicket) && change == -1) {
        player.ChangeItem(item, change);
        // The note makes the ticket count for one hunt, and a repeated request finds it in
        // SetItem.
        if (item == ItemNumbers::kHuntingTicket) NotePayment(player, kUnpaidHunts);
        return;
    }
    // Room types are numbered from 1 above the base, and both ends belong to the range.
    const bool isRoomType = IsBetween(item, ItemNumbers::kRoomTypes + 1, ItemNumbers::kRoomTypes + Floors::kRoomTypes);
    if (change != 1 || !(isRoomType || IsBetween(item, ItemNumbers::kFirstStep, ItemNumbers::kLastStep)))
        throw Refusal("no such change");
    // Owned once is owned: a request that is repeated after a lost reply changes nothing.
    if (player.Quantity(item) > 0) return;
    if (isRoomType) {
        // paidRooms counts rooms paid but not yet taken. The test for ownership comes first, so a
        // repeated request doesn't use up a second one.
        if (player.account.paidRooms == 0) throw Refusal("the room type isn't paid");
        --player.account.paidRooms;
    }
    player.ChangeItem(item, change);
}

Reply SetItem(Call& call) {
    const int item = call.form.Number("item_id");
    const int change = call.form.Number("changed_quantity");
    if (call.world.settings.isTest) {
        call.player.ChangeItem(item, change);
    } else if (item != ItemNumbers::kHuntingTicket || !IsPaid(call, kUnpaidHunts)) {
        Change(call.player, item, change);
    }
    return {fmt::format("{};{}", item, call.player.Quantity(item))};
}

Reply GetTreasure(Call& call) {
    std::string treasures;
    // Treasures that the player lacks are listed too, with the quantity that the player has on
    // record.
    for (int treasure = 1; treasure <= ItemNumbers::kTreasureKinds; ++treasure) {
        const int item = ItemNumbers::kTreasures + treasure;
        treasures += fmt::format("{}{},{},{}", treasure == 1 ? "" : ";", item, call.player.Quantity(item),
                                 call.player.TreasureLevel(treasure));
    }
    return {treasures};
}

/// Also the heroes that the player has none of, so that a device forgets those of an earlier account.
Reply GetDynamicHeroItem(Call& call) {
    return {Join(call.world.data.heroes, ";", [&](const auto& hero) {
        return fmt::format("{},{}", hero.first, call.player.HeroQuantity(hero.first));
    })};
}

}  // namespace

// The wide range of changed_quantity serves test mode; Change narrows it to 1 or -1.
std::span<const Operation> ItemOperations() {
    static const Operation kOperations[] = {
        {"get_item", {NumberField("item_id", kAll, kHighestItem)}, GetItem},
        {"set_item",
         {NumberField("item_id", 0, kHighestItem), NumberField("changed_quantity", -100'000, 100'000)},
         SetItem},
        {"get_treasure", {NumberField("treasure_id", kAll, kAll)}, GetTreasure},
        {"get_dynamic_hero_item", {NumberField("hero_id", kAll, kAll)}, GetDynamicHeroItem},
    };
    return kOperations;
}

}  // namespace Server
