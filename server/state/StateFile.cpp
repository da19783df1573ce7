#include "server/state/StateFile.h"

namespace fs = std::filesystem;

namespace Server {

StateFile::StateFile(const fs::path& folder) {
    if (folder.empty()) return;
    if (fs::create_directories(folder)) fs::permissions(folder, fs::perms::owner_all);
    lock.emplace(folder);
    path = folder / "server.sqlite";
    outcome = SpareCopy::OpenOrReplace(path, [this] {
        Database database(path);
        database.CheckWhole();
        if (database.Query("SELECT 1 FROM sqlite_master").Next())
            SpareCopy::Make(database, path);
        else
            SpareCopy::CheckEmpty(path);
    });
}

void StateFile::Copy() const {
    if (path.empty()) return;
    Database database(path);
    SpareCopy::Make(database, path);
}

}  // namespace Server
