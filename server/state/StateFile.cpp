/*
 * Guards one server's state file: the constructor locks the folder, checks the database and renews
 * its spare copy, and CopyDaily repeats the copying until it is stopped. An empty path stands for
 * a state in memory, which has no folder, lock or copy.
 */
#include "server/state/StateFile.h"

#include <condition_variable>
#include <mutex>

#include "platform/Log.h"

namespace fs = std::filesystem;

namespace Server {

StateFile::StateFile(const fs::path& folder) {
    if (folder.empty()) return;
    if (fs::create_directories(folder)) fs::permissions(folder, fs::perms::owner_all);
    // Comes before the file is touched, since the next step may replace it.
    lock.emplace(folder);
    path = folder / "server.sqlite";
    outcome = SpareCopy::OpenOrReplace(path, [this] {
        Database database(path);
        database.CheckWhole();
        // A database without a schema has nothing worth copying, so it must not take the place of
        // an earlier copy.
        if (database.Query("SELECT 1 FROM sqlite_master").Next())
            SpareCopy::Make(database, path);
        else
            SpareCopy::CheckEmpty(path);
    });
}

void StateFile::CopyDaily(std::stop_token stop) const {
    if (path.empty()) return;
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any stopping;
    while (true) {
        // The condition is never true, so only a stop request or the full 24 hours end the wait.
        stopping.wait_for(lock, stop, std::chrono::hours(24), [] { return false; });
        if (stop.stop_requested()) return;
        try {
            Database database(path);
            SpareCopy::Make(database, path);
        } catch (const std::exception& fault) {
            // A failed copy doesn't end the loop: the next attempt comes a day later.
            Log::Error("The players' state could not be copied: {}", fault.what());
        }
    }
}

}  // namespace Server
