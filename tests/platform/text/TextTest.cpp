/*
 * Checks the helpers that split, read and write text, numbers, tables and dates. The tests need no
 * stage or frames: they pass in literals and compare what comes back, and the one for tables
 * writes a small file of its own. The longer lists of cases run in a loop that adds the input to
 * the failure message, since the line number would be the same for all. Text that can't be read
 * gives an empty optional, a default or an exception, depending on the function asked.
 */
#include <gmock/gmock.h>
#include <unistd.h>

#include <fstream>

#include "platform/text/Dates.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "platform/text/Table.h"
#include "platform/text/Thousands.h"

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(SplitTest, KeepsEmptyPartsUnlessAskedNotTo) {
    EXPECT_THAT(Split("", ";"), ElementsAre(""));
    EXPECT_THAT(Split("1;;2;", ";"), ElementsAre("1", "", "2", ""));
    EXPECT_THAT(Split("a\r\nb", "\r\n"), ElementsAre("a", "b"));
    EXPECT_THAT(SplitFilled("@a@@b@", "@"), ElementsAre("a", "b"));
    EXPECT_THAT(SplitFilled("", "@"), IsEmpty());
}

TEST(SplitTest, PartsOfATemporaryOutliveIt) {
    // A hundred characters don't fit into the buffer inside a std::string, so the joined text lies
    // on the heap and is freed at the end of this statement. Parts that merely pointed into it
    // would dangle in the next one.
    const auto parts = Split(std::string(100, 'x') + ";" + std::string(100, 'y'), ";");
    EXPECT_THAT(parts, ElementsAre(std::string(100, 'x'), std::string(100, 'y')));
}

TEST(NumbersTest, ReadsWholeNumbersOnly) {
    struct Case {
        const char* text;
        std::optional<int> value;
    };
    for (const auto& [text, value] :
         {Case{"12", 12}, Case{" -7 ", -7}, Case{"+3", 3}, Case{"2147483647", 2147483647}, Case{"2147483648", {}},
          Case{"", {}}, Case{"1.5", {}}, Case{"1 2", {}}, Case{"+-1", {}}, Case{"0x10", {}}}) {
        EXPECT_EQ(Numbers::TryInt(text), value) << text;
    }
    EXPECT_EQ(Numbers::IntOr("abc"), 0);
    EXPECT_THROW(Numbers::Int("abc"), Numbers::FormatError);
    // An empty part between commas is an error, while a text that is empty as a whole is a list of
    // none.
    EXPECT_THROW(Numbers::ReadList("1,,2"), Numbers::FormatError);
    EXPECT_THAT(Numbers::ReadList(""), IsEmpty());
    EXPECT_THROW(Numbers::Float("nan"), Numbers::FormatError);
}

TEST(NumbersTest, WritesFloatsInTheShortestForm) {
    EXPECT_EQ(Numbers::Text(1.32f), "1.32");
    EXPECT_EQ(Numbers::Text(5), "5");
    EXPECT_EQ(Numbers::Text(-22.3f), "-22.3");
    EXPECT_EQ(Numbers::OneDecimalAtMost(123.456f), "123.5");
    EXPECT_EQ(Numbers::OneDecimalAtMost(999.999f), "1000");
}

TEST(NumbersTest, PartsTheThousandsOfLongOnes) {
    for (const auto& [count, text] :
         {std::pair{0, "0"}, {999, "999"}, {1000, "1,000"}, {267'329, "267,329"}, {2'147'483'647, "2,147,483,647"}})
        EXPECT_EQ(WithThousands(count), text);
}

TEST(TableTest, TakesWhatSpreadsheetsAndHandsWrite) {
    const auto file = std::filesystem::temp_directory_path() / ("table-test-" + std::to_string(getpid()) + ".csv");
    // The unnamed stream is closed at the end of this statement, so everything is on disk before
    // the table reads it. The byte order mark, the comment line, the \r\n and the blanks around
    // values must all leave no trace in the row.
    std::ofstream(file) << "\xEF\xBB\xBFLevel,Gain,Coins\r\n# by hand\r\n 1, 0.5 ,  30\r\n";
    const Table table(file, ',');
    std::filesystem::remove(file);
    ASSERT_EQ(table.size(), 1);
    const Table::Row& row = *table.begin();
    EXPECT_EQ(row.Whole("Level", 1, 100), 1);
    EXPECT_EQ(row.Decimal("Gain", 0, 1), 0.5f);
    EXPECT_EQ(row.Whole("Coins", 0, 100), 30);
}

TEST(DatesTest, ReadsTheFormsThatServersSend) {
    const auto moment = *Dates::FromParts({2025, 2, 13, 7, 5, 9});
    struct Case {
        const char* text;
        std::optional<DateTime> value;
    };
    // The form with an offset is turned into UTC: 15:05:09.250 at +08:00 is 07:05:09.250, hence
    // the moment plus 250 ms. Parts that are left out count as zero.
    for (const auto& [text, value] :
         {Case{"2025-02-13 07:05:09", moment}, Case{"2025/2/13 7:05:09", moment}, Case{"2025-02-13T07:05:09Z", moment},
          Case{"2025-02-13T15:05:09.250+08:00", moment + 250ms}, Case{"2025-02-13 07:05", moment - 9s},
          Case{"2025-02-13", moment - 7h - 5min - 9s}, Case{"2025-02-30", {}}, Case{"2025-02-13 24:00:00", {}},
          Case{"", {}}, Case{"soon", {}}, Case{"2025-02-13 07:05:09 x", {}}}) {
        EXPECT_EQ(Dates::Read(text), value) << text;
    }
    EXPECT_FALSE(Dates::ReadExact("2025/2/13 7:05:09"));
    EXPECT_EQ(Dates::Text(*Dates::ReadExact("2025-02-13 07:05:09")), "2025-02-13 07:05:09");
    EXPECT_EQ(Dates::Text(Dates::kMinimum), "0001-01-01 00:00:00");
}

TEST(DatesTest, TheGameDayChangesAtSixteenUtc) {
    const auto change = *Dates::FromParts({2025, 2, 13, 16, 0, 0});
    // The last millisecond before 16:00 still belongs to the day before, so adding one day to it
    // gives the day that begins at 16:00.
    EXPECT_EQ(Dates::GameDay(change - 1ms) + std::chrono::days(1), Dates::GameDay(change));
}
