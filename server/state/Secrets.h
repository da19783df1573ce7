#pragma once

#include <string>
#include <string_view>

namespace Server {

/// Identities and passwords.
namespace Secrets {

/// Whether a text has the form "3f2504e0-4f89-41d3-9a0c-0305e82c3301".
bool IsUuid(std::string_view text);

/// What is kept of a password: a random salt and the salted digest, as text. It takes time on purpose.
std::string Hash(std::string_view password);
/// The same with the salt of an earlier one: the same text if it was the same password.
std::string HashLike(std::string_view earlier, std::string_view password);

}  // namespace Secrets

}  // namespace Server
