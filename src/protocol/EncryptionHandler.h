#pragma once

#include <span>
#include <string>
#include <string_view>

/// The digests that travel with requests and replies, and the check of a reply.
namespace EncryptionHandler {

/// SHA-256 of the text's bytes as 64 lower-case hexadecimal digits.
std::string CalculateSHA256(std::string_view input);

/// The digest of the list from an index on, with the shared table mixed in: over a request's own fields or a reply's
/// payload. A list that is longer than the table begins it anew.
std::string GetDruvanSHA256(std::span<const std::string> list, std::size_t index = 0);

/// "Success", or why the reply can't be used: its own reason, its length or its digest.
std::string GetDruvanServerSuccess(std::string_view serverResult);

}  // namespace EncryptionHandler
