/*
 * Checks how a selection of items is summed and turned into a payment text, and which items an
 * exchange offers and takes for a given set of monsters.
 */
#include <gmock/gmock.h>

#include "core/records/BaseData.h"
#include "monsters/Exchange.h"
#include "monsters/Selection.h"

using testing::ElementsAre;

TEST(Exchange, PaysWithWhatIsLeftOnTheTable) {
    Selection selection;
    selection.Change(5012, 30);
    selection.Change(5012, -10);
    selection.Change(5013, 15);
    EXPECT_EQ(selection.Total(), 35);
    // Items pay in the order of their numbers here: 5012 gives its whole 30 - 10 = 20, and 5013
    // adds the missing 10 of its 15.
    EXPECT_EQ(selection.Payment(30), "5012,20;5013,10");
    selection.Change(5012, -20);
    EXPECT_EQ(selection.Payment(15), "5013,15") << "what was taken back stays with the player";
    EXPECT_EQ(selection.Payment(0), "");
}

TEST(Exchange, OffersTheNextRarity) {
    Exchange::Kinds monsters;
    // Of rarity 5, the monsters 22 and 999 become the targets 5022 and 5999 while 998 is left out;
    // 31, of rarity 4, becomes the payment 5031.
    for (const auto& [number, rarity] : {std::pair(1, 1), {7, 2}, {18, 3}, {22, 5}, {31, 4}, {998, 5}, {999, 5}}) {
        monsters.push_back(std::make_shared<BaseData>());
        monsters.back()->No = number;
        monsters.back()->Rarity = rarity;
    }
    const Exchange pieces = Exchange::OfPieces(5, monsters);
    EXPECT_THAT(pieces.targets, ElementsAre(5022, 5999)) << "nobody sells shards of the necromancer";
    EXPECT_THAT(pieces.payments, ElementsAre(5031));
    EXPECT_THAT(Exchange::OfFiveStarMonsters(monsters).targets, ElementsAre(5022));
    EXPECT_THAT(Exchange::OfHammers(3).targets, ElementsAre(313, 314));
    EXPECT_EQ(Exchange::OfHeroes().payments.size(), 46U);
}
