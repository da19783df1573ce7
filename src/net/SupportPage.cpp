#include "net/SupportPage.h"

#include <fmt/format.h>

#include "core/DataStorageHandler.h"
#include "net/URLCommon.h"
#include "platform/services/Device.h"
#include "protocol/AccountCheck.h"

void SupportPage::Open() {
    const std::string user = DataStorageHandler::GetUserID();
    Device::OpenInBrowser(fmt::format("{}?user_id={}&check_id={}", URLCommon::URL_Support(), user,
                                      Protocol::AccountCheck(DataStorageHandler::GetUserUUID(), user)));
}
