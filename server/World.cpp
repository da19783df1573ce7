/*
 * Builds what the operations share: tables and downloads once per program, state and database for
 * each server.
 */
#include "server/World.h"

#include "server/DataFolder.h"
#include "server/state/Schema.h"
#include "server/state/WrongClock.h"

namespace Server {

namespace {

const GameData& SharedData() {
    // Made at the first call, even if several threads come at once. If reading throws, the next
    // call tries again.
    static const GameData data = ReadGameData(DataFolder());
    return data;
}

const std::array<Downloads, 2>& SharedDownloads() {
    // DownloadsIn uses the language's number as the index, so this order must match the enum's.
    static const std::array downloads{MakeDownloads(SharedData(), Language::English),
                                      MakeDownloads(SharedData(), Language::Chinese)};
    return downloads;
}

}  // namespace

World::World(const ServerSettings& settings)
    : settings(settings),
      data(SharedData()),
      downloads(SharedDownloads()),
      stateFile(settings.stateFolder),
      database(stateFile.Open()) {
    // Comes first, as the calls below already work with the database.
    PrepareTables(database);
    identity = settings.identity.empty() ? IdentityOf(database) : settings.identity;
    ForgetTheFuture(database, clock.Now());
}

}  // namespace Server
