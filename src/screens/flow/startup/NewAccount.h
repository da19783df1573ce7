#pragma once

#include <string_view>

class ServerReply;

namespace NewAccount {

/// The first values of a new player's state. Reads everything, then stores everything: a program that is closed in
/// between leaves a new player or a whole one.
void Store(const ServerReply& reply, std::string_view uuid);

/// The account that was here is gone, and with it everything but what was paid for and isn't given yet.
void Forget();

/// Before another account is opened: what the program remembers of this one ends.
void Leave();

/// An account that was fetched from another device takes the place of the one that was here. Settings and what was paid
/// for stay; everything else begins as for a new player, until the login brings it.
void Replace(std::string_view user, std::string_view uuid);

}  // namespace NewAccount
