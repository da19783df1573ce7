/*
 * Writes the reward letters for a player's ranks in past trials, anew at each call and without
 * storing them. OrdealLetters goes back day by day, asks OrdealPlace for the rank and lets
 * LetterWith turn each reward of that rank into a letter.
 */
#include "server/state/OrdealLetters.h"

#include <fmt/format.h>

#include "protocol/ItemNumbers.h"
#include "server/World.h"
#include "server/state/Ordeals.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr int kDays = 7;
constexpr int kLettersOfADay = 10;

Mail::Gift GiftOf(const ItemAmount& reward) {
    if (reward.item == ItemNumbers::kCoins) return Mail::Gift::Coins;
    if (reward.item == ItemNumbers::kDiamonds) return Mail::Gift::Diamonds;
    if (reward.item == ItemNumbers::kLives) return Mail::Gift::Life;
    // Shards that make up a whole monster are sent as that monster; LetterWith then names the kind
    // instead of the item and sets the quantity to 1.
    return ItemNumbers::WholeMonster(reward.item, reward.quantity) != 0 ? Mail::Gift::Monster : Mail::Gift::Item;
}

Mail LetterWith(const ItemAmount& reward, int number, std::size_t rank) {
    const Mail::Gift gift = GiftOf(reward);
    const bool isMonster = gift == Mail::Gift::Monster;
    return {.number = number,
            .goal = Goal::Login,
            .gift = gift,
            .value = isMonster ? reward.item - ItemNumbers::kShards : reward.item,
            .quantity = isMonster ? 1 : reward.quantity,
            .title = {"Your rank in the trial", "試煉排名獎勵"},
            .text = {fmt::format("You finished at rank {}. The heroes still talk about it.", rank),
                     fmt::format("您獲得了第{}名，勇者們至今仍在談論。", rank)}};
}

}  // namespace

std::vector<Mail> OrdealLetters(World& world, const Player& player) {
    std::vector<Mail> letters;
    for (int daysAgo = 1; daysAgo <= kDays; ++daysAgo) {
        const auto ordeal = FindOrdealDay(world.database, player, daysAgo);
        if (!ordeal || ordeal->damage == 0) continue;
        const std::size_t last = world.data.ordealRankRewards.size();
        // The number of rewarded ranks also limits the counting: with 100 of them, 100 or more
        // players ahead give a place of at least 101, which earns nothing.
        const auto place = static_cast<std::size_t>(OrdealPlace(world, player.account.number, *ordeal, last));
        if (place > last) continue;
        // Numbers come from the game day, not from daysAgo, so a letter keeps its number as the
        // days pass. Day 300 has 3000 to 3009, which leaves room for ten rewards per rank.
        int number = ordeal->day * kLettersOfADay;
        for (const ItemAmount& reward : world.data.ordealRankRewards[place - 1])
            letters.push_back(LetterWith(reward, number++, place));
    }
    return letters;
}

}  // namespace Server
