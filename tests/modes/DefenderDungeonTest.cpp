/*
 * Checks how the server's description of another player's dungeon is stored for a raid, and how
 * fallen defenders are reported back. Store takes the reply apart by the position of its parts and
 * writes floors, monsters and treasures to DataStorageHandler, from where the tests read them
 * again. That storage outlives a single test.
 */
#include <gtest/gtest.h>

#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "core/records/MonsterItem.h"
#include "fight/FightBench.h"
#include "fight/Kinds.h"
#include "modes/attack/AttackOtherDruvanHandler.h"
#include "modes/attack/AttackOtherDruvanModeRoomManager.h"
#include "modes/attack/DefenderDungeon.h"
#include "protocol/Reply.h"
#include "protocol/ServerReply.h"

using namespace DataStorageHandler;

class DefenderDungeonTest : public GameTest {
protected:
    static ServerReply Reply(const std::string& ruler) {
        // The order of the parts matters: floors, monsters, an empty part, treasures, the ruler
        // and one monster record as JSON. The floor row "x,1" can't be read, and the last monster
        // row lacks its second coordinate.
        const std::vector<std::string> payload = {"0,5;2,3;x,1",
                                                  "0,0,7,12,1.5,-4;0,0,8,13,0,0;2,1,9,30,-2.5",
                                                  "",
                                                  "503,2;500,0;500,0;500,0;525,4;500,0",
                                                  ruler,
                                                  "{\"BagIndex\":7}"};
        return ServerReply(Protocol::SuccessReply(payload));
    }
};

TEST_F(DefenderDungeonTest, EveryFloorIsKeptAsTheRaidNeedsIt) {
    DefenderDungeon::Store(Reply("20,Sooty,404"));
    EXPECT_EQ(GetPvPModeRoomID(2), 3);
    // The row 0,0,7,12 is kept with its last two numbers swapped, as "12,7"; "-1,-1" marks an
    // empty place.
    EXPECT_EQ(GetPvPModeRoomMonsterInfo(0), "12,7;-1,-1;-1,-1;-1,-1;-1,-1") << "the first of two rows counts";
    EXPECT_EQ(GetPvPModeRoomStandBasePositionInfo(0), "1.5,-4;-2.50,-3.00;2.50,-3.00;-3.20,-1.20;3.20,-1.20");
    EXPECT_EQ(GetPvPModeRoomMonsterInfo(2), "-1,-1;30,9;-1,-1;-1,-1;-1,-1");
    // The places of floor 2 lie 36 below those of floor 0: -3.00 becomes -39.00. The monster
    // without a full position stands at the usual one.
    EXPECT_EQ(GetPvPModeRoomStandBasePositionInfo(2), "0.00,-40.30;-2.50,-39.00;2.50,-39.00;-3.20,-37.20;3.20,-37.20");
    EXPECT_EQ(GetPvPEquipTreasure(), "503,500,500,500,525,500");
    // Each treasure row is split: the first numbers form the list above, the second ones the
    // levels.
    EXPECT_EQ(DefenderDungeon::TreasureLevels(), (std::array{2, 0, 0, 0, 4, 0}));
    EXPECT_EQ(GetPvPModeRoomMonsterItemList().size(), 1U);

    // The attacked floor is shown in the place of the first.
    EXPECT_EQ(AttackOtherDruvanModeRoomManager::GetPVPStandBasePositionInfo(2),
              "0.000,-4.300;-2.500,-3.000;2.500,-3.000;-3.200,-1.200;3.200,-1.200");
    // Floor 0 needs no shift and keeps the monster's own place at 1.5,-4. Floor 2 above was raised
    // by 36, from -40.30 to -4.300.
    EXPECT_EQ(AttackOtherDruvanModeRoomManager::GetPVPStandBasePositionInfo(0), GetPvPModeRoomStandBasePositionInfo(0));
}

TEST_F(DefenderDungeonTest, ADamagedReplyBringsNoMonsters) {
    // Emptied first, or monsters stored by an earlier test could be taken for those of this reply.
    SetPvPModeRoomMonsterItemList("");
    EXPECT_THROW(DefenderDungeon::Store(Reply("high,Sooty,404")), std::exception);
    // No monsters may mean an empty list or one that starts with a null entry.
    EXPECT_TRUE(GetPvPModeRoomMonsterItemList().empty() || !GetPvPModeRoomMonsterItemList().front());
}

TEST_F(DefenderDungeonTest, TheServerHearsWhoOfTheDefendersFell) {
    FightBench bench(1);
    MonsterItem record;
    record.BagIndex = 14;
    CharacterCore& defender = bench.AddMonster(Kind(2, "monster/2"), std::make_shared<MonsterItem>(record), {0, -2}, 0);
    auto& referee = NewObject().Add<AttackOtherDruvanHandler>();
    SetPvPAttackFloorNo(1);
    referee.RecordDeath(defender);
    // The 14 is the BagIndex of the defender's record, and the 2 at the end is the number of its
    // kind.
    EXPECT_EQ(referee.SetPVPModeDefeatedMonstersIDListToPHPString(), "1,0,14,2");
}
