/*
 * Draws 500 remarks and requires each to differ from the one before it.
 */
#include <gtest/gtest.h>

#include "ruler/DruvanTalk.h"

TEST(DruvanTalk, NeverSaysTheSameTwiceInARow) {
    std::string last;
    for (int i = 0; i < 500; ++i) {
        const std::string remark = DruvanTalk::GetRandomDruvanTalkComment();
        EXPECT_NE(remark, last);
        last = remark;
    }
}
