/*
 * Registers a player through StartUp::Ask, which repeats the request until SetRegisterResult
 * accepts the reply. The function that builds the request and the one that reads the reply share a
 * single uuid, so the UUID that is stored is the one the server has just answered.
 */
#include "screens/flow/startup/RegisterHandler.h"

#include "core/state/Values.h"
#include "net/URLCommon.h"
#include "platform/Guid.h"
#include "platform/services/Device.h"
#include "platform/text/Numbers.h"
#include "protocol/ItemNumbers.h"
#include "screens/flow/startup/NewAccount.h"
#include "screens/flow/startup/StartUp.h"
#include "wallet/GetItemHandler.h"

SCENE_COMPONENT(RegisterHandler, TextUserID)

Routine RegisterHandler::RegisterCor() {
    std::string uuid;
    // The reference stays valid because this coroutine, which owns uuid, waits until Ask has
    // ended.
    const auto request = [&uuid] {
        uuid = NewGuid();
        return ServerRequest(URLCommon::URL_Register,
                             {{"uuid", uuid},
                              {"os", Device::System()},
                              {"app_version", Numbers::Text(DataStorageHandler::GetStaticAppversion())}})
            .WithoutAccount();
    };
    co_await StartUp::Ask(URLCommon::URL_Register, request, StartUp::kPauseSeconds,
                          [&](const ServerReply& reply) { SetRegisterResult(reply, uuid); });
    if (GetItemHandler::isInitialized()) GetItemHandler::Instance()->PHP_SetItem(ItemNumbers::kRoomTypes + 1, 1);
}

void RegisterHandler::SetRegisterResult(const ServerReply& reply, std::string_view uuid) {
    // Throws before anything is stored, which makes Ask tell the player and try again.
    StartUp::Require(reply);
    NewAccount::Store(reply, uuid);
    TextUserID->text = "UID : " + DataStorageHandler::GetUserID();
}
