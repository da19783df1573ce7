#pragma once

#include <string>
#include <string_view>

class ServerReply;

/// Texts that the player only has to take note of.
namespace Message {

/// A message box with one button that closes it. Nothing in a scene without message boxes.
void Show(std::string text);
/// Why the server has refused a request; nothing for a reply that is none.
void ShowRefusal(const ServerReply& reply);
/// A battle's result couldn't be read: the number, and then home.
void ShowUnusableReply(std::string_view code);
/// Which stage of the main battle opens a place.
std::string UnlockCondition(int stage);
void ShowUnlockCondition(int stage);

}  // namespace Message
