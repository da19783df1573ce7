#pragma once

#include <string>
#include <vector>

#include "protocol/Reply.h"

/// An answer of the game server: its text, whether it passed the check, and its fields.
class ServerReply {
public:
    explicit ServerReply(std::string newText);

    const std::string text;

    bool IsSuccess() const { return failure.empty(); }
    /// The server's reason, or what is wrong with the reply.
    const std::string& Failure() const { return failure; }
    /// The game server's own words, be it a refusal, and nothing of them is missing.
    bool IsWhole() const;
    /// The account has moved to another device or was deleted. A page of somebody else, such as a hotel's, says nothing
    /// about it.
    bool IsFromUnknownAccount() const;
    std::size_t Count() const { return fields.size(); }
    const std::string& Status() const { return fields.front(); }
    /// The server's own words, beside what it brings; mostly none.
    std::string Message() const { return fields.size() > 1 ? fields[1] : ""; }
    /// By its name in replies/. Throws when there is no such field.
    const std::string& operator[](std::size_t field) const { return fields.at(field); }
    /// What a reply brings that has one field.
    const std::string& Only() const { return fields.at(Protocol::kFirstPayloadField); }

private:
    std::vector<std::string> fields;
    std::string failure;
};
