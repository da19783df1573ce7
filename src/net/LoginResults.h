#pragma once

#include <string_view>

#include "platform/object/Event.h"

class ServerReply;

/// What the login and the downloads after it bring into the player's state. Each reads its whole reply first: one that
/// can't be read throws and has changed nothing. A full list also takes away what isn't in it, so that nothing is left
/// of an account that was on this device before.
namespace LoginResults {

/// Currencies, premium pass and the progress of all battles.
void SetLoginResult(const ServerReply& reply);
/// "" or when the premium pass ends.
void SetPremiumPassEnd(std::string_view limitDate);
Event<>& PremiumPassChanged();
/// Items, and the size of the monster bag that follows from them.
void GetItemResult(const ServerReply& reply);
/// Rooms and teams of the main battle, and the treasures in the rooms.
void GetStageRoomInfoResult(const ServerReply& reply);
void GetMonsterItemResult(const ServerReply& reply);
void GetTreasureResult(const ServerReply& reply);
/// The raids on the idle dungeon; this reply has no frame.
void GetIdleModeSpawnEnemyInfoResult(std::string_view text);
void GetHeroItemResult(const ServerReply& reply);
void GetStaticItemInfoResult(const ServerReply& reply);

}  // namespace LoginResults
