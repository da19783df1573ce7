#pragma once

#include <functional>
#include <string>

/// What the device offers outside the program.
namespace Device {

/// Shows a web page in the player's browser. Only http and https addresses; false if it can't.
bool OpenInBrowser(const std::string& address);
/// Takes the place of the browser; tests use it.
void SetBrowser(std::function<bool(const std::string& address)> browser);

void CopyToClipboard(const std::string& text);

/// Name and release of the operating system.
std::string System();

}  // namespace Device
