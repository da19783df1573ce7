/*
 * Hands a list of amounts to a player and gathers what to tell about it. Each amount goes one of
 * three ways: a crystal of any colour gets its colour, shards that make a whole monster become one
 * at once, and the rest is given together at the end.
 */
#include "server/missions/Presents.h"

#include "protocol/ItemNumbers.h"
#include "server/state/Amounts.h"
#include "server/state/Dice.h"

namespace Server {

namespace {

constexpr int kCrystals[] = {14, 15, 16};

}  // namespace

Presents Presents::Give(Player& player, std::span<const ItemAmount> amounts) {
    Presents presents;
    std::vector<ItemAmount> ordinary;
    for (const ItemAmount& amount : amounts) {
        if (amount.item == Mission::kAnyCrystal) {
            // One throw for the whole amount: 5 crystals all get the same colour.
            const int colour = Dice::Below(static_cast<int>(std::size(kCrystals)));
            ordinary.push_back({kCrystals[colour], amount.quantity});
        } else if (const int monster = ItemNumbers::WholeMonster(amount.item, amount.quantity)) {
            presents.monsters.push_back(player.AddMonster(monster));
            presents.items.push_back(amount);
        } else {
            ordinary.push_back(amount);
        }
    }
    // Merged after the colours are known, so that crystals of a colour drawn twice appear as one
    // item.
    ordinary = Merged(ordinary);
    presents.gains = player.Give(ordinary);
    for (const ItemAmount& amount : ordinary)
        if (amount.item != ItemNumbers::kCoins && amount.item != ItemNumbers::kDiamonds)
            presents.items.push_back(amount);
    return presents;
}

}  // namespace Server
