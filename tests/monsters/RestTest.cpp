/*
 * Follows the countdown on the card of a resting monster, from the placeholder text to the signal
 * that it has recovered.
 */
#include "cards/MonsterHealthPointAddCounter.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/GameTest.h"
#include "core/MasterData.h"
#include "core/records/MonsterItem.h"

class Rest : public GameTest {};

TEST_F(Rest, IsCountedOnTheCard) {
    const std::string kind = R"({"No":3,"Rarity":1})";
    MonsterBaseDatasCommon::GetInstance().UpdateMonstersBaseDataJson({&kind, 1});
    NewObject().Add<BaseDataLoadingHandler>();
    auto& card = NewObject();
    auto& counter = card.Add<MonsterHealthPointAddCounter>();
    // The counter writes to these objects, so they are set before the countdown begins.
    counter.ResurrectTimeText = &NewObject().Add<Text>();
    counter.ResurrectingMask = &NewObject();
    int recovered = 0;
    counter.Recovered.Subscribe(counter, [&] { ++recovered; });

    MonsterItem monster{.MonsterNo = 3, .TimeRemaining = 7200};
    counter.EnableResurrectTime(monster);
    EXPECT_EQ(counter.ResurrectTimeText->text, "--:--");
    // At 60 frames a second this is just over one second, enough for the first tick to replace the
    // placeholder. The 7200 seconds are cut to 3600, one hour for rarity 1.
    Frames(62);
    EXPECT_EQ(counter.ResurrectTimeText->text, "1:00:00") << "an hour for each star is the most";

    monster.TimeRemaining = 2;
    counter.EnableResurrectTime(monster);
    Frames(62);
    EXPECT_EQ(counter.ResurrectTimeText->text, "0:00:01");
    Frames(100);
    EXPECT_EQ(recovered, 1);
    EXPECT_FALSE(counter.ResurrectingMask->IsShown());
    // 3909.5 seconds are 3600 + 5 * 60 + 9.5; the half second is dropped.
    EXPECT_EQ(MonsterHealthPointAddCounter::TimeText(3909.5f), "1:05:09");
}
