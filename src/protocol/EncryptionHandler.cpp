/*
 * Computes the digests of requests and replies and judges whether a reply can be used. The check
 * splits the reply into fields, lets GetDruvanSHA256 digest the payload and compares the result
 * with the digest that the reply brought along.
 */
#include "protocol/EncryptionHandler.h"

#include <openssl/sha.h>

#include <array>

#include "protocol/Reply.h"
#include "protocol/Settings.h"

std::string EncryptionHandler::CalculateSHA256(std::string_view input) {
    constexpr std::string_view kDigits = "0123456789abcdef";
    std::array<unsigned char, SHA256_DIGEST_LENGTH> bytes;
    SHA256(reinterpret_cast<const unsigned char*>(input.data()), input.size(), bytes.data());
    std::string result;
    result.reserve(2 * bytes.size());
    for (const unsigned char byte : bytes) {
        result += kDigits[byte >> 4];
        result += kDigits[byte & 15];
    }
    return result;
}

std::string EncryptionHandler::GetDruvanSHA256(std::span<const std::string> list, std::size_t index) {
    const auto& table = Protocol::SharedSettings().digestTable;
    std::string mixed;
    // The table is counted from the start of the payload and not of the list: with index 4,
    // list[4] is mixed with table[0]. An index at or beyond the end leaves the digest of an empty
    // text.
    for (std::size_t i = 0; index + i < list.size(); ++i) {
        mixed += std::to_string(table[i % table.size()]);
        mixed += list[index + i];
    }
    return CalculateSHA256(mixed);
}

std::string EncryptionHandler::GetDruvanServerSuccess(std::string_view serverResult) {
    const std::vector<std::string> fields = Protocol::SplitReply(serverResult);
    // This comes before any field is read, and a reply without at least one payload field ends
    // here.
    if (fields.size() <= Protocol::kFirstPayloadField) return "Length Error";
    // Any first field but "1" means refusal, and the second field is then handed on as the reason.
    if (fields[0] != "1") return fields[1];
    if (fields[2].empty() && fields[3].empty()) return "Success";
    const std::string digest = GetDruvanSHA256(fields, Protocol::kFirstPayloadField);
    if (digest != fields[2]) return "encryption info error => " + digest + " , " + fields[2];
    return "Success";
}
