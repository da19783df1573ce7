// What an impatient player does while the server's answer is still on its way.

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "combat/CharacterCore.h"
#include "combat/Talents.h"
#include "core/DataStorageHandler.h"
#include "home/RoomManager.h"
#include "net/URLCommon.h"
#include "platform/draw/DrawList.h"
#include "platform/draw/Drawable.h"
#include "platform/engine/Engine.h"
#include "platform/ui/Button.h"
#include "platform/ui/PointerRouting.h"
#include "play/GoBetween.h"
#include "play/NewPlayer.h"
#include "protocol/ItemNumbers.h"
#include "protocol/Lives.h"
#include "protocol/MonsterCare.h"
#include "protocol/replies/Monsters.h"
#include "rewards/GetItem.h"
#include "ruler/OwnedTreasure.h"
#include "screens/missions/MissionHandler.h"
#include "screens/monsters/bag/ItemInfoPopup.h"
#include "screens/monsters/bag/MonsterInfo.h"
#include "screens/monsters/bag/NewMonster.h"
#include "screens/monsters/growth/ChangePersonalityPopup.h"
#include "screens/monsters/growth/GetMonsterShardPopup.h"
#include "screens/monsters/growth/NoItemPopup.h"
#include "screens/rooms/bag/FloatingBagManager.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

// kTreasure is the treasure whose pieces the constructor gives and whose level the merging test
// reads. kNewKinds is the number under which WhoeverIsSummonedIsSeen finds its entry in the
// achievements list.
constexpr int kTreasure = 1, kNewKinds = 320;  // an achievement

/// A player with two monsters and what they need to grow.
class SlowServer : public testing::Test {
protected:
    // Prepare has to come first, because Shard() in the list below reads the number of the monster
    // at bag index 1.
    SlowServer() {
        NewPlayer::Prepare(player);
        auto& gifts = Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        // Each item starts at 200, and the tests count from there: after one potion or one hammer
        // they expect 199.
        for (const int item : {13, ItemNumbers::kDrawTicket, ItemNumbers::kMonsterPotion, ItemNumbers::kTalentStar,
                               OwnedTreasure::ItemOf(kTreasure), Shard(), 5001, 5002, 5005, ItemNumbers::kFirstHammer})
            gifts.PHP_SetItem(item, 200);
        Scenes::Root().AddChild("Coins").Add<CurrencyManager>().AddCoin(100'000, 99);
        player.Frames(3);
    }

    // An ASSERT that fails leaves the test before LetAnswersCome. Without this line the held
    // request would go on looping while between and player are being destroyed.
    ~SlowServer() override { isHeld = false; }

    void Open(const char* scene, std::initializer_list<const char*> buttons = {}) {
        player.GoTo(scene);
        player.Seconds(1);
        for (const char* button : buttons) {
            player.Tap(button);
            player.Seconds(0.7f);
        }
    }

    /// Time goes on while answers are out.
    static void Wait(float seconds) {
        // Frames are tied to the real clock here, because the GoBetween handlers sleep in real
        // time. The due time grows in fixed steps of 16,667 µs, so after a slow frame the next
        // ones catch up: Wait(0.5f) is about 30 frames in half a second.
        auto due = std::chrono::steady_clock::now();
        for (float left = seconds; left > 0; left -= 1.0f / 60) {
            Engine::Frame(1.0 / 60);
            std::this_thread::sleep_until(due += std::chrono::microseconds(16'667));
        }
    }
    static Vec2 Middle(const SceneObject& object) {
        // The first draw item that belongs to the object supplies the transform into layout
        // coordinates, in which presses are injected. If nothing of the object is drawn, the
        // centre of its box is returned in world coordinates instead.
        for (const DrawItem& item : DrawList::Collect())
            if (item.drawable->Object().IsWithin(object))
                return item.state.toLayout * (object.World() * object.Box().Centre());
        return object.World() * object.Box().Centre();
    }
    /// The uppermost button of that name. False when there is none, or something lies over it.
    static bool Touch(std::string_view name) {
        for (const Button* button : Scenes::FindShown<Button>()) {
            const Vec2 place = Middle(button->Object());
            const SceneObject* hit = PointerRouting::HitAt(place);
            // The hit at the button's middle must lie within that same button. A covered button is
            // passed over, and the search goes on to another one of the same name.
            if (button->Object().name != name || !hit || !hit->IsWithin(button->Object())) continue;
            // Frames run while the finger is down and after it has left, so one touch takes about
            // 0.1 s. Tests that measure the time between touches have to add this.
            Input::InjectPress(place);
            Wait(0.06f);
            Input::InjectRelease(place);
            Wait(0.04f);
            return true;
        }
        return false;
    }
    /// Two clicks 80 ms apart.
    void TouchTwice(const char* name) {
        // The place is taken once, before the first click. The second click therefore lands on the
        // same spot even if the first has closed or moved the button, and hits whatever is there
        // by then.
        const Vec2 place = Middle(player.Find(name));
        for (int tap = 0; tap < 2; ++tap) {
            Input::InjectPress(place);
            player.Frames(3);
            Input::InjectRelease(place);
            player.Frames(2);
        }
        player.Seconds(1);
    }

    void FarAway(int milliseconds) {
        // The delay comes before the question is passed on, so the server itself acts late.
        // HoldAnswers does it the other way round. Setting between anew replaces the go-between
        // that was there before.
        between.emplace(player.Server(), [milliseconds](const std::string&, const GoBetween::Ask& ask) {
            std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
            return ask();
        });
    }
    /// The server does at once what it is asked for; the game hears of it when LetAnswersCome is called.
    void HoldAnswers(std::string_view operation = "") {
        isHeld = true;
        // Paths that don't contain the operation get their answer at once. The handler keeps a
        // view of that text, not a copy, so callers must pass something that outlives the
        // go-between, such as a literal.
        between.emplace(player.Server(), [this, operation](const std::string& path, const GoBetween::Ask& ask) {
            // Asking before waiting is what these tests rest on: the server has already taken the
            // potion or raised the level while the game still shows the old state.
            const auto answer = ask();
            while (isHeld && path.find(operation) != std::string::npos)
                std::this_thread::sleep_for(std::chrono::milliseconds(2));
            return answer;
        });
    }
    void LetAnswersCome() {
        isHeld = false;
        // The held requests look at the flag every 2 ms of real time, so real time must pass first
        // for the answers to arrive. The two seconds after that let windows open, close or fill.
        Wait(0.5f);
        player.Seconds(2);
    }

    void Summon(int shard) {
        // This goes past the screens and enters the new monster into the local bag by hand from
        // the reply. It must be called before FarAway or HoldAnswers, since it waits no more than
        // three frames for the answer.
        ServerRequest(URLCommon::URL_SetMonsterItemComposition, {{"item_id", std::to_string(shard)}})
            .Success([](const ServerReply& reply) {
                ItemManager::CreateMonsterItemInfo(*JsonConverter::GetMonsterItem(reply[MonstersForItems::Monsters]));
            })
            .Send(*Scenes::Find<GetItemHandler>());
        player.Frames(3);
    }

    static std::shared_ptr<MonsterItem> First() { return GetMonsterItem(1); }
    static int Shard() { return ItemNumbers::kShards + First()->MonsterNo; }
    static void StandAtHome() {
        // A floor's layout is five places of "monster number,bag index", and "-1,-1" is an empty
        // one. The first monster, bag index 1, gets the first place.
        SetIdleModeRoomMonsterInfo(0, fmt::format("{},1;-1,-1;-1,-1;-1,-1;-1,-1", First()->MonsterNo));
    }
    static int TimesAtHome(int bagIndex) {
        int times = 0;
        // The added semicolon closes the last entry, so that it is found like the others. Comma
        // and semicolon around the index keep 1 apart from 11 and from -1: in "14,1;-1,-1;" the
        // text ",1;" occurs once.
        const std::string layout = GetIdleModeRoomMonsterInfo(0) + ';', entry = fmt::format(",{};", bagIndex);
        for (auto at = layout.find(entry); at != std::string::npos; at = layout.find(entry, at + 1)) ++times;
        return times;
    }
    /// The first monster lies wounded in the home dungeon's bag, which is open.
    void WoundTheFirst() {
        // The layout is set before the scene is opened, so that the monster has a body in the
        // rooms from which health can be taken.
        StandAtHome();
        Open("GameScene");
        CharacterCore* monster = RoomManager::Instance()->GetCharacterCoreInRooms(*First());
        monster->LoseHealth(monster->baseAbility.MaxHealthpoint / 2, nullptr);
        for (const char* button : {"Bag", "Place1", "Monster2"}) {
            player.Tap(button);
            player.Seconds(0.7f);
        }
    }

    // The order of these three matters: members are destroyed from the last to the first, so the
    // go-between goes before the flag that its handler reads and before the player whose server it
    // was given.
    Player player{"Showroom", true};
    std::atomic<bool> isHeld = false;
    std::optional<GoBetween> between;
};

}  // namespace

TEST_F(SlowServer, OnePotionHealsOneMonster) {
    WoundTheFirst();
    TouchTwice("Monster1");
    HoldAnswers();
    ASSERT_TRUE(Touch("Yes"));
    Wait(0.47f);  // until the question is gone
    // The tap itself must land, but it may not bring up the question again while the first answer
    // is out.
    ASSERT_TRUE(Touch("Monster1")) << "the card still says that it rests";
    Wait(0.2f);
    EXPECT_FALSE(Touch("Yes")) << "it asks again";
    // The second monster is wounded through a copy that is then stored, and its healing is
    // requested directly, as if its question had been open as well. With the first potion still
    // under way this must do nothing: 200 potions become 199, and the monster stays below full
    // health.
    MonsterItem other = *GetMonsterItem(2);
    other.HealthPointRate = 0.5f;
    SetMonsterItem(other, true);
    FloatingBagManager::Instance()->PHP_SetMonsterItemListHPFull({GetMonsterItem(2)}, MonsterCare::kHealOne, {});
    LetAnswersCome();
    EXPECT_EQ(GetItemValue(ItemNumbers::kMonsterPotion), 199);
    EXPECT_EQ(TimesAtHome(1), 1);
    EXPECT_LT(GetMonsterItem(2)->HealthPointRate, 1) << "two thumbs have opened a question for each";
}

/// The player closes the game while the answer is still out.
TEST_F(SlowServer, APotionThatWasPaidForHeals) {
    WoundTheFirst();
    TouchTwice("Monster1");
    HoldAnswers("set_monster_hpfull");
    ASSERT_TRUE(Touch("Yes"));
    Wait(0.3f);
    // The server has healed the monster by now, since the answer is held back after the question
    // was passed on. Clearing the flag lets the waiting request end, so that Restart doesn't meet
    // it.
    isHeld = false;
    player.Restart();
    player.WaitForShown("Start");
    EXPECT_EQ(GetItemValue(ItemNumbers::kMonsterPotion), 199);
    EXPECT_EQ(First()->HealthPointRate, 1);
}

/// Whoever sees no new lives yet opens the same window again.
TEST_F(SlowServer, LivesArePaidForOnce) {
    Scenes::Find<CurrencyManager>()->AddDiamond(1000, 99);
    player.Frames(3);
    Open("MainScene");
    const int diamonds = GetCurrencyDiamond();
    player.SetDistance(1.5f);
    for (int time = 0; time < 2; ++time) {
        player.TapAt(Middle(player.Find("Canvas/Header/LifeCounter/Plus")));
        player.Seconds(0.4f);
        // In the second round the offer may be missing or may be there to tap. Both are fine, as
        // long as the price is taken once in the end.
        if (player.Sees("DiamondsButton")) player.Tap("DiamondsButton");
        player.Seconds(0.4f);
    }
    player.Seconds(4);
    EXPECT_EQ(GetCurrencyDiamond(), diamonds - Lives::kDiamondsForAnOffer);
}

TEST_F(SlowServer, EveryTapInTheHomeDungeonsBagCounts) {
    for (const int shard : {5001, 5002, 5005}) Summon(shard);
    Open("GameScene", {"Bag"});
    FarAway(150);
    for (int monster = 1; monster <= 5; ++monster) {
        // With the 0.1 s of the touch itself, the taps come 0.33 s apart, while each request is
        // delayed by 150 ms. Each of the five, two from the start and three summoned, must stand
        // in the layout exactly once, neither lost nor placed twice.
        ASSERT_TRUE(Touch(fmt::format("Monster{}", monster)));
        Wait(0.23f);
    }
    Wait(1.5f);
    for (int monster = 1; monster <= 5; ++monster) EXPECT_EQ(TimesAtHome(monster), 1) << "monster " << monster;
}

/// "Level up", the cross, and "Strengthen" again before the answer is there.
TEST_F(SlowServer, AWindowThatWasOpenedMeanwhileShowsWhatHasGrown) {
    StandAtHome();
    Open("MonsterInfoScene", {"MonsterCard", "Grow"});
    player.Drag("Bar", {400, 0});
    HoldAnswers();
    Touch("Raise");
    Touch("Close");
    Wait(0.5f);
    // This second window is built while the game still knows the old level. It has to follow when
    // the answer arrives, and at level 10 that means offering "Break".
    ASSERT_TRUE(Touch("Grow"));
    LetAnswersCome();
    ASSERT_EQ(First()->Level, 10);
    EXPECT_TRUE(player.Sees("Break")) << "the window shows the level of before";
    Open("GameScene");
    EXPECT_TRUE(RoomManager::Instance()->GetCharacterCoreInRooms(*First()));
}

TEST_F(SlowServer, WhoGrowsWhileThePlayerIsAtHomeStaysThere) {
    StandAtHome();
    Open("MonsterInfoScene", {"MonsterCard", "Grow"});
    player.Drag("Bar", {100, 0});
    HoldAnswers();
    Touch("Raise");
    // The rooms are filled while the answer is still out, so the monster's body starts with the
    // old level. The answer must bring it the new one without taking it out of the room.
    Scenes::Load("GameScene");
    Wait(0.5f);
    LetAnswersCome();
    ASSERT_GT(First()->Level, 1);
    const CharacterCore* monster = RoomManager::Instance()->GetCharacterCoreInRooms(*First());
    ASSERT_TRUE(monster);
    EXPECT_EQ(monster->MonsterItem->Level, First()->Level);
}

TEST_F(SlowServer, ADoubleTapRaisesOnceAndAsksNothing) {
    // Adding the difference, which may be negative, leaves exactly 1000 coins. If the second click
    // counted, it would find too few and open NoItemPopup.
    CurrencyManager::Instance()->AddCoin(1000 - GetCurrencyCoin(), 99);
    player.Frames(2);
    Open("MonsterInfoScene", {"MonsterCard", "Grow"});
    player.Drag("Bar", {600, 0});
    TouchTwice("Raise");  // the first takes all coins
    EXPECT_GT(First()->Level, 1);
    EXPECT_FALSE(Scenes::Find<NoItemPopup>());
    Open("MonsterInfoScene", {"MonsterCard", "Third"});
    TouchTwice("Raise");
    // There is enough for a second raise here, so a second click that counted would show as level
    // 3.
    EXPECT_EQ(First()->SkillLevels[2], 2);
}

TEST_F(SlowServer, AMergedTreasureIsntOfferedForMergingAgain) {
    Open("DruvanInfoScene", {"TreasureCell"});
    HoldAnswers();
    Touch("Merge");
    Touch("Close");
    Wait(0.5f);
    ASSERT_TRUE(Touch("TreasureCell"));
    // The result isn't checked, because the button may rightly be gone. What counts is the level
    // after the answer and that "Merge" is no longer offered.
    Touch("Merge");
    LetAnswersCome();
    EXPECT_EQ(OwnedTreasure::Of(kTreasure).level, 0);
    Touch("Close");
    player.Seconds(1);
    EXPECT_FALSE(player.Sees("Merge")) << "it would take more pieces";
}

/// He leaves the page at once, and is back before the answer.
TEST_F(SlowServer, ATalentCanBeRaisedAfterARollThatNobodySaw) {
    SetHasUnlockTalent();
    Open("DruvanInfoScene", {"TalentsTab"});
    HoldAnswers();
    Touch("Roll");
    Scenes::Load("DruvanInfoScene");
    Wait(0.5f);
    Touch("TalentsTab");
    // This second roll comes while the first is unanswered and must not count, so the sum is 1.
    // The roll after the answer must count again, which shows that the block is lifted.
    Touch("Roll");
    LetAnswersCome();
    ASSERT_EQ(Talents::Stored().Sum(), 1);
    player.Tap("Roll");
    player.Frames(2);
    EXPECT_EQ(Talents::Stored().Sum(), 2);
}

/// "Summon", and at once the cross.
TEST_F(SlowServer, WhoeverIsSummonedIsSeen) {
    Open("MainScene");
    const auto met = [] {
        return MissionLists::Find(MissionHandler::Instance()->achievements_info_list, kNewKinds)->NowValue;
    };
    const int before = met();
    for (const char* button : {"ItemBag", "MonsterShard", "ItemSlot", "Merge"}) {
        player.Tap(button);
        player.Seconds(1);
    }
    HoldAnswers();
    Touch("Merge");
    Touch("Close");
    LetAnswersCome();
    // The window that asked is closed by now, so the answer itself has to bring up the new
    // monster.
    EXPECT_TRUE(Scenes::Find<NewMonster>());
    EXPECT_GT(met(), before) << "the missions hear of it, too";
}

/// What opens only with the answer must show at once that it was tapped.
TEST_F(SlowServer, ATappedButtonIsDarkerUntilItsAnswerIsThere) {
    // The button is applied to a fresh draw state, whose light then shows how bright it would be
    // drawn. Below 1 it is darkened.
    const auto light = [this](std::string_view name) {
        DrawState state;
        player.Find(name).Get<Button>()->Apply(state);
        return state.light;
    };
    const auto expectDarker = [&](const char* button, const char* held) {
        HoldAnswers(held);
        EXPECT_TRUE(Touch(button)) << button;
        Wait(0.5f);
        EXPECT_LT(light(button), 1) << button;
        LetAnswersCome();
    };
    SetPremiumPass(true);  // no video comes before the lives
    SetLifeAdsQuantity(1);
    Open("MainScene");
    player.TapAt(Middle(player.Find("Canvas/Header/LifeCounter/Plus")));
    player.Seconds(0.7f);
    expectDarker("AdsButton", "");
    SetHasPlayerChosenInitialMonster();
    NewPlayer::PlaceMonster();
    Open("MainScene");
    expectDarker("MainBattle", "");
    Open("GachaScene_New");
    expectDarker("OneGachaBtn", "");
    Open("GameScene_MainBattle");
    expectDarker("Start", "life_info");  // the second thing it asks for
}

/// Each is closed before the answer is there, and opened again.
TEST_F(SlowServer, WindowsThatWereOpenedMeanwhileShowWhatIsLeft) {
    // Uses something, closes the window and opens it again, all before the answer. The window then
    // on screen isn't the one that asked, yet it must show the state after the answer.
    const auto useAndReopen = [this](const char* use, const char* open) {
        HoldAnswers();
        Touch(use);
        Touch("Close");
        Wait(0.5f);
        if (open) ASSERT_TRUE(Touch(open));
        Wait(0.05f);
        Touch("HammerSlot");  // the same one again, where there is one
        LetAnswersCome();
    };
    // A second monster of the first one's kind serves as material: the two from the start and this
    // one make three, and two are left once it is dismissed.
    Summon(Shard());
    Open("MonsterInfoScene", {"MonsterCard", "First", "MoreShards", "All"});
    // Raises by hand the signal that an answer was stored. The window may refresh, but the one
    // monster chosen with "All" must stay chosen.
    ServerRequest::Stored().Raise();
    EXPECT_EQ(Scenes::Find<GetMonsterShardPopup>()->SelectSlots.Count(), 1) << "an answer takes his choice away";
    useAndReopen("Confirm", "MoreShards");
    ASSERT_EQ(GetAllMonsterItems().size(), 2u);
    EXPECT_EQ(Scenes::Find<GetMonsterShardPopup>()->Content->ChildCount(), 0) << "nobody is dismissed twice";

    Open("MonsterInfoScene", {"MonsterCard", "Third", "Hammer", "HammerSlot"});
    useAndReopen("Use", "Hammer");
    EXPECT_EQ(player.Find("HammerSlot").FindBelow("Quantity")->Get<Text>()->text, "199");
    EXPECT_TRUE(player.Find("HammerSlot").FindBelow("Now")->IsShown());
    EXPECT_EQ(Scenes::Find<ChangePersonalityPopup>()->SelectHammerID, 0) << "it can't strike twice";

    Open("MainScene", {"ItemBag", "MonsterShard", "ItemSlot", "Merge"});
    useAndReopen("Merge", nullptr);  // the shard's own window opens by itself
    const auto* shard = Scenes::Find<ItemInfoPopup>();
    EXPECT_EQ(shard->GetItemImage->Quantity->text, std::to_string(GetItemValue(shard->item)));
}

/// "Dismiss", "Cancel", and the card of the one that leaves: "To the defenders" would place it.
TEST_F(SlowServer, NoWindowIsLeftOfWhoWasDismissed) {
    Open("MonsterInfoScene", {"QuickDiscard", "MonsterCard"});
    HoldAnswers();
    Touch("DiscardChosen");
    Touch("DiscardBack");
    // The card is opened while the game still counts the monster as owned, so MonsterInfo does
    // appear. Once the answer removes the monster, its window has to go too.
    ASSERT_TRUE(Touch("MonsterCard"));
    EXPECT_TRUE(Scenes::Find<MonsterInfo>());
    LetAnswersCome();
    EXPECT_FALSE(First());
    EXPECT_FALSE(Scenes::Find<MonsterInfo>());
}
