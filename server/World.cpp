#include "server/World.h"

#include "server/DataFolder.h"
#include "server/state/Schema.h"

namespace Server {

namespace {

std::filesystem::path StateFile(const std::filesystem::path& folder) {
    if (folder.empty()) return {};
    std::filesystem::create_directories(folder);
    return folder / "server.sqlite";
}

}  // namespace

World::World(const ServerSettings& settings)
    : settings(settings),
      data(ReadGameData(DataFolder())),
      downloads{MakeDownloads(data, Language::English), MakeDownloads(data, Language::Chinese)},
      database(StateFile(settings.stateFolder)) {
    PrepareTables(database);
}

}  // namespace Server
