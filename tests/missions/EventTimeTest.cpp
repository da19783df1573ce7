/*
 * Checks when a dated event and a weekly one count as running and how the time left is worded. The
 * moment to judge is handed in as text, so no result depends on the real clock. The weekly event
 * is asked directly and also through the event text it writes, and both answers must agree.
 */
#include <gtest/gtest.h>

#include "missions/records/EventTime.h"
#include "platform/text/Terms.h"
#include "server/tables/Events.h"

namespace {

// The result is dereferenced without a check, so pass only text that Dates::Read can read.
DateTime At(const char* text) {
    return *Dates::Read(text);
}

}  // namespace

TEST(EventTime, RunsFromItsFirstMomentToItsLast) {
    // The language is kept outside the test, so the last line sets it to "en" for whatever runs
    // next.
    Terms::SetLanguage("zh-TW");
    const EventInfo event("1,1,x,2025-03-07 16:00:00,2025-03-09 16:00:00,x,a,b");
    // The start belongs to the event and the end does not: 16:00:00 on the 7th runs, 16:00:00 on
    // the 9th is over.
    EXPECT_FALSE(EventTime::IsRunning(event, At("2025-03-07 15:59:59")));
    EXPECT_TRUE(EventTime::IsRunning(event, At("2025-03-07 16:00:00")));
    EXPECT_FALSE(EventTime::IsRunning(event, At("2025-03-09 16:00:00")));
    // From 12:40 to 16:00 the next day is 1 day, 3 hours and 20 minutes; the minutes are dropped
    // while a day is left.
    EXPECT_EQ(EventTime::Remaining(event, At("2025-03-08 12:40:00")), "剩餘1天3小時");
    EXPECT_EQ(EventTime::Remaining(event, At("2025-03-09 10:53:00")), "剩餘5小時7分");
    // A default event holds no dates to compare, which must end in an exception and not in "not
    // running".
    EXPECT_ANY_THROW(EventTime::IsRunning(EventInfo(), At("2025-03-09 10:53:00")));
    Terms::SetLanguage("en");
}

TEST(WeeklyEvent, ComesBackEveryWeek) {
    const Server::WeeklyEvent event{1, 1, 5, 3, "a.svg", "b.svg"};
    struct Case {
        const char* now;
        bool isRunning;
        const char* start;
    };
    // The game's Friday begins on Thursday at 16:00.
    for (const auto& [now, isRunning, start] : {Case{"2025-03-06 15:59:00", false, "2025-03-06 16:00:00"},
                                                Case{"2025-03-06 16:00:00", true, "2025-03-06 16:00:00"},
                                                Case{"2025-03-09 15:59:00", true, "2025-03-06 16:00:00"},
                                                Case{"2025-03-09 16:00:00", false, "2025-03-13 16:00:00"}}) {
        EXPECT_EQ(event.IsRunning(At(now)), isRunning) << now;
        // At the very end of a run the text already names the next one: 16:00 on the 9th gives the
        // 13th.
        EXPECT_EQ(EventInfo(event.Text(At(now))).StartDate, start) << now;
        EXPECT_EQ(EventTime::IsRunning(EventInfo(event.Text(At(now))), At(now)), isRunning) << now;
    }
}
