/*
 * Builds hexadecimal SHA-256 digests over plain text, over a list of values mixed with the shared
 * table, and over an account's identity. The latter two only assemble a text and leave the hashing
 * to Sha256.
 */
#include "protocol/Digest.h"

#include <openssl/sha.h>

#include <array>

#include "protocol/Settings.h"

std::string Protocol::Sha256(std::string_view text) {
    constexpr std::string_view kDigits = "0123456789abcdef";
    std::array<unsigned char, SHA256_DIGEST_LENGTH> bytes;
    SHA256(reinterpret_cast<const unsigned char*>(text.data()), text.size(), bytes.data());
    std::string result;
    result.reserve(2 * bytes.size());
    for (const unsigned char byte : bytes) {
        // The high half of the byte comes first: 0x3f becomes "3" and then "f".
        result += kDigits[byte >> 4];
        result += kDigits[byte & 15];
    }
    return result;
}

std::string Protocol::ValuesDigest(std::span<const std::string> values) {
    const auto& table = SharedSettings().digestTable;
    std::string mixed;
    for (std::size_t i = 0; i < values.size(); ++i) {
        // The number goes in as decimal text before its value, and the remainder starts the table
        // again once the list outgrows it.
        mixed += std::to_string(table[i % table.size()]);
        mixed += values[i];
    }
    return Sha256(mixed);
}

std::string Protocol::AccountCheck(std::string_view uuid, std::string_view userId) {
    std::string text(uuid);
    return Sha256(text.append(SharedSettings().code).append(userId));
}
