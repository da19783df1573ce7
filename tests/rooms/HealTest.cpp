/*
 * Plays the healing of a monster through against a test server. The fixture fetches the starting
 * monsters, wins two boss stages and has the server halve one monster's health; the test then asks
 * the floating bag to heal and compares callback count, health and potion count. Settle() follows
 * the requests before their results are read, since replies arrive later.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "net/ServerSession.h"
#include "net/URLCommon.h"
#include "platform/assets/Templates.h"
#include "protocol/MonsterCare.h"
#include "screens/rooms/bag/FloatingBagManager.h"
#include "screens/stages/results/StageResultHandler.h"

using namespace DataStorageHandler;

namespace {

constexpr int kPotion = 33;

/// A player whose second monster is wounded and who has won a potion.
class HealTest : public ServerSession {
protected:
    HealTest() {
        Component& asker = NewObject().Add<Asker>();
        // Both requests that use this handler carry their monsters in part 3 of the reply. The
        // highest bag index only grows, so a reply with a single monster can't lower it.
        const auto store = [](const ServerReply& reply) {
            for (const auto& monster : JsonConverter::GetMonsterItemList(reply[3])) {
                SetMonsterItem(*monster, true);
                SetMonsterItemsMaxBagIndex(std::max(GetMonsterItemsMaxBagIndex(), monster->BagIndex));
            }
        };
        ServerRequest(URLCommon::URL_GetBeginnerMonster, {{"list_id", "1"}}).Success(store).Send(asker);
        Settle();
        for (const int stage : {1, 2}) {
            NewObject().Add<StageResultHandler>().PHP_GetStageResult(StageType::BOSS_BATTLE, stage, 30, {}, "");
            Settle();
            // Taken away so that the next stage starts with a handler of its own behind
            // Instance().
            StageResultHandler::Instance()->Object().Destroy();
        }
        const auto monster = GetMonsterItem(2);
        ServerRequest(URLCommon::URL_SetIdleRoomRemoveMonster,
                      {{"monster_id", std::to_string(monster->MonsterNo)}, {"bag_index", "2"}, {"hp_rate", "0.5"}})
            .Success(store)
            .Send(asker);
        Settle();
    }

    FloatingBagManager& bag = *Templates::Create("floating-bag", NewObject()).Get<FloatingBagManager>();
};

}  // namespace

TEST_F(HealTest, APotionHealsOneMonster) {
    EXPECT_NEAR(GetMonsterItem(2)->HealthPointRate, 0.5f, 0.01f);
    ASSERT_EQ(GetItemValue(kPotion), 1);
    int healed = 0;
    const auto count = [&] { healed++; };
    // Three orders that must not run the callback: nobody to heal, the whole bag for a heal of
    // one, and a kind of heal numbered 3.
    bag.PHP_SetMonsterItemListHPFull({}, MonsterCare::kHealOne, count);
    bag.PHP_SetMonsterItemListHPFull(GetAllMonsterItems(), MonsterCare::kHealOne, count);
    bag.PHP_SetMonsterItemListHPFull({GetMonsterItem(2)}, 3, count);
    Settle();
    EXPECT_EQ(healed, 0);

    bag.PHP_SetMonsterItemListHPFull({GetMonsterItem(2)}, MonsterCare::kHealOne, count);
    Settle();
    EXPECT_EQ(healed, 1);
    EXPECT_EQ(GetMonsterItem(2)->HealthPointRate, 1);
    EXPECT_EQ(GetItemValue(kPotion), 0);

    const auto wounded = GetMonsterItem(2);
    // Written into the local record alone, without a request, so a health still at 0.5 afterwards
    // shows that the order changed nothing.
    wounded->HealthPointRate = 0.5f;
    bag.PHP_SetMonsterItemListHPFull({wounded}, MonsterCare::kHealOne, count);
    Settle();
    EXPECT_EQ(GetMonsterItem(2)->HealthPointRate, 0.5f) << "the server has no potion left";
}
