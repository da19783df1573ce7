#include "screens/flow/startup/OwnDungeon.h"

#include <algorithm>
#include <optional>
#include <set>

#include "core/PlayerStores.h"
#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "protocol/AccountCheck.h"
#include "screens/flow/startup/NewAccount.h"
#include "shop/services/OpenOrders.h"

using namespace DataStorageHandler;

namespace {

using PlayerStores::Dungeon;

/// Asks the server with which check it knows the dungeon; there's none when nothing of it is there. An earlier version
/// hasn't noted the check, and may have been started with another code.
Routine FindCheck(const Dungeon& dungeon, std::string& found) {
    std::set<std::string> checks = {dungeon.check};
    if (dungeon.check.empty())
        checks = {Protocol::AccountCheck(dungeon.uuid, dungeon.user),
                  Protocol::AccountCheck(dungeon.uuid, dungeon.user, Protocol::kDefaultCode)};
    for (const std::string& check : checks) {
        const ServerRequest::Fields account = {{"user_id", dungeon.user}, {"check_id", check}};
        const ServerReply reply = co_await ServerRequest(URLCommon::URL_GetHeaderInfo, account).WithoutAccount().Sent();
        if (reply.Status() == Protocol::kNoAccount) continue;
        found = check;
        co_return;
    }
}

/// Only those whose server isn't known are asked for: what proves an account is no other server's business.
Routine Find(const std::string& server, std::optional<Dungeon>& here) {
    const auto dungeons = PlayerStores::All();
    const auto known = std::ranges::find(dungeons, server, &Dungeon::server);
    if (known != dungeons.end()) here = *known;
    for (const Dungeon& dungeon : dungeons) {
        if (here) co_return;
        if (!dungeon.server.empty()) continue;
        std::string check;
        co_await FindCheck(dungeon, check);
        if (!check.empty()) here = {dungeon.file, server, dungeon.user, dungeon.uuid, check};
    }
}

}  // namespace

Routine OwnDungeon::Open(std::string server) {
    if (server.empty() || PlayerStores::GetServer() == server) co_return;
    std::optional<Dungeon> here;
    co_await Find(server, here);
    if (!here && !GetUserHasRegistered()) co_return;
    // What was paid for on a server that has lost the dungeon comes with the next one.
    const auto orders = PlayerStores::GetServer().empty() ? OpenOrders::All() : std::vector<OpenOrders::Order>();
    NewAccount::Leave();
    if (here) {
        PlayerStores::Open(here->file);
        PlayerStores::SetCheck(here->check);
        PlayerStores::SetServer(server);
    } else {
        PlayerStores::OpenEmpty();
        for (const auto& order : orders) OpenOrders::Add(order);
    }
}
