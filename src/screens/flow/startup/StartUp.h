#pragma once

#include <functional>
#include <optional>
#include <string>

#include "net/ServerRequest.h"

/// What the steps of the start have in common.
namespace StartUp {

/// Game time that most steps leave between an answer and its use.
inline constexpr float kPauseSeconds = 0.28f;

using Reader = std::function<void(const ServerReply&)>;

/// Asks until `read` could use the reply. If it throws, the player sees why the server refuses, or the operation's
/// error number and "-3", and his OK asks again. A server that is closed says so, and the program ends.
Routine Ask(Operation operation, std::function<ServerRequest()> request, float pauseSeconds, Reader read);
Routine Ask(Operation operation, ServerRequest::Fields fields, Reader read);

/// What a server that is closed wants the player to read.
std::optional<std::string> ClosedMessage(const ServerReply& reply);

/// Shows a message and waits for its OK.
Routine Tell(std::string message);
/// Shows a message whose OK ends the program. Never goes on.
Routine TellAndQuit(std::string message);
/// The chain ends here.
Wait Forever();

/// Throws when the reply did not pass its check.
void Require(const ServerReply& reply);

}  // namespace StartUp
