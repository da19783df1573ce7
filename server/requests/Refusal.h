#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "server/tables/Language.h"

namespace Server {

/// Thrown by a rule that a request breaks. Nothing of the request remains, and the player's game gets the reason.
struct Refusal : std::runtime_error {
    static constexpr std::string_view kStop = "-999";

    /// For what only a damaged or foreign program asks.
    explicit Refusal(const std::string& reason, std::string_view status = "0")
        : Refusal(Text{reason, reason}, status) {}
    /// For what the player reads.
    explicit Refusal(Text reason, std::string_view status = "0")
        : std::runtime_error(reason.english), reason(std::move(reason)), status(status) {}

    Text reason;

    /// kStop asks the game to show the reason and to close.
    std::string status;
    /// For what must be remembered although it failed, as the guesses at a password.
    bool keepsChanges = false;
};

}  // namespace Server
