#pragma once

#include <initializer_list>
#include <string>
#include <vector>

namespace Server {

/// What an operation answers when it succeeds.
struct Reply {
    Reply(std::initializer_list<std::string> payload) : payload(payload) {}
    explicit Reply(std::vector<std::string> payload) : payload(std::move(payload)) {}

    /// A text that travels without status and digest.
    static Reply Bare(std::string text) {
        Reply reply{std::move(text)};
        reply.isFramed = false;
        return reply;
    }
    Reply&& WithMessage(std::string text) && {
        message = std::move(text);
        return std::move(*this);
    }

    std::vector<std::string> payload;
    std::string message;
    bool isFramed = true;
};

}  // namespace Server
