#pragma once

#include <string>
#include <string_view>

/// What the device offers outside the game.
namespace Device {

/// Shows a web page in the player's browser. Only http and https addresses; false if it can't.
bool OpenInBrowser(const std::string& address);
void CopyToClipboard(const std::string& text);

/// Kind of platform and system, as an account's registration tells them.
std::string_view Platform();
std::string System();

}  // namespace Device
