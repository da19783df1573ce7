#include "server/state/Rooms.h"

#include <fmt/format.h>

#include <set>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Floors.h"
#include "protocol/ItemNumbers.h"
#include "protocol/replies/Ruler.h"
#include "server/World.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Player.h"

namespace Server {

namespace {

/// Wide enough for every dungeon of three floors.
constexpr float kFarthest = 100;

constexpr int kRobberyUpload = 3, kTrialUpload = 1;

/// The parts of one entry of an uploaded list.
std::vector<std::string_view> Parts(std::string_view entry, std::size_t count) {
    std::vector<std::string_view> parts = Split(entry, ",");
    if (parts.size() != count) throw Refusal("malformed list of rooms");
    return parts;
}

int ReadInt(std::string_view text, int lowest, int highest) {
    const std::optional<int> number = Numbers::TryInt(text);
    if (!number || *number < lowest || *number > highest) throw Refusal("malformed list of rooms");
    return *number;
}

float ReadPosition(std::string_view text) {
    const std::optional<float> position = Numbers::TryFloat(text);
    if (!position || std::abs(*position) > kFarthest) throw Refusal("malformed list of rooms");
    return *position;
}

/// "floor,type;…". The list names one floor more than there are; that entry has no meaning.
std::map<int, int> ReadRoomTypes(const Player& player, std::string_view text) {
    std::map<int, int> types;
    for (const std::string_view entry : SplitFilled(text, ";")) {
        const auto parts = Parts(entry, 2);
        const int floor = ReadInt(parts[0], 0, Floors::kMost);
        const int type = ReadInt(parts[1], 1, Floors::kRoomTypes);
        if (floor == Floors::kMost) continue;
        if (player.Quantity(ItemNumbers::kRoomTypes + type) == 0)
            throw Refusal("the player doesn't own this type of room");
        types[floor] = type;
    }
    return types;
}

/// "floor,base,bag index,kind,x,y;…": monsters of the player, each in one place, one in each place.
std::vector<Placement> ReadPlacements(const Player& player, std::string_view text) {
    std::vector<Placement> placements;
    std::set<std::pair<int, int>> places;
    std::set<int> monsters;
    for (const std::string_view entry : SplitFilled(text, ";")) {
        const auto parts = Parts(entry, 6);
        const Placement place{ReadInt(parts[0], 0, Floors::kMost - 1),
                              ReadInt(parts[1], 0, static_cast<int>(Floors::kStandBases.size()) - 1),
                              ReadInt(parts[2], 1, Monster::kHighestBagIndex),
                              ReadInt(parts[3], 1, 999),
                              ReadPosition(parts[4]),
                              ReadPosition(parts[5])};
        player.GetMonster(place.bagIndex, place.kind);
        if (!places.emplace(place.floor, place.base).second || !monsters.insert(place.bagIndex).second) {
            throw Refusal("a place or a monster is named twice");
        }
        placements.push_back(place);
    }
    return placements;
}

Reply Store(Call& call, RoomMode mode) {
    SetPlacements(call.world.database, call.player, mode, ReadPlacements(call.player, call.form.Text("monster_list")));
    return {};
}

Reply SetBossBattleRoomInfo(Call& call) {
    SetRoomTypes(call.world.database, call.player, ReadRoomTypes(call.player, call.form.Text("room_list")));
    return Store(call, RoomMode::MainBattle);
}

Reply SetRobberyMonsterInfo(Call& call) {
    return Store(call, RoomMode::Robbery);
}

Reply SetOrdealMonsterInfo(Call& call) {
    return Store(call, RoomMode::Trial);
}

/// What a device that has just got the account needs to build its rooms again.
Reply GetRoomInfo(Call& call) {
    if (call.form.Text("target_id") != UserId(call.player.account.number)) throw Refusal("another player's rooms");
    Database& database = call.world.database;
    const auto treasures = Join(Split(std::string_view(call.player.account.equippedTreasures), ","), ";",
                                [](std::string_view treasure) { return fmt::format("{},0", treasure); });
    return {{OwnRooms::Rooms, ReplyTexts::Rooms(RoomTypes(database, call.player))},
            {OwnRooms::Places, ReplyTexts::Places(Placements(database, call.player, RoomMode::MainBattle))},
            {OwnRooms::Treasures, treasures}};
}

/// The game only looks whether this reply is whole, with five lists.
Reply GetOnlineRoomInfo(Call& call) {
    Reply reply = GetRoomInfo(call);
    reply.payload.resize(5);
    return reply;
}

}  // namespace

std::span<const Operation> RoomOperations() {
    static const Operation kOperations[] = {
        {"set_bossbattle_room_info",
         {TextField("room_list", 256), TextField("monster_list", 4096)},
         SetBossBattleRoomInfo},
        {"set_robbery_monster_info",
         {NumberField("type_id", kRobberyUpload, kRobberyUpload), TextField("monster_list", 4096)},
         SetRobberyMonsterInfo},
        {"set_ordeal_monster_info",
         {NumberField("stage_type", kTrialUpload, kTrialUpload), TextField("monster_list", 4096)},
         SetOrdealMonsterInfo},
        {"get_bossbattle_room_info", {TextField("target_id", 16)}, GetRoomInfo},
        {"get_online_room_info", {TextField("target_id", 16)}, GetOnlineRoomInfo},
    };
    return kOperations;
}

}  // namespace Server
