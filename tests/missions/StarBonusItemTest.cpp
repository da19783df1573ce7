/*
 * Checks how a star quantity is shortened to fit its label.
 */
#include <gtest/gtest.h>

#include "screens/missions/stars/StarBonusItem.h"

TEST(StarBonusItem, ShortensLargeQuantities) {
    // One decimal is kept below 100'000, so 99'999 rounds up to "X100.0K"; from 100'000 on it is
    // dropped.
    for (const auto& [quantity, text] : {std::pair{999, "X999"},
                                         {1000, "X1.0K"},
                                         {1500, "X1.5K"},
                                         {99'999, "X100.0K"},
                                         {100'000, "X100K"},
                                         {123'456, "X123K"}})
        EXPECT_EQ(StarQuantityText(quantity), text);
}
