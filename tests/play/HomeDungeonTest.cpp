/*
 * Plays the home dungeon through a simulated player who taps named buttons, drags at layout
 * coordinates and lets frames or seconds pass, then judges the result by the rooms, the stored
 * data and now and then the server. The fixture stores a small possession and enters GameScene
 * before each test. Many tests then fill the stand bases through the bag, open the gate with Start
 * and shut it with Stop. Rooms can be rebuilt along the way, so the helpers look floors and bases
 * up again on each call.
 */
#include <gtest/gtest.h>

#include <set>

#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "core/records/JsonConverter.h"
#include "home/IdleModeSpawnEnemyHandler.h"
#include "home/RoomManager.h"
#include "modes/GameCoreSystem.h"
#include "net/URLCommon.h"
#include "platform/Clock.h"
#include "platform/animation/Animator.h"
#include "platform/draw/Camera.h"
#include "platform/engine/Engine.h"
#include "platform/ui/Button.h"
#include "platform/ui/PointerRouting.h"
#include "play/NewPlayer.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/DruvanCharacterCore.h"
#include "rooms/Room.h"
#include "rooms/traps/Trap.h"
#include "screens/rooms/editor/EditRoom.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"
#include "screens/rooms/traps/TrapSlot.h"
#include "wallet/CurrencyManager.h"

using namespace DataStorageHandler;

namespace {

/// A player with two monsters who stands in the home dungeon for the first time.
class HomeDungeonPlay : public testing::Test {
protected:
    HomeDungeonPlay() {
        NewPlayer::Prepare(player);
        // Room items are numbered 600 plus the room's SerialNo: buying Type4 below ends with item
        // 604 and SerialNo 4. The player therefore owns types 1 and 5 from the start, and floor 1
        // begins as 5. Item 4 is a trap, of which there are three.
        SetItemDictionary({{200, 1}, {4, 3}, {6, 2}, {601, 1}, {605, 1}});
        SetIdleModeInfoList({{1, {{2, 1}, {4, 1}}, 3}});
        SetIdleLevel(1);
        SetHasUnlockTrap();
        // Comes last, so that the scene starts from the data stored above. A test that changes
        // what is stored for a room afterwards has to enter again, or set the state anew, before
        // the rooms show it.
        Enter();
    }

    void Enter() {
        player.GoTo("GameScene");
        player.Seconds(1);
    }

    // Index 0 is the lowest floor, where the ruler sits; the heroes come in on index 1. An index
    // that doesn't exist throws in at() and ends the test, instead of reading past the end.
    static Room& Floor(std::size_t index) { return *RoomManager::Instance()->Rooms().at(index); }
    static CharacterStandBase& Base(std::size_t index) { return *Floor(0).CharacterStandBases.at(index); }
    // Taps and drags take layout coordinates, while objects and monsters report world positions.
    // The result depends on the camera, so it has to be worked out again once the view has moved
    // to another floor.
    static Vec2 OnScreen(const SceneObject& object) { return Camera::Main()->ToLayout(object.WorldPosition()); }

    /// Through the bag that a tap on a stand base opens.
    void PlaceMonsters() {
        player.TapAt(OnScreen(Base(0).Object()));
        // Only the first base is tapped, yet both get filled: Monster1 goes to Base(0) and
        // Monster2 to Base(1). Tests rely on this when they wound Base(0) and then read
        // GetMonsterItem(1).
        for (const char* monster : {"Monster1", "Monster2"}) {
            player.Seconds(1);
            player.Tap(monster);
        }
        player.Seconds(1);
        player.Tap("CloseBag");
        player.Seconds(1);
    }

    /// Of the first monster.
    float HealthOnServer() {
        // The reply arrives later and is written into this local by reference, so the wait has to
        // stand before the return. Health is a share from 0 to 1, which leaves -1 free to mean
        // that no answer came.
        std::optional<float> health;
        ServerRequest(URLCommon::URL_GetDynamicMonsterItem, {{"bag_index", "-1"}})
            .Success([&](const ServerReply& reply) {
                health = JsonConverter::GetMonsterItemList(reply[3]).front()->HealthPointRate;
            })
            .Send(*RoomManager::Instance());
        player.WaitFor([&] { return health.has_value(); });
        return health.value_or(-1);
    }

    Player player{"Showroom"};
};

}  // namespace

TEST_F(HomeDungeonPlay, MonstersStandWhereTheyWereDragged) {
    // With empty stand bases Start is refused and the state stays at editing. Ok has to clear the
    // answer away before PlaceMonsters can tap the floor.
    player.Tap("Start");
    EXPECT_EQ(GameCoreSystem::Instance()->State(), GameState::IdleMode_Edit) << "nobody guards the dungeon yet";
    player.Tap("Ok");
    player.Seconds(1);
    PlaceMonsters();
    ASSERT_TRUE(Base(0).CharacterCore && Base(1).CharacterCore);
    player.Picture("home-arranging");

    const CharacterCore& monster = *Base(0).CharacterCore;
    // The grip lies 20 above the monster's origin, and the second argument is the way to go, not
    // the goal. The 0.4 allowed below leaves room for the drop to settle on a square of the grid.
    player.DragFrom(OnScreen(monster.Object()) + Vec2{0, 20}, {150, -250});
    const Vec2 dropped = monster.Position();
    EXPECT_NEAR(dropped.x, 1.25f, 0.4f);
    EXPECT_NEAR(dropped.y, -6.4f, 0.4f);
    // Compared exactly, because the stand base has to move along with its monster and not stay
    // behind where it stood.
    EXPECT_EQ(dropped, Base(0).Object().WorldPosition());
    // Aims precisely at the occupied square: the finger starts at the second monster plus 20 and
    // travels the difference of the two, so it ends at the first monster plus 20. The second one
    // has to give way to a neighbouring place.
    player.DragFrom(OnScreen(Base(1).CharacterCore->Object()) + Vec2{0, 20},
                    OnScreen(monster.Object()) - OnScreen(Base(1).CharacterCore->Object()));
    EXPECT_GT(Distance(monster.Position(), Base(1).CharacterCore->Position()), 0.7f) << "a square holds one monster";
    EXPECT_NE(monster.PatrolGridSquare, Base(1).CharacterCore->PatrolGridSquare) << "also in the fight";

    // Press and release are one frame apart with no move between them, so the release position is
    // all that tells of the drag. Unlike the way given to DragFrom, the argument is an absolute
    // layout position.
    const auto dragInOneFrame = [&](Vec2 to) {
        Input::InjectPress(OnScreen(Base(1).CharacterCore->Object()) + Vec2{0, 20});
        player.Frames(1);
        Input::InjectRelease(to);
        player.Frames(2);
        return Base(1).Object().WorldPosition().x;
    };
    EXPECT_LT(dragInOneFrame({-300, 0}), -1) << "a slow machine sees a quick drag in one frame";
    EXPECT_GT(dragInOneFrame({300, -800}), 1) << "also over the buttons";

    player.GoTo("MainScene");
    Enter();
    // The rooms are set up again by Enter, so this reads the stored place and not the one left in
    // memory.
    EXPECT_LT(Distance(Base(0).CharacterCore->Position(), dropped), 0.5f);
}

TEST_F(HomeDungeonPlay, ThePanelOfTypesGrowsOutOfItsButton) {
    player.Tap("Bag");
    player.Seconds(0.7f);
    player.Tap("Types");
    // Short enough to catch the panel halfway: it is already larger than 0.2, not yet 0.9, and
    // still off to the left near its button. Half a second later it has to rest at exactly zero.
    player.Seconds(0.15f);
    const SceneObject& panel = player.Find("Styles");
    EXPECT_GT(panel.Scale().x, 0.2f);
    EXPECT_LT(panel.Scale().x, 0.9f);
    EXPECT_LT(panel.Position().x, -50);
    player.Seconds(0.5f);
    EXPECT_EQ(panel.Position(), Vec2());
    EXPECT_TRUE(PointerRouting::HitAt({0, -300})->IsWithin(panel)) << "the bag hides its words";
    player.Picture("home-types");
    // Clicked on the component itself, so that no time passes before the next check. The panel
    // must still be near its resting place then; a jump to the button would put it 100 or more
    // away.
    player.Find("Close").Get<Button>()->Click();
    EXPECT_LT(panel.Position().Length(), 100) << "it jumps before it shrinks";
    player.TapAt({0, 900});  // beside it, by who can't wait
    player.Seconds(0.6f);
    EXPECT_FALSE(player.Sees("TypeInfo"));
}

TEST_F(HomeDungeonPlay, TrapsAreDraggedOutOfTheirBagAndBack) {
    player.Tap("OpenTraps");
    player.Seconds(1);
    player.Picture("home-traps");
    // Every drag starts at the same slot of the bag. {300, 700} ends at {-112, -200} and {500,
    // 900} at {88, 0}.
    const auto drag = [&](Vec2 way) { player.DragFrom({-412, -900}, way); };
    drag({300, 700});
    drag({500, 900});
    ASSERT_EQ(Floor(0).Traps.size(), 2u);
    EXPECT_EQ(Floor(0).Traps.front()->No, 4);
    // The same goal as the drag before, where a trap already lies. Two of the three pieces are
    // placed, so it isn't a lack of stock that keeps the count at two.
    drag({500, 900});
    EXPECT_EQ(Floor(0).Traps.size(), 2u);
    player.Tap("Ok");
    player.Seconds(1);
    player.Picture("home-traps-set");
    const Vec2 first = OnScreen(Floor(0).Traps.front()->Object());
    // Slot minus trap gives the way back, so the finger lifts over the slot the trap came from,
    // and that takes it off the floor.
    player.DragFrom(first, Vec2{-412, -900} - first);
    EXPECT_EQ(Floor(0).Traps.size(), 1u);
    const auto hint = [&] { return player.Find("TrapHint").Get<Text>()->term.name; };
    EXPECT_EQ(hint(), "GameScene/TrapBack");
    player.Tap("CloseTraps");
    // Less than the second that closing is given further down, so the next tap meets a bag still
    // on its way out. The end of that closing must not hide the bag that was just opened again.
    player.Seconds(0.3f);
    player.Tap("OpenTraps");
    player.Seconds(1);
    EXPECT_TRUE(player.Sees("TrapBag")) << "opened again while it was closing";
    player.Tap("CloseTraps");
    player.Seconds(1);
    EXPECT_FALSE(player.Sees("TrapBag"));
    // One trap still lies on the floor while the stock drops to 0. Stock less what is laid out
    // would be -1, but the slot has to show 0.
    SetItemDictionary({{4, 0}});
    player.Tap("OpenTraps");
    player.Seconds(1);
    EXPECT_EQ(Scenes::FindShown<TrapSlot>().front()->Quantity->text, "0") << "a battle took those that lie here";
    EXPECT_EQ(hint(), "GameScene/NoTraps");
}

TEST_F(HomeDungeonPlay, AnotherRoomIsSeenBoughtAndBuilt) {
    PlaceMonsters();
    player.Tap("Rooms");
    player.Picture("home-rooms-ruler");
    // Buttons count floors from one and Floor() from zero, so Floor2 is Floor(1). Later visits to
    // the editor don't tap it again and rely on that floor still being the one in view.
    player.Tap("Floor2");
    player.Seconds(1);
    // Choosing a type rebuilds the floor at once as a preview. Nothing is kept until SaveRooms, so
    // CancelRooms has to bring back type 5 and the monsters with it.
    player.Tap("Type1");
    EXPECT_EQ(Floor(1).SerialNo, 1);
    player.Seconds(1);
    player.Picture("home-rooms");
    player.Tap("CancelRooms");
    EXPECT_EQ(Floor(1).SerialNo, 5);
    EXPECT_TRUE(Base(0).CharacterCore) << "the monsters are back";

    player.Tap("Rooms");
    player.Tap("NextPage");
    player.Seconds(1);
    player.Tap("Type4");
    player.Seconds(1);
    player.Tap("Yes");
    player.Seconds(1);
    EXPECT_EQ(GetCurrencyCoin(), 2000);
    EXPECT_EQ(GetItemValue(604), 1);
    // The text holds five pairs, one for each possible stand base: the monster's number with a
    // second value, or -1,-1 for an empty one. The monster is put in the fifth, which a room with
    // three bases doesn't have, so saving the room has to empty that pair while keeping the length
    // of five.
    SetMainBattleModeRoomMonsterInfo(1, fmt::format("-1,-1;-1,-1;-1,-1;-1,-1;{},1", GetMonsterItem(1)->MonsterNo));
    player.Tap("SaveRooms");
    EXPECT_EQ(Floor(1).SerialNo, 4);
    EXPECT_EQ(GetIdleModeRoomID(1), 4);
    EXPECT_EQ(GetStageModeRoomID(1), 4);
    EXPECT_EQ(GetMainBattleModeRoomMonsterInfo(1), "-1,-1;-1,-1;-1,-1;-1,-1;-1,-1") << "it has three stand bases";

    player.Tap("Rooms");
    player.Tap("Type2");
    player.Seconds(1);
    // Purchase and cancel follow each other without a frame between them, so the reply finds the
    // editor closed. What was bought has to arrive as item 602, but the floor must keep the type
    // that was saved before.
    player.Find("Yes").Get<Button>()->clicked.Raise();
    EditRoom::Instance()->Btn_Cancel();
    player.Seconds(1);
    EXPECT_EQ(GetItemValue(602), 1);
    EXPECT_EQ(Floor(1).SerialNo, 4) << "the editor was closed before the server answered";

    // Paid, and then the program ended before it took the room.
    CurrencyManager::Instance()->AddCoin(-GetCurrencyCoin(), 99);
    player.Frames(2);
    ASSERT_EQ(GetCurrencyCoin(), 0);
    // With a balance of 0 the room can't be paid for now, so item 603 has to come from the payment
    // already made.
    player.Tap("Rooms");
    player.Tap("Type3");
    player.Seconds(1);
    player.Tap("Yes");
    player.Seconds(1);
    EXPECT_EQ(GetItemValue(603), 1);
}

TEST_F(HomeDungeonPlay, ASmallerRoomHealsNobody) {
    // The fourth pair is filled, hence CharacterStandBases[3] below. Setting the state to editing
    // makes the floor take up the stored text without leaving the scene.
    SetIdleModeRoomMonsterInfo(1, fmt::format("-1,-1;-1,-1;-1,-1;{},1;-1,-1", GetMonsterItem(1)->MonsterNo));
    GameCoreSystem::Instance()->SetState(GameState::IdleMode_Edit);
    BaseAbility& stats = Floor(1).CharacterStandBases[3]->CharacterCore->baseAbility;
    stats.SetHealthpoint(stats.MaxHealthpoint * 0.3f);
    GameCoreSystem::Instance()->SetState(GameState::IdleMode_Edit);
    // Saving Type1 takes away the base the wounded monster stood on. Losing its place must store
    // the share of 0.3, not a full one.
    for (const char* button : {"Rooms", "Floor2", "Type1", "SaveRooms", "Bag"}) {
        player.Tap(button);
        player.Seconds(1);
    }
    EXPECT_NEAR(GetMonsterItem(1)->HealthPointRate, 0.3f, 0.01f) << "it rests, as whoever leaves the dungeon wounded";
}

/// The lowest floor has no defenders, as after a long fight.
TEST_F(HomeDungeonPlay, NobodyIsCarriedDownToEveryWave) {
    // The level has to be stored before the monster is placed, since its abilities in the dungeon
    // follow from the stored item. At 60 it holds out through the waves of the half minute watched
    // here.
    const auto monster = GetMonsterItem(1);
    monster->Level = 60;
    SetMonsterItem(*monster, true);
    PlaceMonsters();
    player.Tap("Start");
    // A reference, so each look reads the floor in view at that moment; a copy would stay at its
    // first value and the loop would prove nothing.
    const int& shown = CustomizedFingerEvent::Instance()->LookingRoomIndex;
    player.WaitFor([&] { return shown == 0; }, "the first fight");
    for (int second = 0; second < 30; ++second) {
        player.Seconds(1);
        ASSERT_EQ(shown, 0) << second;
    }
}

TEST_F(HomeDungeonPlay, HeroesLeaveATreasureBehind) {
    for (const auto& monster : GetAllMonsterItems()) {
        monster->Level = 60;
        SetMonsterItem(*monster, true);
    }
    PlaceMonsters();
    player.Tap("Start");
    player.Seconds(4);
    player.Picture("home-visitors");
    const int coins = GetCurrencyCoin();
    player.WaitFor([&] { return player.Sees("TreasureBox"); }, "a treasure box", 180);
    EXPECT_EQ(GetDifficultyAdjustmentLevel(), 3) << "three waves without a loss";
    player.Tap("Floor1");
    player.Seconds(1);
    player.Picture("home-treasure");
    // The coins are counted once the chest stands there and before it is opened. Loading the
    // currency again and then tapping the chest must leave this sum as it is, or the content would
    // be paid twice.
    const int owned = GetCurrencyCoin();
    EXPECT_GT(owned, coins) << "what the chest holds is the player's";
    CurrencyManager::Instance()->LoadCurrencyData();  // as after a look at another window
    player.TapAt(OnScreen(player.Find("TreasureBox")));
    player.Seconds(6);
    EXPECT_FALSE(player.Sees("TreasureBox"));
    EXPECT_EQ(GetCurrencyCoin(), owned) << "it counts once";
}

TEST_F(HomeDungeonPlay, MonstersGoWhereTheFingerSendsThem) {
    PlaceMonsters();
    player.Tap("Start");
    player.Tap("Floor1");
    player.Seconds(1);
    const CharacterCore& monster = *Base(0).CharacterCore;
    // Both points are worked out only after the view has come to Floor1 and rested, since they
    // would miss the monster if the camera were still moving.
    const Vec2 from = OnScreen(monster.Object()) + Vec2{0, 20}, goal = Camera::Main()->ToLayout({2.25f, -6.75f});
    // Press, move and release are injected one by one, as DragFrom would leave no moment to look
    // while the finger is still down. The two frames let the press take hold before the standing
    // place is noted.
    Input::InjectPress(from);
    player.Frames(2);
    const Vec2 stand = monster.Position();
    Input::InjectMove(goal);
    player.Seconds(0.3f);
    player.Picture("home-command");
    EXPECT_EQ(monster.Position(), stand) << "it waits for the finger to lift";
    EXPECT_TRUE(player.Sees("Command/Destination"));
    Input::InjectRelease(goal);
    player.Frames(2);
    EXPECT_FALSE(player.Sees("Command/Destination"));
    player.WaitFor([&] { return Distance(monster.Position(), {2.25f, -6.75f}) < 1; }, "its new place", 15);
}

TEST_F(HomeDungeonPlay, ADoubleTapOpensTheGateAndLeavesItOpen) {
    PlaceMonsters();
    player.Tap("Start");
    // No time passes after Start, so this is the second half of a double tap, and the gate has to
    // stay open. The same tap one second later is meant and shuts it.
    player.Tap("Stop");
    EXPECT_EQ(GameCoreSystem::Instance()->State(), GameState::IdleMode_Battle);
    player.Seconds(1);
    player.Tap("Stop");
    EXPECT_EQ(GameCoreSystem::Instance()->State(), GameState::IdleMode_Edit);
}

TEST_F(HomeDungeonPlay, ADoubleTapOnTheWayHomeEndsThere) {
    // Without this the ruler's page might be locked, and the second tap would find no door to go
    // through.
    SetHasUnlockDruvanScene();
    player.TapTwice("Home");
    player.Seconds(1);
    EXPECT_EQ(Scenes::ActiveName(), "MainScene") << "the ruler's page has its door in the same place";
}

TEST_F(HomeDungeonPlay, TheRulerFallsAndTheGateShuts) {
    PlaceMonsters();
    // One point of health for the guards and level 60 for the heroes make the defeat come within
    // the limits of the waits below. The level is set before Start, so the first wave already has
    // it.
    for (const auto& base : Floor(0).CharacterStandBases)
        if (base->CharacterCore) base->CharacterCore->baseAbility.SetHealthpoint(1);
    SetIdleLevel(60);
    player.Tap("Start");
    const int& shown = CustomizedFingerEvent::Instance()->LookingRoomIndex;
    player.Seconds(1);
    EXPECT_EQ(shown, 1) << "where the heroes come in";
    player.WaitFor([&] { return shown == 0; }, "the view to go with them", 60);
    EXPECT_EQ(GameCoreSystem::Instance()->State(), GameState::IdleMode_Battle);
    player.WaitFor([] { return GameCoreSystem::Instance()->State() == GameState::IdleMode_Edit; }, "the fall", 120);
    EXPECT_FALSE(RoomManager::Instance()->GetAnyEnemyAlive());
    player.Seconds(0.8f);
    player.Picture("home-falling");
    player.Seconds(2);
    player.Picture("home-fallen");
    const SceneObject& figure = Floor(0).DruvanCharacterCore->Animator->Object();
    EXPECT_LT(figure.Position().Length(), 0.01f) << "it stands on its throne again";
    EXPECT_EQ(shown, 0) << "everybody looks at it";
}

TEST_F(HomeDungeonPlay, CatchesUpWithWhatThePlayerDidElsewhere) {
    PlaceMonsters();
    // The old maximum is kept as the measure. If it were 100, the wound would leave 30; once the
    // talent has raised the maximum to 250, the monster should have 75, the same share and not the
    // same points.
    const float health = Base(1).CharacterCore->baseAbility.MaxHealthpoint;
    Base(1).CharacterCore->baseAbility.SetHealthpoint(health * 0.3f);
    player.Tap("Bag");
    player.Seconds(1);
    player.Tap("CloseBag");
    player.Tap("Rooms");
    player.Tap("Floor2");
    player.Seconds(1);
    player.Tap("Type1");  // a look is no choice
    player.GoTo("MainScene");
    RemoveMonsterItem(*GetMonsterItem(1));
    SetTalentHealthPointLevel(20);
    Enter();
    EXPECT_EQ(Floor(1).SerialNo, 5);
    EXPECT_FALSE(Base(0).MonsterItem || Base(0).CharacterCore) << "it was given away";
    const BaseAbility& stats = Base(1).CharacterCore->baseAbility;
    EXPECT_GT(stats.MaxHealthpoint, health * 2);
    EXPECT_NEAR(stats.Healthpoint() / stats.MaxHealthpoint, 0.3f, 0.01f);
}

TEST_F(HomeDungeonPlay, NobodyIsPlacedInTheRuler) {
    const auto& base = Base(0).Object();
    // The base is moved onto the ruler's place while it is still empty. The monster placed on it
    // afterwards has to stand on a square of type None.
    player.DragFrom(OnScreen(base), Camera::Main()->ToLayout({0, 0}) - OnScreen(base), 0.5f);
    PlaceMonsters();
    EXPECT_EQ(Floor(0).GridSystem.GetNearestSquare(Base(0).CharacterCore->Position())->GridType, GridType::None);
}

/// Else whoever opens the gate and does nothing is paid like a victor.
TEST_F(HomeDungeonPlay, OnlyBeatenHeroesLeaveATreasure) {
    PlaceMonsters();
    // With 1 a single wave is enough for a reward, so coins that stay the same below can't be
    // explained by a count that isn't full yet.
    IdleModeSpawnEnemyHandler::Instance()->GetBonusEveryFewGroup = 1;
    const int coins = GetCurrencyCoin();
    const auto heroes = [] { return Floor(1).Characters(CharacterGroup::ENEMY); };
    const auto openUntilHeroesCome = [&] {
        player.Tap("Start");
        player.WaitFor([&] { return !heroes().empty(); }, "heroes");
    };
    openUntilHeroesCome();
    for (const char* button : {"Stop", "Rooms", "CancelRooms"}) {
        player.Tap(button);
        player.Seconds(1);
    }
    EXPECT_TRUE(heroes().empty()) << "they went with the floor that was built anew";
    openUntilHeroesCome();
    player.Seconds(2);
    // The rest of a wave whose first heroes vanished with the rebuilt floor. Even though these are
    // struck down, the wave as a whole wasn't beaten and must pay nothing.
    for (CharacterCore* latecomer : heroes()) latecomer->baseAbility.SetHealthpoint(0);
    player.Seconds(2);
    EXPECT_EQ(GetCurrencyCoin(), coins);

    player.WaitFor([&] { return !heroes().empty(); }, "the next wave");
    player.Seconds(2);
    Floor(0).DruvanCharacterCore->BeAttacked();
    player.Seconds(3);
    EXPECT_FALSE(RoomManager::Instance()->GetAnyEnemyAlive());
    EXPECT_EQ(GetCurrencyCoin(), coins) << "the ruler has fallen";
}

TEST_F(HomeDungeonPlay, WoundsOutlastEveryWayOut) {
    PlaceMonsters();
    const auto fightUntil = [&](float share) {
        player.Tap("Start");
        player.Seconds(1);
        BaseAbility& stats = Base(0).CharacterCore->baseAbility;
        stats.SetHealthpoint(stats.MaxHealthpoint * share);
    };
    const auto stored = [] { return GetMonsterItem(1)->HealthPointRate; };
    fightUntil(0.4f);
    player.TapAt({180, 1088});  // the plus beside the coins
    player.WaitForScene("ShopScene");
    EXPECT_NEAR(stored(), 0.4f, 0.02f) << "a new level would heal it";

    Enter();
    fightUntil(0.3f);
    // The pause has to come before the restart and be given its frames, because that is when the
    // wound gets stored. After the restart only stored data is left to read.
    Engine::SetPaused(true);  // as closing does
    player.Frames(2);
    player.Restart();
    Enter();
    EXPECT_NEAR(Base(0).CharacterCore->baseAbility.HealthShare(), 0.3f, 0.02f);

    // Three taps on the card end with the monster taken off. A fourth, as in
    // WhatWorksOnceWorksInEachFight, places it again.
    for (const char* button : {"Bag", "Monster1", "Monster1", "Monster1"}) {
        player.Tap(button);
        player.Seconds(1);
    }
    EXPECT_FALSE(Base(0).CharacterCore);
    EXPECT_NEAR(stored(), 0.3f, 0.02f) << "it rests";
}

TEST_F(HomeDungeonPlay, WhatWorksOnceWorksInEachFight) {
    constexpr int kLastStand = 83;
    for (const auto& monster : GetAllMonsterItems()) {
        monster->Level = 60;
        monster->SkillSerialNumbers = {kLastStand};
        monster->SkillLevels = {1};
        SetMonsterItem(*monster, true);
    }
    PlaceMonsters();
    const auto heal = [](CharacterCore& monster) {
        monster.baseAbility.SetHealthpoint(monster.baseAbility.MaxHealthpoint);
    };
    /// Gives how many of the two survive.
    const auto openAndStrike = [&] {
        player.Tap("Start");
        player.Seconds(1);
        // Ref turns false when its monster is destroyed, so the count below can ask for a dead one
        // without touching it. Survivors are healed there, so that the next strike starts from
        // full health.
        const Ref<CharacterCore> monsters[] = {Base(0).CharacterCore, Base(1).CharacterCore};
        for (const auto& monster : monsters) monster->baseAbility.SetHealthpoint(0);
        player.Seconds(0.5f);
        return std::ranges::count_if(monsters, [&](const auto& monster) {
            const bool survives = monster && monster->IsAlive();
            if (survives) heal(*monster);
            return survives;
        });
    };
    EXPECT_EQ(openAndStrike(), 2);
    player.Tap("Stop");
    player.Seconds(1);
    EXPECT_EQ(openAndStrike(), 2) << "this fight is another one";
    player.WaitFor([] { return RoomManager::Instance()->GetAnyEnemyAlive(); }, "heroes");
    player.Seconds(5);  // until then nothing hurts it
    // The heroes are still in the dungeon when the gate shuts, so the next Start continues this
    // fight. The skill stays spent even for a monster placed anew, and both fall.
    player.Tap("Stop");
    player.Seconds(1);
    heal(*Base(0).CharacterCore);
    const Ref<CharacterCore> before = Base(0).CharacterCore;
    for (const char* button : {"Floor1", "Bag", "Monster1", "Monster1", "Monster1", "Monster1", "CloseBag"}) {
        player.Tap(button);
        player.Seconds(1);
    }
    EXPECT_FALSE(before) << "it was taken off and placed anew";
    EXPECT_EQ(openAndStrike(), 0) << "the same heroes are still there";
}

/// Its heroes go with the floor, but one has climbed on before.
TEST_F(HomeDungeonPlay, AFloorThatIsBuiltAnewBringsNothingBack) {
    constexpr int kLastStand = 83;
    const auto guard = GetMonsterItem(1);
    guard->SkillSerialNumbers = {kLastStand};
    guard->SkillLevels = {1};
    SetMonsterItem(*guard, true);
    SetIdleModeRoomMonsterInfo(1, fmt::format("{},1;-1,-1;-1,-1;-1,-1;-1,-1", guard->MonsterNo));
    Enter();
    const auto lastStand = [] { return Floor(1).CharacterStandBases.front()->CharacterCore->skills.front(); };
    player.Tap("Start");
    player.WaitFor([] { return Floor(1).IsEnemyExist(); }, "heroes");
    // One hero is moved to another floor and so outlives the rebuilding. As long as it is there
    // the fight goes on, and a spent skill must not come back.
    SetEnemyToOtherRoom(*Floor(1).Characters(CharacterGroup::ENEMY).front());
    const auto before = lastStand();
    before->CanCastSpell = false;
    for (const char* button : {"Stop", "Rooms", "Floor2", "Type1", "CancelRooms"}) {
        player.Tap(button);
        player.Seconds(1);
    }
    // A different object shows that the floor really was rebuilt; only then does the next line say
    // something about the spent state being carried over.
    EXPECT_NE(lastStand(), before);
    EXPECT_FALSE(lastStand()->CanCastSpell);
}

TEST_F(HomeDungeonPlay, WhoeverIsOnHisWayWaitsForTheGate) {
    PlaceMonsters();
    // Collects IDs over time, so a hero counts once however often it is seen and stays counted
    // after it is gone. The size tells how many have come, not how many are here.
    std::set<std::string> came;
    const auto look = [&] {
        for (const auto& room : RoomManager::Instance()->Rooms())
            for (const CharacterCore* hero : room->Characters(CharacterGroup::ENEMY)) came.insert(hero->CharactorID());
        return came.size();
    };
    player.Tap("Start");
    player.WaitFor([&] { return look() == 1; }, "the first of three");
    player.Tap("Stop");
    player.Seconds(5);
    EXPECT_EQ(look(), 1u);
    player.Tap("Start");
    player.WaitFor([&] { return look() == 3; }, "the others, for whom the chest is filled", 10);
}

TEST_F(HomeDungeonPlay, TheServerKnowsWhoFellAndWhoHasRested) {
    PlaceMonsters();
    player.Tap("Start");
    Base(0).CharacterCore->baseAbility.SetHealthpoint(0);
    player.Seconds(2);
    EXPECT_LT(HealthOnServer(), 0.01f) << "it would be healed for nothing";

    const auto resting = GetMonsterItem(1);
    resting->RevivalDateTime = Clock::UtcNow();  // hours later
    SetMonsterItem(*resting, true);
    IdleModeSpawnEnemyHandler::Instance()->GetBonusEveryFewGroup = 1;
    // Strikes down whoever has reached the ruler's floor at each poll, so the wave gets beaten
    // while the wait goes on.
    const auto isBoxHere = [&] {
        for (CharacterCore* hero : Floor(0).Characters(CharacterGroup::ENEMY)) hero->baseAbility.SetHealthpoint(0);
        return player.Sees("TreasureBox");
    };
    player.WaitFor(isBoxHere, "a treasure box", 60);
    EXPECT_EQ(HealthOnServer(), 1) << "its rest would begin anew with every box";
}

TEST_F(HomeDungeonPlay, AClockThatIsSetBackWoundsNobody) {
    // Every time stored before this line now lies up to three hours ahead, so the time elapsed
    // since then is negative. Worked into the health as it is, it would lower the share below 1.
    const Clock::Stopped clock(Clock::UtcNow() - std::chrono::hours(3));
    player.TapAt(OnScreen(Base(0).Object()));
    player.Seconds(1);
    EXPECT_EQ(GetMonsterItem(1)->HealthPointRate, 1);
}

TEST_F(HomeDungeonPlay, WhoIsLetGoOfOverTheCardsIsFreeToFight) {
    PlaceMonsters();
    player.Tap("Start");
    player.Tap("Floor1");
    player.Seconds(1);
    const CharacterCore& monster = *Base(0).CharacterCore;
    const SceneObject& button = player.Find("Stop");
    // The first drag gives an ordinary order on the floor; the second lifts the finger over the
    // Stop button, whose centre is turned from its own box into layout coordinates. That release
    // has to end the order too.
    for (const Vec2 goal : {Camera::Main()->ToLayout({2, -6}), button.World() * button.Box().Centre()}) {
        const Vec2 from = OnScreen(monster.Object()) + Vec2{0, 20};
        player.DragFrom(from, goal - from, 0.4f);
    }
    EXPECT_FALSE(monster.FingerCommandMoving);
    EXPECT_TRUE(monster.PatrolGridSquare);

    // No release follows: the scene is left with the finger still down, and leaving has to end the
    // choosing by itself.
    Input::InjectPress(OnScreen(monster.Object()) + Vec2{0, 20});
    player.Frames(2);
    EXPECT_TRUE(monster.fingerChoosing);
    player.GoTo("MainScene");
    EXPECT_FALSE(monster.fingerChoosing) << "it would hang there for good";
}
