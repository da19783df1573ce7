#pragma once

#include <functional>
#include <string>

/// Messages that reach the player while the game is closed. No such service is connected here: none ever comes.
namespace PushMessages {

/// `done` gets the state of the client's parts, "Available" when they are there.
void CheckParts(std::function<void(const std::string& state)> done);
void Listen(std::function<void()> onToken, std::function<void(const std::string& sender)> onMessage);

bool IsPermitted();
/// `done` gets true when the player allows them.
void AskPermission(std::function<void(bool)> done);

}  // namespace PushMessages
