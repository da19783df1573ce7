/*
 * Draws captives by the thousand and checks which heroes can turn up at all and under a limit of
 * rarity.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "protocol/Exchanges.h"
#include "server/DataFolder.h"
#include "server/state/Dice.h"
#include "server/tables/GameData.h"

TEST(Dice, EveryHeroCanBeCaughtButTheDivineAvatar) {
    const Server::GameData data = Server::ReadGameData(Server::DataFolder());
    // The result is keyed by hero, so its size counts different heroes, however often each was
    // caught.
    const auto all = Server::Dice::Captives(data, 10'000, 5);
    EXPECT_EQ(all.size(), data.heroes.size() - 1);
    EXPECT_FALSE(all.contains(Exchanges::kDivineAvatar));
    EXPECT_TRUE(std::ranges::all_of(Server::Dice::Captives(data, 1000, 3),
                                    [&](const auto& caught) { return data.Hero(caught.first)->rarity <= 3; }));
}
