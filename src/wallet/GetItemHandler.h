#pragma once

#include <functional>

#include "core/SingletonTool.h"
#include "net/ServerRequest.h"

/// Changes how many of an item the player has, here or on the server. The server's count always holds.
class GetItemHandler : public SingletonTool<GetItemHandler> {
public:
    // Only on this device.
    static void SetItem(int itemId, int quantity);
    static void AddItem(int itemId, int amount);

    /// Asks the server for an item's quantity; -1 asks for all.
    void GetItem(int itemId);
    void Btn_GetTreasure();
    /// The request that changes a quantity on the server.
    static ServerRequest Change(int itemId, int changed_quantity);
    /// Changes the quantity on the server. `refused` runs when the server says no.
    void PHP_SetItem(int itemId, int changed_quantity, std::function<void()> callback = {},
                     std::function<void()> refused = {});
    /// The server remembers a step by an item, for a player who comes back on another device.
    static void GiveMarker(int item);
};
