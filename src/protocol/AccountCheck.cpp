/*
 * Hashes the account's uuid, code and user id, joined in this order without separators; another
 * order gives another digest.
 */
#include "protocol/AccountCheck.h"

#include "protocol/EncryptionHandler.h"

std::string Protocol::AccountCheck(std::string_view uuid, std::string_view userId, std::string_view code) {
    std::string text(uuid);
    return EncryptionHandler::CalculateSHA256(text.append(code).append(userId));
}
