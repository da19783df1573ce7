/*
 * Asks the environment anew on each call; a variable that is set but empty still counts.
 */
#include "server/DataFolder.h"

#include <cstdlib>

namespace Server {

std::filesystem::path DataFolder() {
    const char* folder = std::getenv("DRUVAN_SERVER_DATA");
    return folder ? folder : SERVER_DATA_FOLDER;
}

}  // namespace Server
