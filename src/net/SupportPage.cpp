#include "net/SupportPage.h"

#include <fmt/format.h>

#include "core/PlayerStores.h"
#include "core/state/Values.h"
#include "net/URLCommon.h"
#include "platform/services/Device.h"

void SupportPage::Open() {
    Device::OpenInBrowser(fmt::format("{}?user_id={}&check_id={}", URLCommon::URL_Support(),
                                      DataStorageHandler::GetUserID(), PlayerStores::Check()));
}
