/*
 * Compares the values in braces of two skill texts, place by place, and colours those of the
 * first: red where they differ, brown where they agree. Plain only drops the braces.
 */
#include <gtest/gtest.h>

#include "skills/SkillText.h"

TEST(SkillText, MarksTheValuesThatChange) {
    EXPECT_EQ(SkillText::Compared("Heals {10}% for {3} s.", "Heals {12}% for {3} s."),
              "Heals <color=#EB0000>10</color>% for <color=#60513E>3</color> s.");
    EXPECT_EQ(SkillText::Compared("a {1%} b {2}", "a {1%} b {3}"),
              "a <color=#60513E>1%</color> b <color=#EB0000>2</color>");
    // A brace that is never closed stays in the text as it is.
    EXPECT_EQ(SkillText::Compared("Nothing {to mark", "Nothing"), "Nothing {to mark");
}

TEST(SkillText, CanBeReadWithoutMarks) {
    EXPECT_EQ(SkillText::Plain("a {1%} b {2}"), "a 1% b 2");
}
