#pragma once

#include <string>
#include <string_view>

#include "platform/text/Dates.h"
#include "server/requests/Operation.h"

namespace Server {

/// Answers requests: checks the form and the account, runs the operation and frames its reply.
class Requests {
public:
    explicit Requests(World& world) : world(world) {}

    /// May be called from several threads. Throws only what is the server's own fault. The id is the game's own for
    /// this request, if it has one.
    std::string Answer(std::string_view operation, std::string_view form, Language language, std::string_view id = "",
                       std::string_view sender = "");

private:
    /// The check is the one that this account's requests carry.
    bool IsAccount(std::string_view userId, std::string_view check);
    std::string Prepare(const Operation& operation, const Form& form, std::string_view sender);
    std::string Run(const Operation& operation, const Form& form, Language language, std::string_view id,
                    std::string_view sender, std::string prepared);

    /// The time of day for the next operation.
    DateTime Now();

    World& world;
    DateTime latest = Dates::kMinimum;
};

}  // namespace Server
