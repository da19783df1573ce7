#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/state/Accessors.h"

/// A player has a dungeon on every server on which he plays, the game's own among them, and a file for each. One is
/// open. None is copied into another or thrown away, so whoever comes back finds what he has left.
namespace PlayerStores {

/// Before the player's state is read: where his dungeon most likely is. Its server will tell.
void Choose(bool isShared);

/// What a file holds in which a dungeon has begun.
struct Dungeon {
    std::string file;
    /// The identity of the server that lets it in. Empty when none is known, as in files of earlier versions.
    std::string server;
    std::string user, uuid, check;
};
/// The open one first.
std::vector<Dungeon> All();

void Open(std::string_view file);
/// Opens a file in which no dungeon has begun.
void OpenEmpty();

/// Of the open one, as above.
STORED_TEXT(GetServer, SetServer, "UserInfo.Server")
STORED_TEXT(GetCheck, SetCheck, "UserInfo.Check")

/// The proof that the open dungeon is the player's. The one that its server has accepted stays the same, whatever the
/// settings of a later start are.
std::string Check();
/// The server has let the open dungeon in.
void Settle(std::string_view server);

}  // namespace PlayerStores
