#pragma once

#include <cstdlib>

namespace DeveloperTools {

/// The program was started with DRUVAN_DEVELOPER set.
inline bool AreAsked() {
    const char* developer = std::getenv("DRUVAN_DEVELOPER");
    return developer && *developer;
}

}  // namespace DeveloperTools
