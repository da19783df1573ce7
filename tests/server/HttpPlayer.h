#pragma once

#include <httplib.h>

#include <chrono>
#include <stdexcept>
#include <string>

#include "platform/Guid.h"
#include "protocol/Reply.h"
#include "protocol/Settings.h"
#include "server/Sender.h"

/// A player who talks to a server over HTTP, as the game does. For tests and measurements.
class HttpPlayer : public Sender {
public:
    static constexpr const char* kFormType = "application/x-www-form-urlencoded";

    /// Registers a new account.
    explicit HttpPlayer(int port) : Sender{.uuid = NewGuid()}, http("127.0.0.1", port) {
        http.set_tcp_nodelay(true);
        http.set_keep_alive(true);
        http.set_read_timeout(std::chrono::minutes(1));  // a busy machine may take its time over a password
        const auto reply = Protocol::SplitReply(
            Send("register", {{"uuid", uuid}, {"os", "test"}, {"app_version", std::string(Protocol::kVersion)}}));
        if (reply.front() != "1") throw std::runtime_error("not registered: " + reply.at(1));
        userId = reply.at(3).substr(0, reply.at(3).find(';'));
    }

    /// The reply as it came. Throws when there is none. The id is the same when the game repeats a request.
    std::string Send(const std::string& operation, const Fields& form, const std::string& id = "") {
        const httplib::Headers headers = {{std::string(Protocol::kRequestId), id}};
        const auto result = http.Post(Protocol::OperationPath(operation), headers, FormText(form), kFormType);
        if (!result) throw std::runtime_error("no reply: " + httplib::to_string(result.error()));
        if (result->status != 200) throw std::runtime_error(operation + ": " + std::to_string(result->status));
        return result->body;
    }
    std::string Post(const std::string& operation, const Fields& fields = {}) { return Send(operation, Form(fields)); }

    httplib::Client http;
};
