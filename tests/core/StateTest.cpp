/*
 * Checks the stored state behind DataStorageHandler, which lies in Store under text keys and
 * outlives the program. Tests therefore write through the functions and look at the raw keys, or
 * damage the raw keys and read through the functions. Getters may do more than read: several mend
 * or fill in what they find and write it back. Lists are packed into texts with commas and
 * semicolons, and each kind has its own rule for entries that can't be read.
 */
#include <gmock/gmock.h>

#include <numeric>

#include "core/DataStorageHandler.h"
#include "core/PlayerState.h"
#include "core/records/EnemyItem.h"
#include "core/records/MonsterItem.h"
#include "platform/Clock.h"

using namespace DataStorageHandler;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Reduces a list to bag places, which tell the monsters apart since the rest of the records is
// alike. Null entries aren't allowed.
std::vector<int> Places(const std::vector<std::shared_ptr<MonsterItem>>& monsters) {
    std::vector<int> places;
    for (const auto& monster : monsters) places.push_back(monster->BagIndex);
    return places;
}

// A record whose three lists all differ, so that a mix-up between their keys shows. The last day
// of a month with 31 days is chosen on purpose: changing the month alone can make the date
// invalid.
MonsterItem Monster(int place, int number = 7) {
    return {.BagIndex = place,
            .ObtainNo = place,
            .MonsterNo = number,
            .Level = 3,
            .LevelMaxLimit = 20,
            .RemainingSkillPoints = 2,
            .UpgradedSkillPoints = {20, 30, 40},
            .SkillSerialNumbers = {1, 2, 3},
            .SkillLevels = {4, 5, 6},
            .PersonalNo = 9,
            .HealthPointRate = 0.5f,
            .TimeRemaining = 12.5f,
            .RevivalDateTime = *Dates::FromParts({2025, 12, 31, 23, 59, 58})};
}

}  // namespace

class StateTest : public testing::Test {
protected:
    // Must be declared before store: its constructor closes the old store and sets an empty
    // folder, and only then may Store::Player() be asked for.
    PlayerState player;
    Store& store = Store::Player();
};

/// The kinds of values differ in what they take for "on".
TEST_F(StateTest, SwitchesAndFlagsReadWhatOthersStored) {
    EXPECT_FALSE(GetBgmSwitch() || GetPremiumPass() || GetHasTutorialOver());
    // The same 2 is off for the music and on for the pass, while the tutorial is on even with a
    // stored 0. One common way of reading flags would change what players have saved.
    store.SetInt("UserInfo.BgmSwitch", 2);
    store.SetInt("PremiumPass", 2);
    store.SetInt("UserInfo.HasTutorialOver", 0);
    EXPECT_FALSE(GetBgmSwitch());
    EXPECT_TRUE(GetPremiumPass());
    EXPECT_TRUE(GetHasTutorialOver()) << "the key alone counts";
    SetHasPatrolIntroOver();
    // The odd spelling belongs to the key. Correcting it would make the game forget that players
    // have seen the intro.
    EXPECT_TRUE(store.Has("UserInfo.HasPatrolTurtorialOver"));
}

TEST_F(StateTest, KeysAreWhatEarlierVersionsWrote) {
    SetHasUnlockRobberyDifficult(StageType::ROBBERY_COIN, 2);
    SetHasClearHeadHuntingDifficult(4, 1);
    SetHasUnlockTrialDifficult(3, 2);
    SetHeadHuntingEnemyTeam(12, std::vector{3, 5, 5});
    SetPvPThisUserHasWatchAds("ab12", 1, true);
    // This key pads the number to four digits, 0012, unlike the head-hunting stage below, which
    // has a plain 12.
    SetNewEnemyQuantity(12, 4);
    SetChallengeDifficulty("Attack", 2, 1.5f);
    for (const char* key : {"ROBBERY_COIN.Difficult.2.Unlock", "HeadHunting4.Difficult.1.Clear",
                            "Trial3.Difficult.2.Unlock", "PvPUser.ab12.FloorID.1.Info.PvPThisUserHasWatchAds",
                            "NewEnemyQuantity.0012", "ChallengeDifficulty.Attack.2"}) {
        EXPECT_TRUE(store.Has(key)) << key;
    }
    EXPECT_EQ(store.GetText("HeadHuntingStage.12.HeadHuntingEnemyTeam"), "3,5,5");
}

TEST_F(StateTest, TheLifeTimerMendsItself) {
    // Written past the setter, as a damaged store would have it. Reading limits it to 19, the last
    // minute of twenty, and stores the mended value, which the next check reads raw.
    store.SetInt("LifeTimer.Minutes", 25);
    EXPECT_EQ(GetLifeTimerMinutes(), 19);
    EXPECT_EQ(store.GetInt("LifeTimer.Minutes"), 19);
    SetLifeTimerSeconds(60);
    EXPECT_EQ(GetLifeTimerSeconds(), 59);
    SetLifeTimerLifes(-1);
    EXPECT_EQ(GetLifeTimerLifes(), 0);
    SetLifeTimerLifes(45);
    EXPECT_EQ(GetLifeTimerLifes(), 45) << "rewards may go beyond the limit";
}

TEST_F(StateTest, TheFightBeginsAnewWhenTheRulerRises) {
    struct Case {
        int dead, next, fightTimeAfter;
    };
    // The fight time is cleared on the step from a positive dead time to 0 or less. Staying at 0
    // isn't such a step, and 5 to 4 is just the countdown. A negative value is stored as 0.
    for (const auto& [dead, next, fightTimeAfter] : {Case{5, 0, 0}, Case{0, 0, 30}, Case{3, -2, 0}, Case{5, 4, 30}}) {
        // Set directly, so that the setter under test sees this single change.
        store.SetInt("GameProgress.IdleModeDruvanDeadTime", dead);
        SetIdleModeFightTime(30);
        SetIdleModeDruvanDeadTime(next);
        EXPECT_EQ(GetIdleModeFightTime(), fightTimeAfter) << dead << " to " << next;
        EXPECT_EQ(GetIdleModeDruvanDeadTime(), std::max(next, 0));
    }
}

TEST_F(StateTest, EveryDayBeginsAnew) {
    // The first entry names the opponent and floor of the two flags below, which have to be
    // cleared with it. The second can't be read and must not stop the new day.
    const std::vector<std::string> opponents = {"8000001,2", "unreadable"};
    SetPvPUserIDList(opponents);
    SetPvPThisUserHasWatchAds("8000001", 2, true);
    SetPvPThisUserHasUseDiamond("8000001", 2, true);
    SetTrialChallengeCount(0);
    // The pairs stand on both sides of each border: 20 and 21, 30 and 31, 40 and 41.
    for (const auto& [level, offers] : {std::pair{20, 2}, {21, 3}, {30, 3}, {31, 4}, {40, 4}, {41, 5}}) {
        SetDruvanLevel(level);
        BeginDay();
        EXPECT_EQ(GetLifeDiamondQuantity(), offers) << level;
    }
    EXPECT_EQ(GetTrialChallengeCount(), 2);
    EXPECT_FALSE(GetPvPThisUserHasWatchAds("8000001", 2) || GetPvPThisUserHasUseDiamond("8000001", 2));
    EXPECT_THAT(GetPvPUserIDList(), IsEmpty());
}

TEST_F(StateTest, AMissingStampIsNow) {
    const auto now = *Dates::FromParts({2025, 3, 1, 10, 20, 30});
    // The 700 milliseconds must vanish, since stamps are kept in whole seconds.
    Clock::Stopped clock(now + std::chrono::milliseconds(700));
    EXPECT_EQ(GetLocalPreviousDruvanDeadTimeRemainingDateTime(), now);
    clock.Advance(std::chrono::hours(1));
    // An hour later the answer is the same, so the first reading must have stored its stamp and
    // not just returned the time.
    EXPECT_EQ(GetLocalPreviousDruvanDeadTimeRemainingDateTime(), now);
    // One impossible part makes the whole stamp count as missing, and the current time takes its
    // place.
    store.SetInt("LocalPreviousDruvanDeadTimeRemainingDateTime.Month", 13);
    EXPECT_EQ(GetLocalPreviousDruvanDeadTimeRemainingDateTime(), now + std::chrono::hours(1))
        << "as if there were none";
}

TEST_F(StateTest, RoomsHaveTheirDefaults) {
    // Stored numbers of 0 or less count as no room, and the default of room 1 is used.
    for (const int stored : {0, -3}) {
        SetIdleModeRoomID(1, stored);
        EXPECT_EQ(GetIdleModeRoomID(1), 5);
    }
    EXPECT_EQ(GetMainBattleModeRoomMonsterInfo(1), "");
    // What an empty room looks like differs between modes: an empty text for the main battle, a
    // filled pattern for the trial.
    EXPECT_EQ(GetTrialModeRoomMonsterInfo(1), kEmptyRoomMonsterInfo);
    EXPECT_EQ(GetTrialModeRoomStandBasePositionInfo(2), "0,-42.3;-2.5,-41;2.5,-41;-3.2,-39.2;3.2,-39.2");
    // Reading room 2 has written its default into the store. Room 3 has none, so reading it gives
    // an empty text and leaves no key.
    EXPECT_TRUE(store.Has("Room.2.trial_standbase_pos_info"));
    EXPECT_EQ(GetTrialModeRoomStandBasePositionInfo(3), "");
    EXPECT_FALSE(store.Has("Room.3.trial_standbase_pos_info"));
}

TEST_F(StateTest, AMonsterComesBackAsItWas) {
    const auto monster = Monster(7);
    SetMonsterItem(monster, true);
    EXPECT_EQ(*GetMonsterItem(7), monster);

    // With false, the record counts as the server's word: the level is taken, but HealthPointRate
    // and RevivalDateTime keep the device's values, although the record brings others.
    auto fromServer = monster;
    fromServer.Level = 4;
    fromServer.HealthPointRate = 1;
    fromServer.RevivalDateTime = Dates::kMinimum;
    SetMonsterItem(fromServer, false);
    EXPECT_EQ(GetMonsterItem(7)->Level, 4);
    EXPECT_EQ(GetMonsterItem(7)->HealthPointRate, 0.5f) << "health and rest are this device's";
    EXPECT_EQ(GetMonsterItem(7)->RevivalDateTime, monster.RevivalDateTime);
}

TEST_F(StateTest, DamagedMonstersAreMendedAndNeverHideTheOthers) {
    for (const int place : {1, 2, 4, 9}) SetMonsterItem(Monster(place), true);
    // The search goes up to this place. The gap at 3 must not end it, and 9 lies beyond it and
    // isn't found.
    SetMonsterItemsMaxBagIndex(5);
    // Done after storing, as SetMonsterItem would write over it. The lists are mended differently:
    // an empty one gets 1s, one bad number replaces all serial numbers, and a short list keeps its
    // 30 and is filled up with 20s.
    store.SetText("MonsterItem.0002.SkillLevel", "");
    store.SetText("MonsterItem.0002.SkillSerialNumber", "4,x");
    store.SetText("MonsterItem.0002.UpgradedSkillPoint", "30");
    // Turns the stored 31 December into 31 April. The day falls back to 1, and the monster stays
    // in the list.
    store.SetInt("MonsterItem.0002.RevivalDateTime.Month", 4);
    const auto monsters = GetAllMonsterItems();
    ASSERT_THAT(Places(monsters), ElementsAre(1, 2, 4));
    EXPECT_THAT(monsters[1]->SkillLevels, ElementsAre(1, 1, 1));
    EXPECT_THAT(monsters[1]->SkillSerialNumbers, ElementsAre(21, 22, 23));
    EXPECT_THAT(monsters[1]->UpgradedSkillPoints, ElementsAre(30, 20, 20));
    EXPECT_EQ(Dates::ToParts(monsters[1]->RevivalDateTime).day, 1) << "there is no 31 April";
}

TEST_F(StateTest, ARemovedMonsterLeavesItsRooms) {
    SetMonsterItem(Monster(2), true);
    // Each entry is a monster's number and its bag place, and -1,-1 is an empty place. Both
    // entries have number 7, so only the bag place can tell which one to remove.
    SetIdleModeRoomMonsterInfo(0, "7,3;7,2;-1,-1");
    SetIdleModeRoomMonsterInfo(1, "7,2;-1,-1");
    SetRobberyModeRoomMonsterInfo(2, "7,2");
    RemoveMonsterItem(Monster(2));
    EXPECT_EQ(GetMonsterItem(2), nullptr);
    // The entry is emptied where it stood, so the others keep their positions in the room.
    EXPECT_EQ(GetIdleModeRoomMonsterInfo(0), "7,3;-1,-1;-1,-1");
    EXPECT_EQ(GetIdleModeRoomMonsterInfo(1), "7,2;-1,-1") << "only the first";
    // The robbery rooms are searched separately; the find in idle room 0 doesn't end the removal.
    EXPECT_EQ(GetRobberyModeRoomMonsterInfo(2), "-1,-1");
}

TEST_F(StateTest, HeroesAreListedWithTheSkillsOfTheirKind) {
    SetEnemyItem({3, 1, 44, 0, 8});
    ASSERT_EQ(GetAllEnemyItems().size(), 1u);
    EXPECT_THAT(GetAllEnemyItems()[0]->SkillSerialNumbers, ElementsAre(21, 27, 83));
    EXPECT_THAT(GetAllEnemyItems()[0]->SkillLevels, ElementsAre(5, 10, 10));
    EXPECT_EQ(EnemyItem::GetNewBagIndex(), 1);
    // A damaged quantity must not make the game create two billion cards.
    SetNewEnemyQuantity(44, std::numeric_limits<int>::max());
    EXPECT_LE(GetNewEnemyQuantity(44), 10'000) << "each of them gets a card";

    EXPECT_THAT(GetEnemyItemList(""), IsEmpty());
    // Despite its name, GetEnemyItemList replaces the stored heroes by those in the text. The 5
    // lacks its quantity, and this must be noticed before the old heroes are deleted.
    EXPECT_ANY_THROW(GetEnemyItemList("3,2;5"));
    EXPECT_EQ(GetEnemyQuantity(44), 1) << "a bad list deletes nothing";
    // Two of hero 3 and one of hero 5 make three entries. Hero 44 isn't in the list and is gone
    // afterwards.
    EXPECT_EQ(GetEnemyItemList("3,2;5,1").size(), 3u);
    EXPECT_EQ(GetEnemyQuantity(44), 0);
    EXPECT_EQ(GetEnemyItemsMaxBagIndex(), 3);
}

TEST_F(StateTest, ItemsAndFloors) {
    EXPECT_EQ(GetItemValue(26), 0);
    EXPECT_EQ(GetMaxFloor(), 1);
    SetItemDictionary({{201, 1}, {13, 120}});
    // The exact text matters, since stored dictionaries must stay readable: numbers become quoted
    // keys in ascending order.
    EXPECT_EQ(store.GetText("ItemsDictionaryJSONString"), R"({"13":120,"201":1})");
    EXPECT_EQ(GetItemValue(13), 120);
    EXPECT_EQ(GetMaxFloor(), 2);

    EXPECT_EQ(GetItemInfo(24).InventoryNo, 24) << "an item that nobody described";
    // The x in the place of GetUnitType becomes 0 without shifting the fields behind it, and the
    // comma at the end does no harm.
    SetItemInfo(Inventory("24,Ticket,Opens a hunt,3,x,5,6,7,"));
    EXPECT_EQ(GetItemInfo(24).InventoryName, "Ticket");
    EXPECT_EQ(GetItemInfo(24).GetUnitType, 0);
    EXPECT_EQ(GetItemInfo(24).GetTypeList, 7);
}

TEST_F(StateTest, TreasuresTravelWithAnotherNumber) {
    // The number travels as 505 but is stored and looked up as 5, that is less 500. The same
    // offset shows in the ID of 500 for treasure 7, which was not stored.
    SetTreasureDynamicInfo(Treasure("505,4,3"));
    EXPECT_EQ(store.GetText("Treasure.5.Dynamic"), "5,4,3");
    EXPECT_EQ(GetTreasure(5).ID, 5);
    EXPECT_EQ(GetTreasure(5).Level, 3);
    EXPECT_EQ(GetTreasure(7).ID, 500);

    // Two entries for each room, the one for true first: room 1 with true is entry 2, the 5. Room
    // 2 with false is entry 5, the x, and room 3 lies past the end; both give -1.
    SetEquipTreasure("3,0,5,0,0,x");
    EXPECT_EQ(GetRoomTreasureInfo(1, true), 5);
    EXPECT_EQ(GetRoomTreasureInfo(0, false), 0);
    EXPECT_EQ(GetRoomTreasureInfo(2, false), -1);
    EXPECT_EQ(GetRoomTreasureInfo(3, true), -1);
    // Three entries are too few, so even the readable 3 in front isn't used.
    SetEquipTreasure("3,0,5");
    EXPECT_EQ(GetRoomTreasureInfo(0, true), -1);
}

TEST_F(StateTest, TheChosenStageReachesTheNextSceneWithItsCharacters) {
    EXPECT_EQ(GetLoadingBossBattleStageInfo(), nullptr);
    Stage stage;
    stage.StageType = StageType::CHALLENGE_BATTLE_HARD;
    stage.RoomNoArray = {3, 5};
    // The first entry keeps its null pointer and the second gets a hero, so both kinds must
    // survive the way through the store.
    stage.SpawnEnemyInfos.resize(2);
    stage.SpawnEnemyInfos[1].enemyItem = std::make_shared<EnemyItem>(44, 8);
    SetLoadingBossBattleStageInfo(stage);
    const auto loaded = GetLoadingBossBattleStageInfo();
    ASSERT_TRUE(loaded);
    EXPECT_EQ(loaded->StageType, StageType::CHALLENGE_BATTLE_HARD);
    EXPECT_EQ(loaded->RoomNoArray, stage.RoomNoArray);
    EXPECT_EQ(loaded->SpawnEnemyInfos[0].enemyItem, nullptr);
    // Compared by value: the hero is read anew and needn't be the same object.
    EXPECT_EQ(*loaded->SpawnEnemyInfos[1].enemyItem, *stage.SpawnEnemyInfos[1].enemyItem);
}

TEST_F(StateTest, ListsInTexts) {
    store.SetText("PvPUserIDList", "a1,0;;b2,1");
    EXPECT_THAT(GetPvPUserIDList(), ElementsAre("a1,0", "b2,1"));
    // Fewer entries than the array has places; the sum of 2 shows that the remaining ones are
    // false.
    store.SetText("PlayTutorialAnimation", "1,0,1");
    const auto pending = GetPlayTutorialAnimation();
    EXPECT_TRUE(pending[0] && pending[2]);
    EXPECT_EQ(std::accumulate(pending.begin(), pending.end(), 0), 2);

    EXPECT_THAT(GetEventInfoList(), IsEmpty());
    // An event has eight fields. The first has a ninth, which is ignored, and an unreadable type,
    // which becomes 0. The empty piece between the semicolons is dropped, but the second event,
    // one field short, keeps its place as an empty record.
    store.SetText("EventList", "1,x,r,s,e,w,banner.png,icon.png,more;;2,3,r,s,e,w,b;");
    const auto events = GetEventInfoList();
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0].EventType, 0);
    EXPECT_EQ(events[0].HeadHuntEventUIString, "icon.png");
    EXPECT_EQ(events[1].EventID, 0) << "too short to be read";
    SetEventInfoList(events);
    // Writing ends every event with a semicolon and gives the empty one all eight fields, so it
    // can be read back.
    EXPECT_EQ(GetEventInfoString(), "1,0,r,s,e,w,banner.png,icon.png;0,0,,,,,,;");
}

TEST_F(StateTest, TheRulersLevels) {
    EXPECT_EQ(GetDruvanEachLevelTotalExp(1), 0);
    EXPECT_EQ(GetDruvanEachLevelTotalExp(2), 40);
    EXPECT_EQ(GetDruvanEachLevelTotalExp(100), 255468608);
    // Past the last level the total is 0, the same as for level 1, so a 0 alone doesn't tell
    // whether a level exists.
    EXPECT_EQ(GetDruvanEachLevelTotalExp(101), 0);
}
