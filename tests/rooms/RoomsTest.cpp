/*
 * Tests how the rooms of the different modes are built from stored texts and written back to them.
 * A test first stores layouts, room types or treasures, then opens the floors through a mode's
 * manager; entering the game state loads them, so what is stored later isn't part of that load.
 * Monster layouts hold one "monster number,bag index" entry for each stand base, position layouts
 * one "x,y" entry. The later tests add characters to see how rooms and managers treat them during
 * a fight.
 */
#include <gtest/gtest.h>

#include <set>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "fight/Kinds.h"
#include "modes/GameCoreSystem.h"
#include "modes/attack/AttackOtherDruvanModeRoomManager.h"
#include "modes/main/StageModeRoomManager.h"
#include "modes/robbery/RobberyModeRoomManager.h"
#include "modes/trial/TrialModeRoomManager.h"
#include "platform/assets/Templates.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/DefaultLayouts.h"
#include "rooms/InstantiateEnemy.h"
#include "rooms/LayoutUpload.h"
#include "rooms/OwnMonster.h"
#include "rooms/Room.h"

using namespace DataStorageHandler;

namespace {

/// A player with three floors and the monsters 1, 2 … 6, of the kinds 11, 12 … 16.
class RoomsTest : public GameTest {
protected:
    RoomsTest() {
        SetItemDictionary({{200, 1}, {201, 1}});
        SetMonsterItemsMaxBagIndex(6);
        for (int i = 1; i <= 6; i++) OwnMonster(i, 10 + i);
        RoomPathingHelper::ResetRoomMonsterInfo();
        RoomPathingHelper::ResetRoomMonsterPosInfo();
        NewObject().Add<BaseDataLoadingHandler>();
    }

    /// A mode's floors, as its scene has them.
    template <class Manager = StageModeRoomManager>
    Manager& OpenFloors(GameState state = GameState::MainBattleMode_Edit) {
        auto& manager = NewObject().Add<Manager>();
        manager.StaticDruvanRoom = Templates::Create("ruler-room", manager.Object()).template Get<Room>();
        game = &NewObject().Add<GameCoreSystem>();
        // Entering the state loads the floors, so the manager and the ruler's room have to exist
        // by now.
        game->SetState(state);
        return manager;
    }

    // One word for each stand base in order, the monster's number or a dash, so the text shows the
    // place as well as the kind.
    static std::string Monsters(const Room& room) {
        std::string kinds;
        for (const auto& base : room.CharacterStandBases)
            kinds += base->CharacterCore ? std::to_string(base->CharacterCore->MonsterItem->MonsterNo) + " " : "- ";
        return kinds;
    }

    // Null until OpenFloors() has run; tests that change the state have to call that first.
    GameCoreSystem* game = nullptr;
};

}  // namespace

TEST_F(RoomsTest, FloorsFollowTheStoredLayout) {
    SetIdleModeRoomID(1, 3);
    // Only the second entry names a monster that exists: nothing lies at bag index 99, and index 3
    // holds number 13, not 99.
    SetMainBattleModeRoomMonsterInfo(0, "-1,-1;12,2;-1,-1;13,99;99,3");
    // Positions 2 to 4 are beyond the two stand bases of this room, so their monsters are taken
    // out of the stored text. The unreadable entry at position 1 stays as it is.
    SetMainBattleModeRoomMonsterInfo(1, "11,1;x;14,4;-1,-1;15,5");
    // Monster 12 already stands on floor 0, which keeps it.
    SetMainBattleModeRoomMonsterInfo(2, "12,2;16,6;-1,-1;-1,-1;-1,-1");
    const StageModeRoomManager& floors = OpenFloors();

    ASSERT_EQ(floors.Rooms().size(), 3u);
    EXPECT_EQ(Monsters(*floors.Rooms()[0]), "- 12 - - - ") << "entries without their monster stay empty";
    EXPECT_EQ(Monsters(*floors.Rooms()[1]), "11 - ") << "room type 3 has two stand bases";
    EXPECT_EQ(Monsters(*floors.Rooms()[2]), "- 16 - - - ") << "nobody stands twice";
    EXPECT_EQ(GetMainBattleModeRoomMonsterInfo(1), "11,1;x;-1,-1;-1,-1;-1,-1") << "who has no stand base is taken out";
    // Positions run from 0 to 4, so 5 gives null.
    EXPECT_EQ(floors.GetCharacterStandBase(0, 5), nullptr);

    // Setting the same state loads the floors a second time; monster 12 must not be added to the
    // room's characters again.
    game->SetState(GameState::MainBattleMode_Edit);
    EXPECT_EQ(floors.Rooms()[0]->Characters(CharacterGroup::DRUVAN).size(), 1u) << "loading again changes nothing";
}

TEST_F(RoomsTest, MonstersComeAndGo) {
    StageModeRoomManager& floors = OpenFloors();
    CharacterStandBase& base = *floors.GetCharacterStandBase(0, 2);
    // One call changes both the stand base in the scene and the stored text, and the checks cover
    // each side.
    floors.SetRoomMonsterInfo(base, *GetMonsterItem(1));
    EXPECT_EQ(GetMainBattleModeRoomMonsterInfo(0), "-1,-1;-1,-1;11,1;-1,-1;-1,-1");
    EXPECT_TRUE(floors.IsCharacterAlive(*GetMonsterItem(1)));

    // The base is occupied by monster 1. The newcomer replaces it, and its character is gone from
    // the floors.
    floors.SetRoomMonsterInfo(base, *GetMonsterItem(2));
    EXPECT_FALSE(floors.IsCharacterAlive(*GetMonsterItem(1))) << "it has made room";
    ASSERT_TRUE(base.CharacterCore);
    EXPECT_EQ(base.CharacterCore->MonsterItem->MonsterNo, 12);

    // Removal finds the place by the monster alone. It has to clear the stored entry, the
    // character and the base's own MonsterItem.
    floors.RemoveRoomInfo(*GetMonsterItem(2));
    EXPECT_EQ(GetMainBattleModeRoomMonsterInfo(0), kEmptyRoomMonsterInfo);
    EXPECT_EQ(Monsters(*floors.Rooms()[0]), "- - - - - ");
    EXPECT_FALSE(base.MonsterItem);
}

TEST_F(RoomsTest, NobodyIsPlacedInsideAWall) {
    SetIdleModeRoomID(1, 2);
    SetIdleModeRoomID(2, 4);
    const StageModeRoomManager& floors = OpenFloors();
    for (const int floor : {1, 2}) {
        Room& room = *floors.Rooms()[static_cast<std::size_t>(floor)];
        for (const auto& base : room.CharacterStandBases) {
            const Vec2 place = base->Object().WorldPosition();
            // Inside() returns a permitted place unchanged, so equality means that the base needed
            // no moving.
            EXPECT_EQ(room.Inside(place), place);
            EXPECT_GT(room.GridSystem.GetNearestSquare(place)->Row, 0) << "in front of the upper wall";
            // Bases on one floor keep more than 1 unit between them; the comparison with itself is
            // let through.
            for (const auto& other : room.CharacterStandBases)
                EXPECT_TRUE(other == base || Distance(other->Object().WorldPosition(), place) > 1);
        }
    }
}

TEST_F(RoomsTest, EachStandBaseHasASquareOfItsOwn) {
    SetIdleModeRoomID(1, 3);
    // Positions 1 and 2 are stored in the same place and position 3 only 0.1 beside them on each
    // axis, so loading has to spread them over separate squares.
    SetMainBattleModeRoomStandBasePositionInfo(0, "0,0;1.5,-3;1.5,-3;1.6,-2.9;-3.8,-0.8");
    // These are world coordinates: floor 1 lies 18 lower, so -21 is -3 on the floor itself.
    SetMainBattleModeRoomStandBasePositionInfo(1, "0,-21;0.7,-20.2");
    const StageModeRoomManager& floors = OpenFloors();
    const auto square = [&](int floor, int position) {
        return floors.Rooms()[static_cast<std::size_t>(floor)]->GridSystem.GetNearestSquare(
            floors.GetCharacterStandBase(floor, position)->Object().WorldPosition());
    };
    // The set holds the squares' addresses, so two bases on one square would leave fewer than five
    // entries.
    std::set<const GridSquare*> squares;
    for (int position = 0; position < 5; ++position) {
        squares.insert(square(0, position));
        EXPECT_EQ(square(0, position)->GridType, GridType::None) << "the ruler needs its place";
    }
    EXPECT_EQ(squares.size(), 5u) << "they were stored in one place";
    EXPECT_EQ(floors.GetCharacterStandBase(0, 4)->Object().WorldPosition(), (Vec2{-3.75f, -0.8f})) << "rounded outward";
    for (const int position : {0, 1}) EXPECT_EQ(square(1, position)->GridType, GridType::None) << "no way leads there";
}

TEST_F(RoomsTest, LayoutsAreSentAsTexts) {
    // Replaces the items from the constructor.
    SetItemDictionary({{200, 1}});
    SetIdleModeRoomID(1, 3);
    SetMainBattleModeRoomMonsterInfo(0, "-1,-1;15,5;13,99;-1,-1;-1,-1");
    SetMainBattleModeRoomMonsterInfo(1, "12,2;-1,-1;-1,-1;-1,-1;-1,-1");
    // Pairs of floor and room type. Only floor 1 was given a type here; the others report 5.
    EXPECT_EQ(RoomPathingHelper::GetIdleModeRoomIDList(), "0,5;1,3;2,5");
    // Each entry holds floor, position, bag index, monster number, x and y. So "0,1,5,15,-2.5,-3"
    // is monster 15 from bag index 5 at position 1 of floor 0. The entry with bag index 99 is left
    // out, as the player doesn't own such a monster.
    EXPECT_EQ(RoomPathingHelper::GetRoomMonsterList(GameStageMode::StageMode), "0,1,5,15,-2.5,-3;1,0,2,12,0,-23.3");
    EXPECT_EQ(RoomPathingHelper::GetRoomMonsterList(GameStageMode::HeadHuntMode), "");

    // Coordinates are saved with one decimal: -1.25 becomes -1.2 and -2.04 becomes -2. The four
    // bases that weren't moved keep their places in the text.
    OpenFloors().GetCharacterStandBase(0, 1)->Object().SetWorldPosition({-1.25f, -2.04f});
    RoomPathingHelper::SetCurrentModeRoomCharacterStandBasePosition();
    EXPECT_EQ(GetMainBattleModeRoomStandBasePositionInfo(0), "0,-4.3;-1.2,-2;2.5,-3;-3.2,-1.2;3.2,-1.2");

    // This text can't be read as positions, so the floor's defaults replace it, although base 1
    // still stands where it was moved.
    SetMainBattleModeRoomStandBasePositionInfo(0, "1,1;a,2");
    RoomPathingHelper::SetCurrentModeRoomCharacterStandBasePosition();
    EXPECT_EQ(GetMainBattleModeRoomStandBasePositionInfo(0), DefaultStandBasePositions(0));
}

TEST_F(RoomsTest, ARobberyIsFoughtInTheRulersRoomAlone) {
    // Treasures 3 and 5 are equipped on floor 0, yet the robbery's room must carry none. The room
    // type comes from the daily stage's setting, the monsters from the robbery's own layout.
    SetEquipTreasure("3,5,0,0,0,0");
    SetDailyStageModeRoomID(0, 2);
    SetRobberyModeRoomMonsterInfo(0, "-1,-1;12,2;-1,-1;-1,-1;-1,-1");
    const auto& floors = OpenFloors<RobberyModeRoomManager>(GameState::RobberyBattleMode_Edit);
    ASSERT_EQ(floors.Rooms().size(), 1u);
    EXPECT_EQ(Monsters(*floors.Rooms()[0]), "- 12 - - - ");
    EXPECT_EQ(floors.Rooms()[0]->SerialNo, 2);
    EXPECT_FALSE(floors.Rooms()[0]->LeftTreasure);
}

TEST_F(RoomsTest, ARaidedFloorKeepsItsWalls) {
    SetPvPAttackFloorNo(1);
    SetPvPModeRoomID(1, 4);
    SetPvPModeRoomMonsterInfo(1, kEmptyRoomMonsterInfo);
    // Stored in the coordinates of floor 1, while the raided floor is shown alone at the place of
    // floor 0. So -23.3 becomes -5.3, which is inside a wall of room type 4, and the base ends up
    // below it at -7.5.
    SetPvPModeRoomStandBasePositionInfo(1, "0,-23.3;-2.5,-22;2.5,-22");
    const auto& floors = OpenFloors<AttackOtherDruvanModeRoomManager>(GameState::PvP_Edit);
    ASSERT_EQ(floors.Rooms().size(), 1u);
    EXPECT_EQ(floors.GetCharacterStandBase(0, 0)->Object().WorldPosition(), (Vec2{0, -7.5f}));
    EXPECT_EQ(floors.Rooms()[0]->GridSystem.GetNearestSquare({0, -3})->GridType, GridType::NotWalkable);
}

TEST_F(RoomsTest, StandBasesFollowTheirMonstersNotWhereTheseAreDrawn) {
    StageModeRoomManager& floors = OpenFloors();
    CharacterStandBase& base = *floors.GetCharacterStandBase(0, 2);
    floors.SetRoomMonsterInfo(base, *GetMonsterItem(1));
    const Vec2 place = base.CharacterCore->Position();
    // Moves only the drawn figure. The character's Position() stays, and the stand base has to
    // follow that one.
    base.CharacterCore->Figure.StepTo(place - Vec2{0, 2});
    floors.UpdateAllRoomsCharacterStandBasesPosition();
    EXPECT_EQ(base.Object().WorldPosition(), place);
}

TEST_F(RoomsTest, ARobberWhoMeetsNobodyGetsAway) {
    OpenFloors<RobberyModeRoomManager>(GameState::RobberyBattleMode_Edit);
    game->SetState(GameState::RobberyBattleMode_Battle);
    const Ref<CharacterCore> robber = InstantiateEnemy::SpawnEnemy(std::make_shared<BaseData>(Kind(2, "hero/2")),
                                                                   std::make_shared<EnemyItem>(2, 1), {});
    // Ends his preparation and puts him into the room by hand, so the frames below count from
    // here.
    robber->PreparingBattle = false;
    robber->SetPosition({0, -1.5f});
    // The robber is still there after 30 frames and gone after 300. The Ref turns false once its
    // object has been destroyed.
    Frames(30);
    EXPECT_TRUE(robber);
    Frames(270);
    EXPECT_FALSE(robber);
}

TEST_F(RoomsTest, HeroesOfATrialKnowWhoFollowsThem) {
    SetEquipTreasure("3,5,0,0,0,0");
    auto& floors = OpenFloors<TrialModeRoomManager>(GameState::Trial_Edit);
    ASSERT_EQ(floors.Rooms().size(), 1u);
    EXPECT_TRUE(floors.Rooms()[0]->LeftTreasure);
    std::vector<CharacterCore*> heroes;
    // Added out of order, so the links have to follow TrialIndex: 0 leads to 1, 1 to 2, and 2 to
    // nobody. The hero with -1 stays outside the chain.
    for (const int index : {2, 0, -1, 1}) {
        heroes.push_back(&NewObject().Add<CharacterCore>());
        heroes.back()->CharacterGroup = CharacterGroup::ENEMY;
        heroes.back()->TrialIndex = index;
        floors.Rooms()[0]->Add(*heroes.back());
    }
    floors.SetTrialEnemyBossCharacterAfterDeathState();
    EXPECT_EQ(heroes[1]->TrialBoss_CharacterAfterDeathState, heroes[3]);
    EXPECT_EQ(heroes[3]->TrialBoss_CharacterAfterDeathState, heroes[0]);
    EXPECT_FALSE(heroes[0]->TrialBoss_CharacterAfterDeathState);
    EXPECT_FALSE(heroes[2]->TrialBoss_CharacterAfterDeathState);
}
