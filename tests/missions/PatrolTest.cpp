/*
 * Checks the limits that steer a patrol, and how two kinds of server text become records. The
 * patrol is built from a plain duration, so each limit can be tried to the second. The readers are
 * given complete, short and empty texts.
 */
#include <gtest/gtest.h>

#include "missions/records/Notification.h"
#include "missions/records/PatrolTime.h"
#include "screens/missions/patrol/GetOfflineItem.h"

using namespace std::chrono_literals;

TEST(PatrolTime, TellsHowLongAndWhenItCanEnd) {
    const auto patrol = [](std::chrono::seconds out) { return PatrolTime{out}; };
    // Ten minutes exactly are enough to collect; at 9:59 one second is still counted down.
    EXPECT_FALSE(patrol(9min + 59s).CanCollect());
    EXPECT_EQ(patrol(9min + 59s).Remaining(), "00:01");
    EXPECT_TRUE(patrol(10min).CanCollect());
    EXPECT_EQ(patrol(7h + 5min + 9s).Text(), "07:05:09");
    // The text stops at 24 hours, however long the patrol has been out.
    EXPECT_EQ(patrol(30h).Text(), "24:00:00");
    // A limit belongs to the higher heap: 179 minutes still give 1, 180 give 2.
    for (const auto& [out, heap] : {std::pair{14min, 0u}, {15min, 1u}, {179min, 1u}, {180min, 2u}, {720min, 3u}})
        EXPECT_EQ(patrol(out).Heap(), heap) << out.count();
}

TEST(GetOfflineItem, NeedsAllSixNumbers) {
    // Five fields give an empty result, not a record with a gap.
    EXPECT_FALSE(GetOfflineItem::Read("1,2,3,4,5"));
    EXPECT_EQ(GetOfflineItem::Read("1,2,3,4,5,6")->EnemySum, 6);
}

TEST(Notification, IsReadFromItsFields) {
    // A semicolon parts the letters and a slash parts the lines of one. The unreadable "broken"
    // still takes a place in the list, with ID 0.
    const auto letters = Notification::ReadList("4,Hello,One/Two,MonsterGrant,9,1;broken");
    ASSERT_EQ(letters.size(), 2u);
    EXPECT_EQ(letters[0].Lines(), "One\nTwo");
    EXPECT_EQ(letters[0].NotificationType, NotificationType::MonsterGrant);
    EXPECT_EQ(letters[1].NotificationID, 0);
    EXPECT_TRUE(Notification::ReadList("").empty());
}
