#include <gtest/gtest.h>

#include "combat/CharacterCore.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "home/RoomManager.h"
#include "modes/GameCoreSystem.h"
#include "platform/assets/Templates.h"
#include "platform/text/Split.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/DefaultLayouts.h"
#include "rooms/DruvanCharacterCore.h"
#include "rooms/OwnMonster.h"
#include "rooms/Room.h"
#include "skills/SpawnMonster.h"

using namespace DataStorageHandler;

namespace {

class HomeDungeonTest : public GameTest {
protected:
    HomeDungeonTest() {
        SetItemDictionary({{200, 1}});
        OwnMonster(1, 11);
        OwnMonster(2, 12);
        RoomPathingHelper::ResetRoomMonsterInfo();
        RoomPathingHelper::ResetRoomMonsterPosInfo();
        SetIdleModeRoomMonsterInfo(0, "11,1;-1,-1;-1,-1;-1,-1;-1,-1");

        auto& kinds = NewObject().Add<BaseDataLoadingHandler>();
        home = Templates::Create("home-dungeon", Scenes::Root()).Get<RoomManager>();
        game = &NewObject().Add<GameCoreSystem>();
        for (const int number : {11, 12}) {
            auto kind = std::make_shared<BaseData>();
            kind->No = number;
            kind->PrefabAddress = "monster/12";
            kind->HealthPoint = 100;
            kinds.MonsterBaseDatas.push_back(std::move(kind));
        }
        game->SetState(GameState::IdleMode_Edit);
    }

    CharacterCore& First() const { return *home->GetCharacterStandBase(0, 0)->CharacterCore; }

    RoomManager* home = nullptr;
    GameCoreSystem* game = nullptr;
};

}  // namespace

TEST_F(HomeDungeonTest, RemembersWounds) {
    const float maximum = First().baseAbility.MaxHealthpoint;
    First().baseAbility.SetHealthpoint(maximum / 2);
    home->UpdateMonsterItemHealthPointInfo();
    EXPECT_FLOAT_EQ(GetMonsterItem(1)->HealthPointRate, 0.5f);

    First().baseAbility.SetHealthpoint(maximum / 4);
    home->SetRoomMonsterInfo(*home->GetCharacterStandBase(0, 0), *GetMonsterItem(2));
    EXPECT_FLOAT_EQ(GetMonsterItem(1)->HealthPointRate, 0.25f) << "who makes room goes to rest as it is";
    EXPECT_EQ(First().MonsterItem->BagIndex, 2);
}

TEST_F(HomeDungeonTest, GrowsWhenThePlayerGetsAnotherFloor) {
    SetItemDictionary({{200, 1}, {201, 1}});
    SetIdleModeRoomMonsterInfo(2, "12,2;-1,-1;-1,-1;-1,-1;-1,-1");
    game->SetState(GameState::IdleMode_Edit);
    ASSERT_EQ(home->Rooms().size(), 3u);
    EXPECT_TRUE(home->GetCharacterStandBase(2, 0)->CharacterCore);
}

TEST_F(HomeDungeonTest, IsStoredAsItStands) {
    home->GetCharacterStandBase(0, 1)->Object().SetWorldPosition({1.5f, -2.25f});
    home->SetIdleRoomInfo();
    EXPECT_EQ(GetIdleModeRoomMonsterInfo(0), "11,1;-1,-1;-1,-1;-1,-1;-1,-1");
    EXPECT_EQ(GetIdleModeRoomStandBasePositionInfo(0), "0,-4.3;1.5,-2.25;2.5,-3;-3.2,-1.2;3.2,-1.2");

    SetIdleModeRoomID(1, 3);
    game->SetState(GameState::IdleMode_Edit);
    home->SetIdleRoomInfo();
    EXPECT_EQ(GetIdleModeRoomMonsterInfo(1), kEmptyRoomMonsterInfo) << "a bigger room will need all five entries";
    EXPECT_EQ(Split(GetIdleModeRoomStandBasePositionInfo(1), ";").size(), 5u);
}

TEST_F(HomeDungeonTest, WhoWasCalledForAFightLeavesWithIt) {
    game->SetState(GameState::IdleMode_Battle);
    SpawnMonster(First(), First().baseAbility.baseData, First().MonsterItem, {1, -3});
    const Room& room = *home->Rooms().front();
    EXPECT_EQ(room.Characters(CharacterGroup::DRUVAN).size(), 2u);
    game->SetState(GameState::IdleMode_Edit);
    EXPECT_EQ(room.Characters(CharacterGroup::DRUVAN).size(), 1u);
}

TEST_F(HomeDungeonTest, StaysTheOnlyOneAndHidesInOtherScenes) {
    RoomManager* second = Templates::Create("home-dungeon", Scenes::Root()).Get<RoomManager>();
    EXPECT_EQ(second, nullptr);
    EXPECT_EQ(RoomManager::Instance(), home);
    Scenes::Loaded().Raise("MainScene");
    EXPECT_FALSE(home->Object().IsShown());
    EXPECT_EQ(RoomManagerResolver::CurrentRoomManager(), home) << "scenes without floors see the home dungeon";
    Scenes::Loaded().Raise("GameScene");
    EXPECT_TRUE(home->Object().IsShown());
}

TEST_F(HomeDungeonTest, TheRulerFallsOncePerFight) {
    game->SetState(GameState::IdleMode_Battle);
    DruvanCharacterCore& ruler = *home->Rooms().front()->DruvanCharacterCore;
    SetIdleModeFightTime(700);
    int falls = 0;
    home->RulerFallen.Subscribe(ruler, [&] { ++falls; });
    ruler.BeAttacked();
    ruler.BeAttacked();
    EXPECT_EQ(falls, 1);
    EXPECT_EQ(GetIdleModeFightTime(), 0) << "the next fight counts anew";
    EXPECT_FALSE(ruler.DruvanIsAlive());
    EXPECT_EQ(game->State(), GameState::IdleMode_Edit);

    Frames(70);
    EXPECT_TRUE(ruler.DruvanIsAlive()) << "without a dead time the next second brings it back";
}

TEST_F(HomeDungeonTest, ANewCostumeIsANewRuler) {
    const Ref<DruvanCharacterCore> old = home->Rooms().front()->DruvanCharacterCore;
    home->ResetDruvanPrefab(TemplateName("druvan"));
    EXPECT_FALSE(old);
    EXPECT_TRUE(home->Rooms().front()->DruvanCharacterCore);
}

TEST_F(HomeDungeonTest, FightsAreCountedInSeconds) {
    Frames(61);
    EXPECT_EQ(GetIdleModeFightTime(), 0);
    game->SetState(GameState::IdleMode_Battle);
    Frames(5 * 61);  // a second is over with the first frame beyond it
    EXPECT_EQ(GetIdleModeFightTime(), 5);
}
