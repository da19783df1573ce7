#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <string_view>

#include "server/requests/Reply.h"

namespace Server {

/// The last answers to requests that changed something. A game that never heard its answer asks again under the same
/// id and is told the same, so that nobody pays twice or loses a reward.
class GivenAnswers {
public:
    /// None for a request that is new, or has no id.
    const Reply* Find(std::int64_t account, std::string_view id) const;
    void Add(std::int64_t account, std::string_view id, const Reply& reply);

private:
    struct Given {
        std::int64_t account;
        std::string id;
        Reply reply;
    };
    std::deque<Given> last;
};

}  // namespace Server
