#include "protocol/AccountCheck.h"

#include "protocol/EncryptionHandler.h"
#include "protocol/Settings.h"

std::string Protocol::AccountCheck(std::string_view uuid, std::string_view userId) {
    std::string text(uuid);
    return EncryptionHandler::CalculateSHA256(text.append(SharedSettings().code).append(userId));
}
