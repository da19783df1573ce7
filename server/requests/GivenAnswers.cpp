/*
 * Keeps the newest answers of all accounts together in one queue, oldest first, and finds them by
 * account and id. Add stores no empty id, so Find returns null for one.
 */
#include "server/requests/GivenAnswers.h"

#include <algorithm>

namespace Server {

namespace {

constexpr std::size_t kRemembered = 1000;
constexpr std::size_t kLongestId = 64;

}  // namespace

const Reply* GivenAnswers::Find(std::int64_t account, std::string_view id) const {
    const auto found =
        std::ranges::find_if(last, [&](const Given& given) { return given.account == account && given.id == id; });
    return found == last.end() ? nullptr : &found->reply;
}

void GivenAnswers::Add(std::int64_t account, std::string_view id, const Reply& reply) {
    if (id.empty() || id.size() > kLongestId) return;
    // Dropping the oldest entry ends the life of a pointer that Find gave to it.
    if (last.size() == kRemembered) last.pop_front();
    last.push_back({account, std::string(id), reply});
}

}  // namespace Server
