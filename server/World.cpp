#include "server/World.h"

#include "server/DataFolder.h"
#include "server/state/Schema.h"
#include "server/state/WrongClock.h"

namespace Server {

World::World(const ServerSettings& settings)
    : settings(settings),
      data(ReadGameData(DataFolder())),
      downloads{MakeDownloads(data, Language::English), MakeDownloads(data, Language::Chinese)},
      stateFile(settings.stateFolder),
      database(stateFile.Open()) {
    PrepareTables(database);
    ForgetTheFuture(database, clock.Now());
}

}  // namespace Server
