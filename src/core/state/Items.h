#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/records/Inventory.h"
#include "core/records/Treasure.h"
#include "platform/object/Event.h"

/// Everything countable that the player owns, and what it is.
namespace DataStorageHandler {

using ItemDictionary = std::map<int, int>;  // quantities by item number

ItemDictionary GetItemDictionary();
void SetItemDictionary(const ItemDictionary& items);
/// 0 for an item that the player doesn't have.
int GetItemValue(int itemId);
void SetItemValue(int itemId, int quantity);

/// Floors of the dungeon: 1, and one more for each of the items 200 and 201.
int GetMaxFloor();
/// The traps: "4,2;5,0" and so on to 12.
std::string GetTrapItemsInfo();

/// An item that the server never described has its number and nothing else.
Inventory GetItemInfo(int itemNo);
void SetItemInfo(const Inventory& item);
std::vector<Inventory> GetItems();

/// A treasure that was never stored has the number 500.
Treasure GetTreasure(int treasureId);
/// Numbers 0 to 99.
std::vector<Treasure> GetTreasures();
void SetTreasureDynamicInfo(const Treasure& treasure);
std::string GetTreasureStaticInfo(int treasureId);
void SetTreasureStaticInfo(int treasureId, std::string_view text);

/// The treasure in a room: 0 when there is none, -1 when there is no such place.
int GetRoomTreasureInfo(int floor, bool is_left);
/// The record of the player's treasure in a slot; without a number when there is none.
Treasure GetRoomTreasure(int floor, bool isLeft);

/// Whether anything has come since the player last opened the bag.
bool GetAddNewItem();
void SetAddNewItem(bool isNew);
/// Raised with the new value.
Event<bool>& AddNewItemChanged();

/// Stars that were collected towards a mission reward.
int GetMissionRewardStar(int id);
void SetMissionRewardStar(int id, int count);

}  // namespace DataStorageHandler
