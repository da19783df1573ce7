#include <unistd.h>

#include <cstdlib>
#include <filesystem>

namespace {

/// Part of every test program: it needs neither screen nor loudspeaker, and what belongs to a player is kept apart from
/// the tests, also from those that run at the same time.
struct Surroundings {
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("druvan-tests-" + std::to_string(getpid()));

    Surroundings() {
        setenv("DRUVAN_DATA", folder.c_str(), 1);
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        setenv("SDL_AUDIODRIVER", "dummy", 0);
    }
    ~Surroundings() {
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
    }
} const surroundings;

}  // namespace
