/*
 * Plays the game's side of the protocol against a server in the same process. The constructor
 * seeds the dice and stops the clock before it registers, then chooses a first monster, draws more
 * and logs in. From then on time moves only through SetTime, Ask sends requests in the account's
 * name, and Now reads the database directly.
 */
#include "balance/Account.h"

#include <stdexcept>

#include "platform/Guid.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Reply.h"
#include "protocol/Settings.h"
#include "server/state/Dice.h"

namespace {

const DateTime kMonday = std::chrono::sys_days(std::chrono::year(2026) / 12 / 14);

}  // namespace

Account::Account(unsigned luck) {
    Server::Dice::Seed(luck);
    world.clock.Stop(kMonday);
    // A whole visit takes less than a second here.
    world.homeChests = Server::Pace<std::int64_t>(std::chrono::seconds(0), 1);
    sender.uuid = NewGuid();
    const auto reply = Protocol::SplitReply(requests.Answer(
        "register", FormText({{"uuid", sender.uuid}, {"os", "test"}, {"app_version", std::string(Protocol::kVersion)}}),
        Server::Language::English));
    if (reply.front() != "1") throw std::runtime_error("not registered: " + reply.at(1));
    // The id ends at the first semicolon; without one the whole field is taken.
    sender.userId = reply.at(Protocol::kFirstPayloadField).substr(0, reply.at(Protocol::kFirstPayloadField).find(';'));
    // The luck picks one of the lists 1 to 3: luck 4 gives 4 % 3 + 1 = 2.
    Ask("get_beginner_monster", {{"list_id", std::to_string(luck % 3 + 1)}});
    Ask("get_gacha_list", {{"gacha_type", "99"}, {"unit_count", "3"}, {"coin", "0"}, {"diamond", "0"}});
    SetTime({});
}

void Account::SetTime(std::chrono::seconds sinceTheStart) {
    // Counted from the start, not from the last call. Each move logs in again.
    time = sinceTheStart;
    world.clock.Stop(kMonday + time);
    Ask("login", {{"os", "test"}, {"app_version", std::string(Protocol::kVersion)}});
}

std::optional<Account::Payload> Account::Ask(std::string_view operation, const Fields& fields,
                                             std::vector<std::string> digested) {
    constexpr std::size_t kMostParts = 16;
    auto parts = Protocol::SplitReply(
        requests.Answer(operation, FormText(sender.Form(fields, std::move(digested))), Server::Language::English));
    if (parts.front() != "1") return {};
    // Cut or filled to the header and 16 fields, then the header goes. A caller may thus read
    // payload fields 0 to 15 without asking for the size.
    parts.resize(Protocol::kFirstPayloadField + kMostParts);
    parts.erase(parts.begin(), parts.begin() + Protocol::kFirstPayloadField);
    return parts;
}

Server::Player Account::Now() {
    // The account is looked up anew at each call, so an earlier result doesn't stand for what
    // later requests have changed.
    return {world.database, world.data,
            Server::FindAccount(world.database, *Server::AccountNumber(sender.userId)).value(), world.clock.Now()};
}

std::vector<std::string_view> Entries(std::string_view list) {
    return SplitFilled(list, ";");
}

int Part(std::string_view list, std::size_t index) {
    const auto parts = Split(list, ",");
    return index < parts.size() ? Numbers::IntOr(parts[index], 0) : 0;
}
