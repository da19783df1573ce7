#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace Server {

/// Thrown by a rule that a request breaks. Nothing of the request remains, and the player's game gets the reason.
struct Refusal : std::runtime_error {
    static constexpr std::string_view kStop = "-999";

    explicit Refusal(const std::string& reason, std::string_view status = "0")
        : std::runtime_error(reason), status(status) {}

    /// kStop asks the game to show the reason and to close.
    std::string status;
    /// For what must be remembered although it failed, as the guesses at a password.
    bool keepsChanges = false;
};

}  // namespace Server
