/*
 * Runs a small HTTP server inside the test. The constructor opens a listening socket and starts
 * threads that each accept a connection, read one request, send the answer and whatever `more`
 * adds, and close. The destructor stops the threads before it gives up the socket.
 */
#pragma once

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

/// Answers every request on a free loopback port with what the test says, byte for byte. Several at once, so that
/// answers can overtake each other.
class TestServer {
public:
    using Answer = std::function<std::string(const std::string& request)>;

    /// What `newMore` says follows, as long as it says anything and the other side listens.
    explicit TestServer(
        Answer newAnswer, std::function<std::string()> newMore = [] { return ""; })
        : answer(std::move(newAnswer)), more(std::move(newMore)), socket(::socket(AF_INET, SOCK_STREAM, 0)) {
        // The port stays zero, which lets the system choose a free one; getsockname then tells
        // which it is.
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof place;
        bind(socket, reinterpret_cast<sockaddr*>(&place), size);
        getsockname(socket, reinterpret_cast<sockaddr*>(&place), &size);
        port = ntohs(place.sin_port);
        listen(socket, 16);
        for (int i = 0; i < kAtOnce; ++i) threads.emplace_back([this] { Serve(); });
    }
    ~TestServer() {
        // Wakes the threads waiting in accept, which then fails and ends their loops. Clearing the
        // list joins them, and only after that is the descriptor closed, so none of them can use
        // it once its number is free again.
        shutdown(socket, SHUT_RDWR);
        threads.clear();
        close(socket);
    }

    std::string Address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

    static std::string Page(const std::string& body, const std::string& status = "200 OK") {
        return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    }

private:
    static constexpr int kAtOnce = 8;

    void Serve() {
        for (int client; (client = accept(socket, nullptr, nullptr)) >= 0; close(client)) {
            std::string part = answer(ReadRequest(client));
            while (!part.empty() && send(client, part.data(), part.size(), MSG_NOSIGNAL) > 0) part = more();
        }
    }

    /// The head, and as much body as it announces.
    static std::string ReadRequest(int client) {
        std::string request;
        std::size_t whole = std::string::npos;
        char piece[4096];
        // `whole` is unknown until the blank line after the head has come. If that starts at 96
        // and the head announces 5 bytes, reading goes on to 96 + 4 + 5 = 105. A length found
        // behind the head belongs to the body and is ignored.
        while (request.size() < whole) {
            const auto count = recv(client, piece, sizeof piece, 0);
            if (count <= 0) break;
            request.append(piece, static_cast<std::size_t>(count));
            const auto head = request.find("\r\n\r\n");
            if (head == std::string::npos) continue;
            const auto length = request.find("Content-Length: ");
            whole = head + 4 + (length < head ? std::stoul(request.substr(length + 16)) : 0);
        }
        return request;
    }

    // Called from several threads at once, as is `more`, so whatever a test captures in them has
    // to bear that.
    Answer answer;
    std::function<std::string()> more;
    int socket;
    int port = 0;
    std::vector<std::jthread> threads;
};
