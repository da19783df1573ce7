#include <unistd.h>

#include <cstdlib>
#include <filesystem>

namespace {

/// Part of every test program: what belongs to a player is kept apart from the tests, and those that run at the same
/// time from each other.
struct OwnFolders {
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("druvan-tests-" + std::to_string(getpid()));

    OwnFolders() { setenv("DRUVAN_DATA", folder.c_str(), 1); }
    ~OwnFolders() {
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
    }
} const ownFolders;

}  // namespace
