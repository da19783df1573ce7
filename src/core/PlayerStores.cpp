/*
 * Decides which database file the store uses for the player. The accessors read whichever file was
 * opened last, so switching goes through Open, which also remembers the name.
 */
#include "core/PlayerStores.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/state/Values.h"
#include "platform/Folders.h"
#include "platform/Log.h"
#include "protocol/AccountCheck.h"

namespace fs = std::filesystem;

using namespace DataStorageHandler;

namespace {

std::string open = "player.db";

}  // namespace

void PlayerStores::Choose(bool isShared) {
    Open(isShared ? "shared.db" : "player.db");
}

std::vector<PlayerStores::Dungeon> PlayerStores::All() {
    std::vector<Dungeon> all;
    // A copy, because Open overwrites the name for each file visited; it brings the player back
    // after the loop.
    const std::string before = open;
    for (const auto& entry : fs::directory_iterator(Folders::PlayerData())) {
        if (entry.path().extension() != ".db") continue;
        Open(entry.path().filename().string());
        try {
            if (GetUserHasRegistered()) all.push_back({open, GetServer(), GetUserID(), GetUserUUID(), GetCheck()});
        } catch (const std::exception& fault) {  // it may not be the one that is looked for
            Log::Error("{} is passed over: {}", open, fault.what());
        }
    }
    Open(before);
    // False sorts before true, so the open file leads and the others follow by name.
    std::ranges::sort(all, {}, [](const Dungeon& dungeon) { return std::pair(dungeon.file != open, dungeon.file); });
    return all;
}

void PlayerStores::Open(std::string_view file) {
    open = file;
    Store::SetPlayerFile(open);
}

void PlayerStores::OpenEmpty() {
    // Stays where it is when the open file has no registered user; otherwise it tries player-2.db,
    // player-3.db and so on.
    for (int number = 2; GetUserHasRegistered(); ++number) Open(fmt::format("player-{}.db", number));
}

std::string PlayerStores::Check() {
    const std::string accepted = GetCheck();
    return accepted.empty() ? Protocol::AccountCheck(GetUserUUID(), GetUserID()) : accepted;
}

void PlayerStores::Settle(std::string_view server) {
    const Store::Transaction together(Store::Player());
    SetCheck(Check());
    SetServer(server);
}
