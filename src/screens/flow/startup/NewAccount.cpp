/*
 * Writes the first values of a player's state and clears away those of an earlier account. Begin
 * is the part that Store and Replace share: Store adds what the server sent for a new account,
 * Replace puts back what outlives the old one. What must survive is read before Forget empties the
 * store, and the writes are grouped in transactions.
 */
#include "screens/flow/startup/NewAccount.h"

#include "core/PlayerStores.h"
#include "core/Session.h"
#include "core/state/Items.h"
#include "core/state/Life.h"
#include "core/state/Monsters.h"
#include "core/state/Rooms.h"
#include "core/state/Values.h"
#include "home/RoomManager.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"
#include "protocol/Lives.h"
#include "protocol/MonsterPens.h"
#include "protocol/ServerReply.h"
#include "rooms/DefaultLayouts.h"
#include "shop/services/OpenOrders.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

namespace {

constexpr int kTreasures = 100;

void SetTreasureInfo() {
    // The ids follow each other without a gap, from kTreasures to kTreasures + 99.
    for (int id = ItemNumbers::kTreasures; id < ItemNumbers::kTreasures + kTreasures; ++id)
        SetTreasureDynamicInfo(Treasure(fmt::format("{},0,-1", id)));
}

void SetFirstRooms() {
    for (const int floor : {1, 2}) {
        SetStageModeRoomID(floor, 5);
        SetDailyStageModeRoomID(floor, 1);
    }
    SetEquipTreasure("0,0,0,0,0,0");
    RoomPathingHelper::ResetRoomMonsterInfo();
    RoomPathingHelper::ResetRoomMonsterPosInfo();
}

void SetFirstProgress() {
    SetDruvanLevel(1);
    SetDruvanExp(0);
    SetLifeTimerLifes(Lives::kFull);  // without lives the ruler lies on the floor
    SetKingCostumeId(ItemNumbers::kFirstCostume);
    SetIdleLevel(1);
    SetBossBattleStageNo(1);
    SetGachaCount(0);
    SetTotalCoinGachaCount(0);
    SetTotalDiamondGachaCount(0);
    SetGachaLevel(1);
    SetPatrolMonsterIndex(0);
}

// Leaves coins, diamonds and the idle rooms alone; Store sets those itself. It also clears the
// server, so Replace has to set that again afterwards.
void Begin(std::string_view user, std::string_view uuid) {
    SetUserID(user);
    SetUserUUID(uuid);
    PlayerStores::SetServer("");  // until one has let it in
    PlayerStores::SetCheck("");
    SetFirstProgress();
    SetFirstRooms();
    SetTreasureInfo();
    SetMaxBagNumCount(MonsterPens::kFirstRoom);
    SetMonsterItemsMaxBagIndex(MonsterPens::kFirstRoom);
    SetUserHasRegistered();
}

}  // namespace

void NewAccount::Store(const ServerReply& reply, std::string_view uuid) {
    // Read in full before the transaction opens: at() throws when a field is missing, so a short
    // reply changes nothing. "u1;50;3" gives user u1, 50 coins and 3 diamonds.
    const auto account = Split(reply.Only(), ";");
    const int coins = Numbers::Int(account.at(1));
    const int diamonds = Numbers::Int(account.at(2));

    const ::Store::Transaction together(::Store::Player());
    Begin(account[0], uuid);
    SetCurrencyCoin(coins);
    SetCurrencyDiamond(diamonds);
    for (const int floor : {1, 2}) SetIdleModeRoomID(floor, 5);
    SetSoundSwitch(true);
    SetBgmSwitch(true);
}

void NewAccount::Forget() {
    // Taken out first, because DeleteAll removes the orders with the rest.
    const auto orders = OpenOrders::All();
    const ::Store::Transaction together(::Store::Player());
    ::Store::Player().DeleteAll();
    for (const auto& order : orders) OpenOrders::Add(order);
}

void NewAccount::Leave() {
    if (RoomManager* home = RoomManager::Instance()) home->Object().Destroy();  // it outlives every scene
    Session::End();
}

void NewAccount::Replace(std::string_view user, std::string_view uuid) {
    Leave();
    // These and the server are copied now, since Forget deletes them and the lines at the end
    // write them back.
    const bool hasSound = GetSoundSwitch(), hasMusic = GetBgmSwitch();
    const std::string server = PlayerStores::GetServer();
    const ::Store::Transaction together(::Store::Player());
    Forget();
    Begin(user, uuid);
    PlayerStores::SetServer(server);
    SetSoundSwitch(hasSound);
    SetBgmSwitch(hasMusic);
}
