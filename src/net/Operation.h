#pragma once

#include <string_view>

/// One thing that the game server does, and the number that an error message shows for it.
struct Operation {
    std::string_view name;
    std::string_view errorNumber;
    /// Its reply has a status and a digest, by which the server's own words are known.
    bool hasFrame = true;
};
