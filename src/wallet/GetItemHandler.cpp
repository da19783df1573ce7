/*
 * Keeps the stored item quantities in step with the server. GetItem asks for quantities and merges
 * them into the dictionary, while Change sends a difference and stores the total that comes back.
 * SetItem and AddItem touch the local store alone.
 */
#include "wallet/GetItemHandler.h"

#include "core/records/Amounts.h"
#include "core/state/Items.h"
#include "net/URLCommon.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

SCENE_COMPONENT(GetItemHandler, GetItem, Btn_GetTreasure)

namespace {

constexpr int kAllItems = -1;

}  // namespace

void GetItemHandler::SetItem(int itemId, int quantity) {
    DataStorageHandler::SetItemValue(itemId, quantity);
}
void GetItemHandler::AddItem(int itemId, int amount) {
    SetItem(itemId, DataStorageHandler::GetItemValue(itemId) + amount);
}

void GetItemHandler::GetItem(int itemId) {
    ServerRequest(URLCommon::URL_GetItem, {{"item_id", std::to_string(itemId)}})
        .Learn([](const ServerReply& reply) {
            auto items = DataStorageHandler::GetItemDictionary();
            // Items that the reply doesn't name keep their quantity.
            for (const auto& [item, quantity] : ReadAmounts(reply.Only())) items[item] = quantity;
            DataStorageHandler::SetItemDictionary(items);
        })
        .Send(*this);
}
void GetItemHandler::Btn_GetTreasure() {
    GetItem(kAllItems);
}

// The request is returned unsent, so that the caller can add its own handlers before Send.
ServerRequest GetItemHandler::Change(int itemId, int changed_quantity) {
    return ServerRequest(URLCommon::URL_SetItem,
                         {{"item_id", std::to_string(itemId)}, {"changed_quantity", std::to_string(changed_quantity)}})
        .Keep([](const ServerReply& reply) {
            // The reply is an item and its new total: "7;12" sets item 7 to 12, whatever was
            // stored before.
            const auto total = Split(reply.Only(), ";");
            SetItem(Numbers::Int(total.at(0)), Numbers::Int(total.at(1)));
        });
}

void GetItemHandler::PHP_SetItem(int itemId, int changed_quantity, std::function<void()> callback,
                                 std::function<void()> refused) {
    Change(itemId, changed_quantity)
        .Success([callback = std::move(callback)](const ServerReply&) {
            if (callback) callback();
        })
        .Failure([refused = std::move(refused)] {
            if (refused) refused();
        })
        .Send(*this);
}

void GetItemHandler::GiveMarker(int item) {
    // Where there is no instance, nothing is sent and the marker isn't given.
    if (GetItemHandler* items = Instance()) items->PHP_SetItem(item, 1);
}
