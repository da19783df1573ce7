#pragma once

#include <string_view>

class ServerReply;

namespace NewAccount {

/// The first values of a new player's state. Reads everything, then stores everything: a program that is closed in
/// between leaves a new player or a whole one.
void Store(const ServerReply& reply, std::string_view uuid);

}  // namespace NewAccount
