/*
 * Runs the managers on a stage without a window and advances it frame by frame. A manager writes
 * to DataStorageHandler and tells its subscribers, and labels follow those events, so the tests
 * compare what is stored with what is shown. Managers register themselves as the one instance when
 * they are added, which is why they are created before the labels that need them.
 */
#include <gmock/gmock.h>

#include "core/GameTest.h"
#include "core/InventoryManager.h"
#include "core/ItemManager.h"
#include "platform/draw/Pictures.h"
#include "rewards/CurrencyUI.h"
#include "rewards/TicketUI.h"
#include "screens/flow/LifeAddCounter.h"
#include "wallet/CurrencyManager.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

class ManagersTest : public GameTest {};

TEST_F(ManagersTest, ASecondManagerRemovesItsObjectAndNeverStarts) {
    // Local to the test, so no other code can have registered an instance of it.
    struct Keeper : SingletonTool<Keeper> {
        bool started = false;
        void OnStart() override { started = true; }
    };
    const Keeper& first = NewObject().Add<Keeper>();
    const Ref<SceneObject> object = &NewObject();
    const Keeper& second = object->Add<Keeper>();
    EXPECT_FALSE(object);
    EXPECT_FALSE(second.started);
    // OnStart has run once a frame has passed. The removed object must be gone from the stage by
    // then, so its Keeper doesn't start.
    Frames(1);
    EXPECT_TRUE(first.started);
    EXPECT_EQ(Keeper::Instance(), &first);
    first.Object().Destroy();
    EXPECT_FALSE(Keeper::isInitialized());
}

TEST_F(ManagersTest, LargeAmountsAreShortened) {
    struct Case {
        int quantity;
        const char* text;
    };
    // Shortening begins at 100000, with one decimal that is dropped when it is 0. The unit is
    // chosen before rounding: 999999 is 999.999 thousand and becomes "1000K", not "1M".
    for (const auto& [quantity, text] : {Case{99999, "99999"}, Case{100000, "100K"}, Case{123456, "123.5K"},
                                         Case{999999, "1000K"}, Case{1234567, "1.2M"}, Case{-5, "-5"}}) {
        EXPECT_EQ(CurrencyUI::QuantityText(quantity), text);
    }
}

TEST_F(ManagersTest, CoinsAreStoredAtOnceAndCountUp) {
    SetCurrencyCoin(100);
    auto& manager = NewObject().Add<CurrencyManager>();
    std::vector<int> shown;
    // Subscribed before the change, so that shown.front() is really the first step of the count.
    manager.CoinChanged.Subscribe(manager,
                                  [&](const CurrencyChangedEventArgs& args) { shown.push_back(args.Currency); });
    // The argument is the new total, not the increase: 100 becomes 150, not 250. Storage has it at
    // once, while the events climb towards it over the following frames.
    manager.SlowAddLocalCoin(150);
    EXPECT_EQ(GetCurrencyCoin(), 150);
    Frames(60);
    ASSERT_GT(shown.size(), 10u);
    EXPECT_TRUE(std::ranges::is_sorted(shown));
    EXPECT_LT(shown.front(), 110);
    EXPECT_EQ(shown.back(), 150);
}

TEST_F(ManagersTest, LabelsShowWhatIsStoredByTheirSecondFrame) {
    SetItemValue(24, 3);
    NewObject().Add<TicketManager>();
    auto& object = NewObject();
    auto& text = object.Add<Text>();
    // The kind of ticket is set after Add but before the first frame, in time for the label's
    // first reading.
    object.Add<TicketUI>().ticketType = TicketType::HUNTINGTICKET;
    Frames(2);
    EXPECT_EQ(text.text, "3");
    // From here on no frame is needed: the label changes within the call, and the same number
    // lands under item 24.
    TicketManager::Instance()->SetHuntingTicket(2);
    EXPECT_EQ(text.text, "2");
    EXPECT_EQ(GetItemValue(24), 2);
}

TEST_F(ManagersTest, ALifeComesBackAfterTwentyMinutes) {
    auto& handler = NewObject().Add<LifeCalculateHandler>();
    LifeCalculateHandler::SetLifeInfo("0;29;0;0");
    int seconds = 0;
    // The bound of 2000 ends the loop if the life never comes; the check on seconds then fails
    // instead of the test hanging.
    while (handler.local_life == 29 && seconds < 2000) {
        handler.CountSecond();
        ++seconds;
    }
    EXPECT_EQ(seconds, 20 * 60 + 1);
    EXPECT_EQ(GetLifeTimerLifes(), 30) << "who asks what is stored sees it, too";
    handler.CountSecond();
    EXPECT_EQ(handler.local_second, 1) << "no more is counted once there are enough";
    EXPECT_EQ(LifeAddCounter::TimerText(30, 0, 1), "Max");
    // 19 minutes and 60 seconds, that is the full twenty minutes, shown before anything has
    // elapsed.
    EXPECT_EQ(LifeAddCounter::TimerText(29, 0, 0), "19:60");

    // Set by hand, so that the check below can tell that even a list too short to be used stops
    // the counting.
    handler.life_counting = true;
    LifeCalculateHandler::SetLifeInfo("0;5;1");
    EXPECT_EQ(handler.local_life, 30) << "too short a list changes nothing";
    EXPECT_FALSE(handler.life_counting);
}

TEST_F(ManagersTest, EveryItemHasItsIcon) {
    const auto& icons = InventoryManager::Inventories();
    EXPECT_EQ(icons.size(), 109u);
    EXPECT_EQ(icons.front().IconAddress, "ItemSprite/PhoenixBlood");
    // First and last entry together pin the order of the table as well as its length.
    EXPECT_EQ(icons.back().IconAddress, "ItemSprite/Item_Icon_0605");
    for (const Inventory& item : icons) EXPECT_TRUE(Pictures::Exists(item.IconAddress)) << item.IconAddress;
}

TEST_F(ManagersTest, ANewMonsterIsListedWhereverItsPlaceIs) {
    // Place 9 leaves a gap behind 1. The manager added later must look beyond the first empty
    // place to list both.
    for (const int place : {1, 9}) {
        const auto monster = ItemManager::CreateMonsterItemInfo({.BagIndex = place, .MonsterNo = 7, .Level = 1});
        // No serial numbers were given; they are filled in when the monster is created.
        EXPECT_EQ(monster->SkillSerialNumbers, (std::vector{21, 22, 23}));
    }
    auto& manager = NewObject().Add<ItemManager>();
    EXPECT_EQ(manager.monster_items.size(), 2u);

    int told = 0;
    ItemManager::MonsterUpdated().Subscribe(manager, [&](const ItemManager::Monster&) { ++told; });
    // Index 1 of the list is the monster at place 9. Its change is stored and announced by the
    // static update, once.
    manager.monster_items[1]->Level = 5;
    ItemManager::UpdateMonsterItemInfo(manager.monster_items[1]);
    EXPECT_EQ(GetMonsterItem(9)->Level, 5);
    EXPECT_EQ(told, 1);
}
