#include "net/SupportPage.h"

#include <fmt/format.h>

#include "core/state/Values.h"
#include "net/URLCommon.h"
#include "platform/services/Device.h"

void SupportPage::Open() {
    // No proof goes with it: browsers and servers keep the addresses of pages.
    Device::OpenInBrowser(fmt::format("{}?user_id={}", URLCommon::URL_Support(), DataStorageHandler::GetUserID()));
}
