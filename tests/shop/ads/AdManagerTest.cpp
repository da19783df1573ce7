/*
 * Follows a player who asks for a reward and gets it after a video, or at once if none is to be
 * shown. The manager is created anew for each test, a callback counts the rewards, and an open
 * service card means that a video plays. Frames have to pass between the steps for loading,
 * opening and closing.
 */
#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "platform/services/Advertisements.h"
#include "platform/services/ServiceCard.h"
#include "shop/ads/AdManager.h"

class Videos : public GameTest {
protected:
    Videos() {
        NewObject().Add<AdManager>();
        Frames(5);
    }
    ~Videos() override { Advertisements::SetAvailable(true); }

    /// Asks for a reward; true when a video plays for it.
    bool Ask() {
        AdManager::WatchFor(*AdManager::Instance(), [this] { ++rewards; });
        Frames(1);
        return Scenes::Find<ServiceCard>() != nullptr;
    }

    int rewards = 0;
};

TEST_F(Videos, AreWatchedForTheReward) {
    ASSERT_TRUE(Ask());
    EXPECT_EQ(rewards, 0);
    Scenes::Find<ServiceCard>()->Btn_Yes();
    Frames(5);
    EXPECT_EQ(rewards, 1);

    ASSERT_TRUE(Ask()) << "the next one was loaded meanwhile";
    Scenes::Find<ServiceCard>()->Btn_No();
    // Long enough for a reward that came late to be noticed.
    Frames(120);
    EXPECT_EQ(rewards, 1) << "who closes it early gets nothing";
}

TEST_F(Videos, WhoClosedOneByMistakeCanWatchTheNextAtOnce) {
    ASSERT_TRUE(Ask());
    Scenes::Find<ServiceCard>()->Btn_No();
    Frames(5);
    ASSERT_TRUE(Ask());
    Frames(120);
    Scenes::Find<ServiceCard>()->Btn_Yes();
    Frames(5);
    EXPECT_EQ(rewards, 1);
}

TEST_F(Videos, NobodyGoesWithoutHisRewardBecauseThereIsNone) {
    DataStorageHandler::SetPremiumPass(true);
    EXPECT_FALSE(Ask());
    EXPECT_EQ(rewards, 1);
    // Taken back first, so that the second reward can only come from the lack of videos.
    DataStorageHandler::SetPremiumPass(false);
    Advertisements::SetAvailable(false);
    EXPECT_FALSE(Ask());
    EXPECT_EQ(rewards, 2);
}
