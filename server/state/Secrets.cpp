/*
 * Checks the form of identities and turns passwords into text that can be stored: 32 hex digits of
 * salt, then 64 of a PBKDF2 digest with HMAC-SHA256, without a separator. Hash draws a new salt,
 * while HashLike takes that of a stored text, so an attempt is checked by comparing the two whole
 * texts.
 */
#include "server/state/Secrets.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <span>
#include <stdexcept>

namespace Server {

namespace {

// HashLike finds the end of the salt by this number alone, so texts stored with another one would
// be split at the wrong place.
constexpr std::size_t kSaltDigits = 32;
/// Stored passwords don't say how many theirs were: with another number none of them would fit any more.
constexpr int kRounds = 100'000;

template <std::size_t size>
std::array<unsigned char, size> RandomBytes() {
    std::array<unsigned char, size> bytes;
    if (RAND_bytes(bytes.data(), size) != 1) throw std::runtime_error("no random bytes");
    return bytes;
}

std::string Hex(std::span<const unsigned char> bytes) {
    return fmt::format("{:02x}", fmt::join(bytes, ""));
}

// The salt goes in as its hex digits, not as the bytes they stand for. Hash and HashLike both pass
// it so, or their digests would differ.
std::string Salted(std::string_view salt, std::string_view password) {
    std::array<unsigned char, 32> digest;
    if (PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()),
                          reinterpret_cast<const unsigned char*>(salt.data()), static_cast<int>(salt.size()), kRounds,
                          EVP_sha256(), digest.size(), digest.data()) != 1) {
        throw std::runtime_error("can't hash a password");
    }
    return std::string(salt) + Hex(digest);
}

}  // namespace

bool Secrets::IsUuid(std::string_view text) {
    if (text.size() != 36) return false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool isDash = i == 8 || i == 13 || i == 18 || i == 23;
        const bool isDigit = (text[i] >= '0' && text[i] <= '9') || (text[i] >= 'a' && text[i] <= 'f');
        // Capital hex digits fail too, so an identity has one spelling only.
        if (isDash ? text[i] != '-' : !isDigit) return false;
    }
    return true;
}

std::string Secrets::Hash(std::string_view password) {
    return Salted(Hex(RandomBytes<kSaltDigits / 2>()), password);
}

// An earlier text of fewer than 32 characters becomes the salt as a whole; the result is then 64
// longer and can't equal it.
std::string Secrets::HashLike(std::string_view earlier, std::string_view password) {
    return Salted(earlier.substr(0, kSaltDigits), password);
}

}  // namespace Server
