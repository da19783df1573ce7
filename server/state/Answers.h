#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

class Database;

namespace Server {

/// The last answers to requests that changed something, for each account. A game that never heard its answer asks again
/// under the same id and is told the same, so that nobody pays twice or loses a reward.
namespace Answers {

/// None for a request that is new, or has no id.
std::optional<std::string> Find(Database& database, std::int64_t account, std::string_view id);
/// Belongs into the transaction of what it answers.
void Keep(Database& database, std::int64_t account, std::string_view id, std::string_view answer);

}  // namespace Answers

}  // namespace Server
