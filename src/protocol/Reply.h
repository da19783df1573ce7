#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

/// A reply is text with "&" between its fields: status, message, digest, payload.
namespace Protocol {

inline constexpr std::size_t kFirstPayloadField = 3;

/// The reply of an operation that succeeded. Without payload it carries no digest.
std::string SuccessReply(std::span<const std::string> payload, std::string_view message = "");

/// A refusal with its reason. "-999" as status asks the client to show the reason and stop.
std::string RefusalReply(std::string_view reason, std::string_view status = "0");

/// The reason of every refusal for which the server knows no account with the user's identity.
inline constexpr std::string_view kUnknownAccount = "認証エラー";

/// All fields, empty ones too: "1&&" gives three.
std::vector<std::string> SplitReply(std::string_view reply);

}  // namespace Protocol
