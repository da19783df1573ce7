#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace Server {

/// What somebody asks for.
struct HttpRequest {
    std::string method, path;
    std::string query;  ///< what follows "?"
    std::string form;
    std::string language;  ///< the header "Accept-Language"
    std::string id;        ///< the header Protocol::kRequestId
    std::string sender;    ///< the network that it came from, also through a proxy on this machine
};
struct HttpAnswer {
    int status = 200;
    std::string text = {};
    std::vector<std::pair<std::string, std::string>> headers = {};
};

/// How long the server waits for the other side.
struct Patience {
    std::chrono::milliseconds request{10'000};  ///< to arrive, from its first byte on
    std::chrono::milliseconds answer{60'000};   ///< to be taken
    std::chrono::milliseconds silence{60'000};  ///< between two requests: a game that plays on needs no new connection
};

/// Takes connections and answers what they ask. One thread reads and writes all of them, and others work on whole
/// requests, so silent and slow ones hold up nobody and cost no more than their text.
class Connections {
public:
    /// Is called from several threads and throws nothing.
    using Answer = std::function<HttpAnswer(const HttpRequest&)>;

    /// Port 0 takes any free one. Throws std::runtime_error when the port is taken.
    Connections(const std::string& address, int port, Answer answer, const Patience& patience = {});
    ~Connections();
    Connections(const Connections&) = delete;
    Connections& operator=(const Connections&) = delete;

    int Port() const;

private:
    class Carrier;
    std::unique_ptr<Carrier> carrier;
};

}  // namespace Server
