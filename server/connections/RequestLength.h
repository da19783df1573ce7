#pragma once

#include <string_view>

namespace Server {

/// How much of what has arrived is the first request.
struct RequestLength {
    static constexpr std::size_t kLongestHead = 8 * 1024;

    std::size_t length = 0;  ///< 0 while more is to come
    int refusal = 0;         ///< the HTTP status for what will not be read to its end

    static RequestLength Of(std::string_view arrived);
};

}  // namespace Server
