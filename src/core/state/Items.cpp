/*
 * Keeps the player's items, treasures and mission stars. All item quantities lie in one JSON
 * dictionary, which is read and written as a whole, while item definitions have a key each. A
 * treasure is split over two keys, one for number, quantity and level and one for its texts, and
 * GetTreasure joins them. Questions such as the highest floor or the traps owned are answered from
 * the dictionary.
 */
#include "core/state/Items.h"

#include <fmt/format.h>

#include "core/records/JsonConverter.h"
#include "core/state/Values.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Floors.h"
#include "protocol/ItemNumbers.h"

namespace DataStorageHandler {

namespace {

constexpr std::string_view kDictionary = "ItemsDictionaryJSONString";
constexpr std::string_view kNewItem = "IsAddNewItem";
// GetItems runs from 0 to 184 and GetTreasures from 0 to 99; higher numbers have to be asked for
// singly.
constexpr int kListedItems = 185;
constexpr int kListedTreasures = 100;

std::string GetItemKey(int itemNo) {
    return fmt::format("Item.{}.Info", itemNo);
}
std::string GetTreasureDynamicKey(int treasureId) {
    return fmt::format("Treasure.{}.Dynamic", treasureId);
}
std::string GetTreasureStaticKey(int treasureId) {
    return fmt::format("Treasure.{}.Static", treasureId);
}
std::string GetRewardStarKey(int id) {
    return fmt::format("MissionRewardStar.{}", id);
}

// An item that isn't in the dictionary counts as 0.
int Quantity(const ItemDictionary& items, int itemId) {
    const auto found = items.find(itemId);
    return found == items.end() ? 0 : found->second;
}

}  // namespace

ItemDictionary GetItemDictionary() {
    const auto text = Store::Player().GetText(kDictionary);
    return text.empty() ? ItemDictionary() : JsonConverter::GetItemsDictionary(text);
}

void SetItemDictionary(const ItemDictionary& items) {
    const auto text = JsonConverter::ToJson(items);
    Store::Player().SetText(kDictionary, text);
    Log::Debug("DataStorageHandler.SetItemDictionary: {}", text);
}

int GetItemValue(int itemId) {
    return Quantity(GetItemDictionary(), itemId);
}

// Reads the dictionary, changes one entry and writes all of it back. A copy taken before this call
// and stored after it would undo the change.
void SetItemValue(int itemId, int quantity) {
    auto items = GetItemDictionary();
    items[itemId] = quantity;
    SetItemDictionary(items);
}

// Each floor item adds one at most, however many are owned, so the result lies between 1 and 3.
int GetMaxFloor() {
    const auto items = GetItemDictionary();
    return 1 + (Quantity(items, ItemNumbers::kSecondFloor) > 0 ? 1 : 0) +
           (Quantity(items, ItemNumbers::kThirdFloor) > 0 ? 1 : 0);
}

std::string GetTrapItemsInfo() {
    const auto items = GetItemDictionary();
    std::string text;
    for (int trap = ItemNumbers::kFirstTrap; trap <= ItemNumbers::kLastTrap; ++trap) {
        // Traps with quantity 0 are listed too, so the text has an entry for each trap number. The
        // ";" goes before every entry but the first.
        text += fmt::format("{}{},{}", text.empty() ? "" : ";", trap, Quantity(items, trap));
    }
    return text;
}

// Without a stored definition the item still gets its number, with an empty text.
Inventory GetItemInfo(int itemNo) {
    const auto definition = Store::Player().GetText(GetItemKey(itemNo));
    return definition.empty() ? Inventory(itemNo, "") : Inventory(definition);
}
void SetItemInfo(const Inventory& item) {
    Store::Player().SetText(GetItemKey(item.InventoryNo), item.Text());
}
// Items without a definition are kept in the list, so the position equals the item number that was
// asked for.
std::vector<Inventory> GetItems() {
    std::vector<Inventory> items;
    for (int itemNo = 0; itemNo < kListedItems; ++itemNo) items.push_back(GetItemInfo(itemNo));
    return items;
}

Treasure GetTreasure(int treasureId) {
    Treasure treasure(Store::Player().GetText(GetTreasureDynamicKey(treasureId)));
    // For treasure 7 the constructor takes 500 off the stored 7, and adding it here brings back 7.
    treasure.ID += ItemNumbers::kTreasures;  // stored with its own number, but read like an item's
    const auto texts = Split(GetTreasureStaticInfo(treasureId), ",");
    // Fewer than three pieces leave all three texts empty. The texts can't contain a comma
    // themselves, as it would shift the ones behind it.
    if (texts.size() >= 3) {
        treasure.Description = texts[0];
        treasure.SkillDescription = texts[1];
        treasure.IconSpriteAddress = texts[2];
    }
    return treasure;
}
std::vector<Treasure> GetTreasures() {
    std::vector<Treasure> treasures;
    for (int id = 0; id < kListedTreasures; ++id) treasures.push_back(GetTreasure(id));
    return treasures;
}
// Writes the treasure's own number, not the item number; GetTreasure counts on this. The texts
// have a key of their own and stay untouched.
void SetTreasureDynamicInfo(const Treasure& treasure) {
    Store::Player().SetText(GetTreasureDynamicKey(treasure.ID),
                            fmt::format("{},{},{}", treasure.ID, treasure.Quantity, treasure.Level));
}
std::string GetTreasureStaticInfo(int treasureId) {
    return Store::Player().GetText(GetTreasureStaticKey(treasureId));
}
void SetTreasureStaticInfo(int treasureId, std::string_view text) {
    Store::Player().SetText(GetTreasureStaticKey(treasureId), text);
}

// Floors count from 0 and have two places each, left before right: the right one of floor 1 is at
// index 3. The answer is -1 when there is no readable number.
int GetRoomTreasureInfo(int floor, bool is_left) {
    const auto places = Split(GetEquipTreasure(), ",");
    // Checks the length for all floors first, so once the floor is in range too, the index below
    // can't run past the end.
    if (places.size() < 2 * Floors::kMost) return -1;
    if (floor < 0 || floor >= Floors::kMost) {
        Log::Error("GetRoomTreasureInfo() : 錯誤的 room_id ");
        return -1;
    }
    const auto treasure = Numbers::TryInt(places[static_cast<std::size_t>(2 * floor + (is_left ? 0 : 1))]);
    if (!treasure) Log::Error("GetRoomTreasureInfo() : Failed to parse room_equip_treasure to an integer.");
    return treasure.value_or(-1);
}
Treasure GetRoomTreasure(int floor, bool isLeft) {
    const int treasure = GetRoomTreasureInfo(floor, isLeft);
    // Both 0 and -1 mean that no treasure is there and give an empty record.
    return treasure > 0 ? GetTreasure(treasure) : Treasure();
}

bool GetAddNewItem() {
    return Store::Player().GetInt(kNewItem) == 1;
}
// Stores before it raises, so a listener that calls GetAddNewItem gets the new value. The event
// comes with each call, even when nothing changed.
void SetAddNewItem(bool isNew) {
    Store::Player().SetInt(kNewItem, isNew ? 1 : 0);
    AddNewItemChanged().Raise(isNew);
}
Event<bool>& AddNewItemChanged() {
    // Made at the first call and shared by all callers from then on.
    static Event<bool> event;
    return event;
}

int GetMissionRewardStar(int id) {
    return Store::Player().GetInt(GetRewardStarKey(id));
}
// Replaces the count and doesn't add to it.
void SetMissionRewardStar(int id, int count) {
    Store::Player().SetInt(GetRewardStarKey(id), count);
}

}  // namespace DataStorageHandler
