#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "protocol/Reply.h"

namespace Server {

/// What an operation answers when it succeeds.
struct Reply {
    /// One of the names in protocol/replies, and what stands there.
    struct Field {
        std::size_t place;
        std::string text;
    };

    Reply() = default;
    Reply(std::initializer_list<std::string> payload) : payload(payload) {}
    /// What lies between them stays empty.
    Reply(std::initializer_list<Field> fields) {
        for (const Field& field : fields) (*this)[field.place] = field.text;
    }

    std::string& operator[](std::size_t place) {
        const std::size_t index = place - Protocol::kFirstPayloadField;
        if (index >= payload.size()) payload.resize(index + 1);
        return payload[index];
    }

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
    bool isInVain = false;  ///< what was done costs nothing and counts for no mission
};

}  // namespace Server
