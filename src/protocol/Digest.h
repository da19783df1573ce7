#pragma once

#include <span>
#include <string>
#include <string_view>

/// The digests that travel with requests and replies.
namespace Protocol {

/// SHA-256 of the text's bytes as 64 lower-case hexadecimal digits.
std::string Sha256(std::string_view text);

/// The digest over a request's own fields or a reply's payload, with the shared table mixed in.
/// A list that is longer than the table begins it anew.
std::string ValuesDigest(std::span<const std::string> values);

/// The `check_id` of an account's requests.
std::string AccountCheck(std::string_view uuid, std::string_view userId);

}  // namespace Protocol
