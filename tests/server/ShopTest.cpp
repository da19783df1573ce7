/*
 * Buys things in the shop and compares the replies with the catalogue: items for coins or
 * diamonds, heroes, exchanged coins, and products paid for by an order. The fixture holds one
 * server and one player. Tests first set the balance with GiveCurrencies, then buy with Ask or
 * expect a Refusal, and look at get_shop_info to see what is left. Those about days and weeks stop
 * the server's clock and move it by hand.
 */
#include <gmock/gmock.h>

#include "platform/text/Split.h"
#include "server/ServerClock.h"
#include "server/TestPlayer.h"

namespace {

using testing::HasSubstr;

class Shop : public testing::Test {
protected:
    // The quantity counts pieces, not offers: ten stones are one purchase.
    HttpPlayer::Fields Item(int item, int quantity) {
        return {{"item_id", std::to_string(item)}, {"changed_quantity", std::to_string(quantity)}};
    }
    HttpPlayer::Fields Purchase(int product, const char* order) {
        return {{"purchase_id", std::to_string(product)}, {"order_number", order}};
    }
    // Both numbers are added to the balance, so a negative one takes away, and -player.Coins()
    // leaves exactly 0.
    void GiveCurrencies(int coins, int diamonds) {
        player.Ask(
            "set_currency",
            {{"change_coin", std::to_string(coins)}, {"change_diamond", std::to_string(diamonds)}, {"use_type", "1"}});
    }

    // Must stay above player, which is made with it.
    Server::GameServer server{{.isTest = true}};
    TestPlayer player{server};
};

// Stones: item 13, 10 for 600 coins. The small pen: item 100, once for 100 diamonds.

TEST_F(Shop, ItemsCostWhatTheCatalogueSays) {
    const int coins = player.Coins(), stones = player.Quantity(13);
    // The seventh number tells how often the offer is still to be had: 20 here and 19 after the
    // purchase.
    EXPECT_THAT(player.Ask("get_shop_info")[0], HasSubstr("2,13,Experience Stone,10,1,600,20,0"));
    const auto reply = player.Ask("buy_item", Item(13, 10));
    EXPECT_EQ(Part(reply[0], ";", 1), coins - 600);
    EXPECT_EQ(reply[1], "-600;0");
    EXPECT_EQ(reply[2], "13,10");
    EXPECT_EQ(reply[3], fmt::format("13,{}", stones + 10));
    EXPECT_THAT(reply[4], HasSubstr("2,13,Experience Stone,10,1,600,19,0"));
    // Stones are sold by ten, so 11 of them match no offer, just as item 99 matches none.
    EXPECT_EQ(player.Refusal("buy_item", Item(13, 11)), "nobody sells that");
    EXPECT_EQ(player.Refusal("buy_item", Item(99, 1)), "nobody sells that");
}

TEST_F(Shop, SomeThingsAreSoldOnceForEver) {
    // More than the pen's 100 diamonds, so the second attempt can't fail for want of money.
    GiveCurrencies(0, 500);
    player.Ask("buy_item", Item(100, 1));
    EXPECT_EQ(player.Refusal("buy_item", Item(100, 1)), "sold out");
    EXPECT_THAT(player.Ask("get_shop_info")[0], HasSubstr("4,100,Small Monster Pen,1,2,100,0,0"));
}

TEST_F(Shop, NobodyBuysWithoutMoney) {
    GiveCurrencies(-player.Coins(), 0);
    EXPECT_EQ(player.Refusal("buy_item", Item(13, 10)), "You don't have enough coins.");
    EXPECT_EQ(player.Refusal("buy_hero", {{"hero_type", "0"}}), "You don't have enough coins.");
    // Still 20: a refused purchase doesn't use up the offer.
    EXPECT_THAT(player.Ask("get_shop_info")[0], HasSubstr("2,13,Experience Stone,10,1,600,20,0"));
}

TEST_F(Shop, SellsHeroesAndCoins) {
    GiveCurrencies(5000, 100);
    const int coins = player.Coins(), diamonds = player.Diamonds();
    const auto hero = player.Ask("buy_hero", {{"hero_type", "2"}});
    EXPECT_EQ(hero[0], "-1200;0");
    // The hero that was gained must also be the one in the reply's sixth field.
    EXPECT_EQ(Part(hero[2], ",", 0), Part(hero[5], ",", 0));
    const auto exchange = player.Ask("exchange_coin", {{"change_id", "0"}});
    EXPECT_EQ(exchange[0], "9000;-50");
    // The hero's price and the exchange add up: 9000 - 1200 leaves 7800 coins more than at first.
    EXPECT_EQ(exchange[1], fmt::format("0;{};{}", coins - 1200 + 9000, diamonds - 50));
}

TEST_F(Shop, AnOrderCountsOnce) {
    const int diamonds = player.Diamonds();
    const auto first = player.Ask("set_purchase_info", Purchase(7, "order-1"));
    const auto again = player.Ask("set_purchase_info", Purchase(7, "order-1"));
    // Sending an order again repeats the first answer, while the diamonds grow by 600 only once.
    EXPECT_EQ(first, again);
    EXPECT_EQ(first[0], "3000;600");
    EXPECT_EQ(player.Diamonds(), diamonds + 600);
    EXPECT_THAT(first[5], HasSubstr("98,3000,3,90,0,80,")) << "sold out, and still in the list";
    // A used order number buys no other product, nor, as below, the same product for another
    // account.
    EXPECT_EQ(player.Refusal("set_purchase_info", Purchase(8, "order-1")), "the order was used already");
    TestPlayer thief(server);
    EXPECT_EQ(thief.Refusal("set_purchase_info", Purchase(7, "order-1")), "the order was used already");
}

// At 15:59 it is still the game's 1 March, and thirty days later is 31 March. Two minutes on, the
// game's 2 March has begun, which gives 1 April.
TEST_F(Shop, APassLastsThirtyDaysWheneverItIsBought) {
    // The game's day begins at 16:00.
    for (const auto& [moment, end] :
         {std::pair{"2025-03-01 15:59:00", "2025-03-31"}, {"2025-03-01 16:01:00", "2025-04-01"}}) {
        // A new buyer each time, as a second pass of the same player would be added to the first.
        TestPlayer buyer(server);
        server.Clock().Stop(*Dates::Read(moment));
        EXPECT_THAT(buyer.Ask("set_purchase_info", Purchase(13, moment))[4], HasSubstr(end));
    }
    // The clock still stands at 16:01 from the loop. The first pass ends on 1 April, so the second
    // runs thirty days from there, to 1 May.
    player.Ask("set_purchase_info", Purchase(13, "first"));
    EXPECT_THAT(player.Ask("set_purchase_info", Purchase(13, "second"))[4], HasSubstr("2025-05-01"))
        << "it begins where the first one ends";
}

TEST_F(Shop, WeeklyPacksComeBackWithTheNextWeek) {
    server.Clock().Stop(*Dates::Read("2025-03-06 12:00:00"));
    player.Ask("set_purchase_info", Purchase(100, "snack"));
    // From Thursday noon to Wednesday noon. A Monday has passed, and the pack is still sold out;
    // it is back a day later.
    server.Clock().Advance(std::chrono::hours(6 * 24));
    EXPECT_THAT(player.Ask("get_shop_info")[2], HasSubstr(",33,0,50,"));
    server.Clock().Advance(std::chrono::hours(24));
    EXPECT_THAT(player.Ask("get_shop_info")[2], HasSubstr(",33,1,50,"));
}

TEST_F(Shop, PacksHaveAllTheirFields) {
    // Kept in a variable because the pieces that Split gives are views into it.
    const std::string packs = player.Ask("get_shop_info")[2];
    for (const std::string_view pack : Split(std::string_view(packs), ";")) EXPECT_EQ(Split(pack, ",").size(), 20U);
}

/// The shop counts ten a day, but nobody gains room by the 101st.
TEST_F(Shop, APenThatAddsNothingIsNotSold) {
    player.Ask("set_item", Item(111, 99));
    // Enough for two pens at 350 diamonds, so the refusal comes from the hundred pens the player
    // then has and not from the price.
    GiveCurrencies(0, 1000);
    EXPECT_THAT(player.Ask("get_shop_info")[0], HasSubstr("2,350,1,0"));
    player.Ask("buy_item", Item(111, 1));
    EXPECT_EQ(player.Refusal("buy_item", Item(111, 1)), "sold out");
}

}  // namespace
