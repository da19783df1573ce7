#include "platform/services/Device.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <algorithm>
#include <string_view>

#include "platform/Log.h"

namespace {

std::function<bool(const std::string&)> chosenBrowser;

/// The address goes to another program, so nothing but a plain web address may pass.
bool IsWebAddress(std::string_view address) {
    const bool isWeb = address.starts_with("https://") || address.starts_with("http://");
    return isWeb && std::ranges::all_of(address, [](char sign) { return sign > ' ' && sign < 127 && sign != '"'; });
}

}  // namespace

bool Device::OpenInBrowser(const std::string& address) {
    if (!IsWebAddress(address)) {
        // What follows the question mark may tell who the player is.
        Log::Warning("Not opened, as it is no web address: {}", address.substr(0, address.find('?')));
        return false;
    }
    if (chosenBrowser) return chosenBrowser(address);
    if (SDL_OpenURL(address.c_str()) == 0) return true;
    Log::Warning("The browser can't be opened: {}", SDL_GetError());
    return false;
}
void Device::SetBrowser(std::function<bool(const std::string&)> browser) {
    chosenBrowser = std::move(browser);
}

void Device::CopyToClipboard(const std::string& text) {
    if (SDL_SetClipboardText(text.c_str()) != 0) Log::Warning("Nothing was copied: {}", SDL_GetError());
}

std::string Device::System() {
    utsname system{};
    if (uname(&system) != 0) return "unknown";
    return std::string(system.sysname) + ' ' + system.release;
}
