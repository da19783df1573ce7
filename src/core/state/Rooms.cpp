/*
 * Builds the keys for room data and handles the rooms whose reading needs more than a plain
 * lookup. Trial rooms write their defaults into the store at the first read, so later reads find
 * them there. The opponent's monsters are kept as one JSON text and converted on each request.
 * Deleting a room removes its type, monsters and traps together.
 */
#include "core/state/Rooms.h"

#include <fmt/format.h>

#include <array>

#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"

namespace DataStorageHandler {

namespace {

constexpr int kDefaultRoomType = 5;
constexpr std::string_view kTrialMonsters = "trial_stage_monster_info";
constexpr std::string_view kTrialPositions = "trial_standbase_pos_info";
// Used as a key by itself, without a floor: one list covers the opponent's whole dungeon.
constexpr std::string_view kOpponentsMonsters = "pvp_room_monster_item";

/// Floors lie 18 apart, these rows 19: farther down the bases stand a little deeper in their room.
constexpr std::array<std::string_view, 3> kStandBasePositions = {
    "0,-4.3;-2.5,-3;2.5,-3;-3.2,-1.2;3.2,-1.2",
    "0,-23.3;-2.5,-22;2.5,-22;-3.2,-20.2;3.2,-20.2",
    "0,-42.3;-2.5,-41;2.5,-41;-3.2,-39.2;3.2,-39.2",
};

// Text that is already stored is kept, even when it is empty. An empty default isn't written, so
// asking for a floor without one adds no key.
std::string GetOrBegin(const std::string& key, std::string_view first) {
    if (!Store::Player().Has(key) && !first.empty()) Store::Player().SetText(key, first);
    return Store::Player().GetText(key);
}

void DeleteFields(int floor, std::initializer_list<std::string_view> fields) {
    const Store::Transaction together(Store::Player());
    for (const auto field : fields) Store::Player().Delete(GetRoomKey(floor, field));
}

}  // namespace

// Floor 2 and idle_room_no give Room.2.idle_room_no.
std::string GetRoomKey(int floor, std::string_view field) {
    return fmt::format("Room.{}.{}", floor, field);
}

int GetRoomType(int floor, std::string_view field) {
    const int type = Store::Player().GetInt(GetRoomKey(floor, field));
    // Zero and negative numbers count as no type.
    return type > 0 ? type : kDefaultRoomType;
}

std::string GetTrialModeRoomMonsterInfo(int floor) {
    return GetOrBegin(GetRoomKey(floor, kTrialMonsters), kEmptyRoomMonsterInfo);
}
void SetTrialModeRoomMonsterInfo(int floor, std::string_view text) {
    Store::Player().SetText(GetRoomKey(floor, kTrialMonsters), text);
}

std::string GetTrialModeRoomStandBasePositionInfo(int floor) {
    // Floors 0 to 2 have defaults. Floor 3 has none, so nothing is stored for it.
    return GetOrBegin(GetRoomKey(floor, kTrialPositions), DefaultStandBasePositions(floor));
}
void SetTrialModeRoomStandBasePositionInfo(int floor, std::string_view text) {
    Store::Player().SetText(GetRoomKey(floor, kTrialPositions), text);
}

std::vector<std::shared_ptr<MonsterItem>> GetPvPModeRoomMonsterItemList() {
    return JsonConverter::GetMonsterItemList(Store::Player().GetText(kOpponentsMonsters));
}
void SetPvPModeRoomMonsterItemList(std::string_view text) {
    Store::Player().SetText(kOpponentsMonsters, text);
}

std::string_view DefaultStandBasePositions(int floor) {
    // The sign is tested before the cast, which would turn -1 into a huge index.
    const bool exists = floor >= 0 && floor < static_cast<int>(kStandBasePositions.size());
    return exists ? kStandBasePositions[static_cast<std::size_t>(floor)] : std::string_view();
}

// The names must match those given to the accessors in the header. Afterwards the type reads as 5
// again.
void DeleteIdleModeRoom(int floor) {
    DeleteFields(floor, {"idle_room_no", "idle_monster_info", "idle_trap_info"});
}
void DeleteStageModeRoom(int floor) {
    DeleteFields(floor, {"stage_room_no", "stage_monster_info", "stage_trap_info"});
}

}  // namespace DataStorageHandler
