// The black market: many of one kind for one of a better kind.

#include "protocol/Exchanges.h"

#include <fmt/format.h>

#include <numeric>

#include "platform/text/Split.h"
#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"
#include "protocol/replies/Monsters.h"
#include "server/World.h"
#include "server/operations/Lists.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Dice.h"
#include "server/state/Player.h"

namespace Server {

namespace {

// The map holds a kind once, with its count. A count of zero is allowed for further down: Units
// adds nothing for it and Exchange passes it over.
std::map<int, int> Payment(const Call& call, std::string_view field) {
    constexpr int kMostOfAKind = 1'000'000;
    return ReadQuantities(call.form.Text(field), kMostOfAKind);
}

/// How many the payment buys; a part of one is refused.
int Units(const std::map<int, int>& payment, int price) {
    // The sum is an int. With the cap of a million a kind that Payment hands on, a list of 4,096
    // characters has room for some 400 such entries, about 400 million together, which still fits.
    const int paid = std::accumulate(payment.begin(), payment.end(), 0,
                                     [](int sum, const auto& entry) { return sum + entry.second; });
    // Nothing paid needs its own test, since 0 % price is 0 too. At a price of 5, say, 10 buys 2
    // and 12 is refused.
    if (paid == 0 || paid % price != 0) throw Refusal("that is not the price");
    return paid / price;
}

/// Takes the payment and gives what it buys; the changes name both, since the game stores totals of what is named.
Reply Exchange(Player& player, const std::map<int, int>& payment, int bought, int quantity) {
    // What is bought comes first with a plus, what is paid follows with a minus: 10 of one kind at
    // a price of 5 make {bought, 2} and {item, -10}.
    std::vector<ItemAmount> changes{{bought, quantity}};
    player.ChangeItem(bought, quantity);
    for (const auto& [item, count] : payment) {
        // A kind with a count of zero would otherwise be named in the reply with no change.
        if (count == 0) continue;
        player.ChangeItem(item, -count);
        changes.push_back({item, -count});
    }
    // The totals are read from the player, so both texts are built after the last change.
    return {{Exchanged::Items, ReplyTexts::Items(changes)},
            {Exchanged::ItemTotals, ReplyTexts::ItemTotals(player, changes)}};
}

// A shard's item number is kShards plus the number of its monster, so the subtraction finds the
// monster whose rarity the shard shares. Numbers up to kShards itself skip the lookup and end in
// the same refusal as an unknown monster.
int RarityOfShard(const GameData& data, int item) {
    const Kind* kind = item > ItemNumbers::kShards ? data.Monster(item - ItemNumbers::kShards) : nullptr;
    if (!kind) throw Refusal("no such shard");
    return kind->rarity;
}

// Shards of different monsters may be mixed as long as their rarity is exactly one below the
// wanted shard's: rarity 3 is bought with rarity 2. The checks come before Exchange, which is the
// first step to change the player.
Reply ExchangePiece(Call& call) {
    const int wanted = call.form.Number("change_item_id");
    const int rarity = RarityOfShard(call.world.data, wanted);
    const auto payment = Payment(call, "item_list");
    // An empty payment passes this loop and is refused by Units, whose sum is then 0.
    for (const auto& [item, count] : payment)
        if (RarityOfShard(call.world.data, item) != rarity - 1) throw Refusal("these shards don't buy that one");
    // This bars them as a purchase; as payment they are judged by their rarity like other shards.
    if (wanted == ItemNumbers::kShards + Exchanges::kNecromancer) throw Refusal("nobody sells these shards");
    return Exchange(call.player, payment, wanted, Units(payment, Exchanges::kShardPrice));
}

/// 1 to 3.
int GradeOfHammer(int item) {
    // Without this test a number below the hammers would count as grade 1 and one above them as
    // grade 3.
    if (item < ItemNumbers::kFirstHammer || item > ItemNumbers::kLastHammer) throw Refusal("no such hammer");
    // The bounds belong to the higher grade: kFirstGoodHammer itself is 2, kFirstBestHammer is 3.
    return item < Exchanges::kFirstGoodHammer ? 1 : item < Exchanges::kFirstBestHammer ? 2 : 3;
}

// Hammers of the lowest grade can't be bought: they would need grade 0, which GradeOfHammer
// doesn't return, and an empty list fails in Units.
Reply ExchangeHammer(Call& call) {
    const int wanted = call.form.Number("change_item_id");
    const auto payment = Payment(call, "item_list");
    for (const auto& [item, count] : payment)
        if (GradeOfHammer(item) != GradeOfHammer(wanted) - 1) throw Refusal("these hammers don't buy that one");
    return Exchange(call.player, payment, wanted, Units(payment, Exchanges::kHammerPrice));
}

Reply ExchangeMonster(Call& call) {
    const auto payment = Payment(call, "item_list");
    // The size is tested first, so begin() isn't read from an empty map. The count must equal the
    // price; twice the price doesn't call two monsters.
    if (payment.size() != 1 || payment.begin()->second != Exchanges::kMonsterPrice)
        throw Refusal("that is not the price");
    const int shard = payment.begin()->first, monster = shard - ItemNumbers::kShards;
    // RarityOfShard runs first and refuses numbers that aren't shards, so from here on monster is
    // a kind that the data knows.
    if (RarityOfShard(call.world.data, shard) != Protocol::kHighestRarity || monster == Exchanges::kNecromancer ||
        monster == Exchanges::kSpiderLich)
        throw Refusal("nobody calls this monster");
    const std::array paid{ItemAmount{shard, -Exchanges::kMonsterPrice}};
    call.player.ChangeItem(shard, -Exchanges::kMonsterPrice);
    const Monster called = call.player.AddMonster(monster);
    return {{Exchanged::Items, ReplyTexts::Items(paid)},
            {Exchanged::ItemTotals, ReplyTexts::ItemTotals(call.player, paid)},
            {Exchanged::Monsters, ReplyTexts::Monsters(call.player, std::span(&called, 1))}};
}

Reply ExchangeHero(Call& call) {
    const auto payment = Payment(call, "hero_list");
    const int units = Units(payment, Exchanges::kHeroPrice);
    // Holds what ChangeHero returns, the quantity after the change, for the heroes paid and the
    // heroes received.
    std::map<int, int> totals;
    for (const auto& [hero, count] : payment) {
        if (!call.world.data.Hero(hero) || hero == Exchanges::kDivineAvatar) throw Refusal("nobody takes this hero");
        totals[hero] = call.player.ChangeHero(hero, -count);
    }
    const std::map<int, int> received = Dice::Heroes(call.world.data, units);
    // Drawn heroes come after the payment and overwrite its entries, so a hero on both sides is
    // listed once with the final number: 12 owned, 10 paid and 1 received go from 2 to 3.
    for (const auto& [hero, count] : received) totals[hero] = call.player.ChangeHero(hero, count);
    const auto write = [](const auto& entry) { return fmt::format("{},{}", entry.first, entry.second); };
    return {{ExchangedHeroes::Heroes, Join(received, ";", write)},
            {ExchangedHeroes::HeroTotals, Join(totals, ";", write)}};
}

}  // namespace

// The table is static because the span that is returned only points to it. The field for the
// wanted shard admits kShards itself, which RarityOfShard then refuses.
std::span<const Operation> ExchangeOperations() {
    constexpr int kLongestList = 4096;
    static const Operation kOperations[] = {
        {"exchange_piece",
         {TextField("item_list", kLongestList),
          NumberField("change_item_id", ItemNumbers::kShards, ItemNumbers::kLastShard)},
         ExchangePiece},
        {"exchange_hammer",
         {TextField("item_list", kLongestList),
          NumberField("change_item_id", ItemNumbers::kFirstHammer, ItemNumbers::kLastHammer)},
         ExchangeHammer},
        {"exchange_monster", {TextField("item_list", 64)}, ExchangeMonster},
        {"exchange_hero", {TextField("hero_list", kLongestList)}, ExchangeHero},
    };
    return kOperations;
}

}  // namespace Server
