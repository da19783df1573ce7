#pragma once

#include <array>
#include <functional>
#include <string>

class Component;
class ServerReply;

/// Another ruler's dungeon, as it is kept for the raid.
namespace DefenderDungeon {

/// Downloads and stores it, and hands over its monsters' records; nothing of them when nobody lives there.
void HTTP_GetPvPRoomInfo(Component& owner, const std::string& target_id, bool isRevenge,
                         std::function<void(const std::string& monsters)> stored, std::function<void()> failed);

/// Throws when the reply can't be read; what came before it stays stored.
void Store(const ServerReply& reply);

/// The levels of the treasures on its six pedestals; 0 for one that isn't known.
std::array<int, 6> TreasureLevels();

}  // namespace DefenderDungeon
