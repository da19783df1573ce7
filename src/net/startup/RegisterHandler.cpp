/*
 * Registers a new player with the server and writes the state the account starts with. RegisterCor
 * sends a fresh uuid and hands the reply to SetRegisterResult, which checks and parses it, then
 * stores the ids, the currencies and the starting values of the helpers above it under one
 * transaction. Only after that exchange does the routine ask for the first room item.
 */
#include "net/startup/RegisterHandler.h"

#include "core/DataStorageHandler.h"
#include "core/GetItemHandler.h"
#include "net/startup/StartUp.h"
#include "platform/Guid.h"
#include "platform/services/Device.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "rooms/DefaultLayouts.h"

SCENE_COMPONENT(RegisterHandler, TextUserID)

using namespace DataStorageHandler;

namespace {

constexpr int kFirstRoomItem = 601;
constexpr int kFirstCostume = 400;
constexpr int kFirstBag = 30;
constexpr int kTreasures = 100;
constexpr int kFirstTreasureId = 500;

void SetTreasureInfo() {
    // Covers ids 500 to 599, the end being excluded: the first text is "500,0,-1", the last
    // "599,0,-1".
    for (int id = kFirstTreasureId; id < kFirstTreasureId + kTreasures; ++id)
        SetTreasureDynamicInfo(Treasure(fmt::format("{},0,-1", id)));
}

void SetFirstRooms() {
    for (const int floor : {1, 2}) {
        SetIdleModeRoomID(floor, 5);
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
    SetKingCostumeId(kFirstCostume);
    SetIdleLevel(1);
    SetBossBattleStageNo(1);
    SetGachaCount(0);
    SetTotalCoinGachaCount(0);
    SetTotalDiamondGachaCount(0);
    SetGachaLevel(1);
    SetPatrolMonsterIndex(0);
}

}  // namespace

Routine RegisterHandler::RegisterCor() {
    // Lives in the routine's frame, outside the request, because the reply must be stored with the
    // same uuid that was sent. Each call of the request replaces it.
    std::string uuid;
    const auto request = [&uuid] {
        uuid = NewGuid();
        return ServerRequest(URLCommon::URL_Register,
                             [&uuid] {
                                 return ServerRequest::Fields{{"uuid", uuid},
                                                              {"os", Device::System()},
                                                              {"app_version", Numbers::Text(GetStaticAppversion())}};
                             })
            .WithoutAccount();
    };
    co_await StartUp::Ask(URLCommon::URL_Register, request, StartUp::kPauseSeconds,
                          [&](const ServerReply& reply) { SetRegisterResult(reply, uuid); });
    if (GetItemHandler::isInitialized()) GetItemHandler::Instance()->PHP_SetItem(kFirstRoomItem, 1);
}

void RegisterHandler::SetRegisterResult(const ServerReply& reply, std::string_view uuid) {
    StartUp::Require(reply);
    // The fourth field holds id, coins and diamonds: "17;500;20" gives user 17, 500 coins and 20
    // diamonds.
    const auto account = Split(reply[3], ";");
    const int coins = Numbers::Int(account.at(1));
    const int diamonds = Numbers::Int(account.at(2));

    // Opened after the checks and the parsing, so that a reply with too few parts throws at at()
    // before anything is set. It spans the setters down to the end of the method.
    const Store::Transaction together(Store::Player());
    SetUserID(account[0]);
    SetUserUUID(uuid);
    SetCurrencyCoin(coins);
    SetCurrencyDiamond(diamonds);
    SetFirstProgress();
    SetFirstRooms();
    SetTreasureInfo();
    SetMaxBagNumCount(kFirstBag);
    SetMonsterItemsMaxBagIndex(kFirstBag);
    SetSoundSwitch(true);
    SetBgmSwitch(true);
    SetUserHasRegistered();
    TextUserID->text = fmt::format("UID : {}", account[0]);
}
