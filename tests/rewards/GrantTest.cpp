/*
 * Checks how reward texts from replies are added up in a Grant, and how item numbers are sorted
 * into shards, markers and others.
 */
#include <gtest/gtest.h>

#include "protocol/ItemNumbers.h"
#include "rewards/Grant.h"

TEST(Grant, ReadsWhatRepliesCarry) {
    Grant grant;
    grant.AddCurrencies("100;5");
    grant.AddCurrencies("");
    // Items 98 and 99 are currencies: 100 + 50 makes 150 coins, 5 + 1 makes 6 diamonds. Entries
    // with too few fields, "x" here and "1,5" below, are dropped, and item 13 keeps its two
    // entries unmerged.
    grant.AddItems("98,50;13,4;5010,100;x;99,1;13,2");
    grant.AddRewards("1,26,3;2,4,10;1,5");
    EXPECT_EQ(grant.coins, 150);
    EXPECT_EQ(grant.diamonds, 6);
    const std::vector<Grant::Item> expected = {{MissionRewardType::Item, 13, 4},
                                               {MissionRewardType::Item, 5010, 100},
                                               {MissionRewardType::Item, 13, 2},
                                               {MissionRewardType::Item, 26, 3},
                                               {MissionRewardType::Star, 4, 10}};
    EXPECT_EQ(grant.items, expected);
    EXPECT_ANY_THROW(grant.AddItems("13,many"));
}

TEST(ItemNumbers, ShardsAndMarkers) {
    struct Case {
        int item, monster;
        bool isMarker;
    };
    for (const auto& [item, monster, isMarker] :
         {Case{5000, 0, false}, Case{5001, 1, false}, Case{5063, 63, false}, Case{5900, 0, false},
          Case{5998, 998, false}, Case{800000, 0, true}, Case{800004, 0, true}, Case{800005, 0, false},
          Case{900013, 0, true}, Case{900014, 0, false}}) {
        EXPECT_EQ(ItemNumbers::MonsterOfShard(item), monster) << item;
        EXPECT_EQ(ItemNumbers::IsMarker(item), isMarker) << item;
        // A hundred shards make a whole monster; 99 give 0, as does any item that is no shard.
        EXPECT_EQ(ItemNumbers::WholeMonster(item, 100), monster) << item;
        EXPECT_EQ(ItemNumbers::WholeMonster(item, 99), 0) << item;
    }
}
