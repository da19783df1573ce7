/*
 * Names the shared server's folder and, while that is missing, may first fill it with a copy of
 * the state in the other folder. The copy grows under another name and is renamed last, because a
 * folder that exists is returned as it is.
 */
#include "server/state/SharedFolder.h"

#include "platform/Folders.h"
#include "platform/store/SpareCopy.h"
#include "server/state/Account.h"
#include "server/state/Schema.h"

namespace fs = std::filesystem;

fs::path Server::SharedFolder() {
    const fs::path folder = Folders::PlayerData() / "shared-server", state = folder / "server.sqlite";
    const fs::path once = Folders::PlayerData() / "server" / "server.sqlite";
    if (fs::exists(folder) || !fs::exists(once)) return folder;
    Database alone(once);
    // NewestAccount needs the tables, which an earlier state may lack.
    PrepareTables(alone);
    if (NewestAccount(alone) <= 1) return folder;  // nobody else has been there
    const fs::path unfinished = Folders::PlayerData() / "new-shared-server";
    // Leftovers of an attempt that broke off before the last rename.
    fs::remove_all(unfinished);
    fs::create_directories(unfinished);
    fs::permissions(unfinished, fs::perms::owner_all);
    SpareCopy::Make(alone, unfinished / "server.sqlite");
    fs::rename(unfinished / "server.sqlite.copy", unfinished / "server.sqlite");
    fs::rename(unfinished, folder);
    return folder;
}
