#include <gtest/gtest.h>

#include "combat/CharacterCore.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "fight/FightBench.h"
#include "fight/Kinds.h"
#include "home/RoomManager.h"
#include "net/ServerSession.h"
#include "platform/Clock.h"
#include "platform/assets/Templates.h"
#include "play/GoBetween.h"
#include "protocol/Reply.h"
#include "rooms/Room.h"

namespace {

struct Home : RoomManager {
    void OnCreate() override {
        StaticDruvanRoom = Templates::Create("ruler-room", Object()).Get<Room>();
        RoomManager::OnCreate();
    }
};

void LetFall(FightBench& bench) {
    const auto kind = std::make_shared<BaseData>(Kind(2, "monster/2"));
    kind->Rarity = 3;
    Scenes::Root().AddChild("Kinds").Add<BaseDataLoadingHandler>().MonsterBaseDatas = {kind};
    CharacterCore& monster = bench.AddMonster(*kind, {0, -3});
    monster.GameStageMode = GameStageMode::IdleMode;
    monster.MonsterItem->BagIndex = 4;
    monster.baseAbility.SetHealthpoint(0);
}

}  // namespace

using IdleFallTest = GameTest;
using IdleFallOnlineTest = ServerSession;

TEST_F(IdleFallTest, AMonsterThatFallsAtHomeRestsAnHourForEachStar) {
    const DateTime now = *Dates::FromParts({2025, 2, 13, 7, 0, 0});
    const Clock::Stopped clock(now);
    NewObject().Add<Home>();
    FightBench bench(1);
    LetFall(bench);
    Frames(2);
    const auto stored = DataStorageHandler::GetMonsterItem(4);
    ASSERT_TRUE(stored);
    EXPECT_EQ(stored->HealthPointRate, 0);
    EXPECT_EQ(stored->RevivalDateTime, now + std::chrono::hours(3));
}

TEST_F(IdleFallOnlineTest, WhoWasWokenStaysAwakeWhenTheServerTellsTheTime) {
    NewObject().Add<Home>();
    FightBench bench(1);
    LetFall(bench);
    Engine::Frame(0.01);
    const auto fallen = DataStorageHandler::GetMonsterItem(4);
    ASSERT_TRUE(fallen);
    fallen->HealthPointRate = 1;
    DataStorageHandler::SetMonsterItem(*fallen, true);
    Settle();
    EXPECT_EQ(DataStorageHandler::GetMonsterItem(4)->HealthPointRate, 1);
}

TEST_F(IdleFallOnlineTest, ARecordThatNobodyCanReadChangesNothing) {
    NewObject().Add<Home>();
    FightBench bench(1);
    const std::vector<std::string> payload = {"no record"};
    const GoBetween liar(server, "set_online_remove_monster", Protocol::SuccessReply(payload));
    LetFall(bench);
    Settle();
    EXPECT_TRUE(liar.HasLied());
    EXPECT_EQ(DataStorageHandler::GetMonsterItem(4)->HealthPointRate, 0);
}
