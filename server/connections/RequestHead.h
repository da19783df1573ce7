#pragma once

#include <string_view>

namespace Server {

/// What the connections need to know of the first request that has arrived.
struct RequestHead {
    static constexpr std::size_t kLongestHead = 8 * 1024;

    std::size_t length = 0;        ///< with its body; 0 while more is to come
    int refusal = 0;               ///< the HTTP status for what will not be read to its end
    std::string_view sender = {};  ///< whom a proxy names

    static RequestHead Of(std::string_view arrived);
};

}  // namespace Server
