#include "server/connections/Connections.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <fmt/format.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <stdexcept>

#include "server/connections/RequestHead.h"

namespace Server {

namespace {

using namespace std::chrono_literals;

constexpr int kThreads = 8;
/// Whoever sends nothing but dear requests holds up only himself.
constexpr int kMostForOneSender = kThreads / 2;
/// Below what a process may have open. Beyond it the one goes that would have been closed first.
constexpr std::size_t kMostConnections = 800;
/// For a request to arrive and for an answer to be taken.
constexpr auto kLongestRequest = 10s, kLongestAnswer = 60s;
/// Between two requests. A game that plays on needs no new connection.
constexpr auto kLongestSilence = 60s;

/// Throws std::runtime_error with the reason.
int Listen(const std::string& address, int port) {
    const auto fail = [&](std::string_view why) {
        throw std::runtime_error(fmt::format("can't listen on {}:{}: {}", address, port, why));
    };
    const addrinfo hints{.ai_flags = AI_PASSIVE, .ai_socktype = SOCK_STREAM};
    addrinfo* found = nullptr;
    const int fault = getaddrinfo(address.c_str(), std::to_string(port).c_str(), &hints, &found);
    if (fault != 0) fail(gai_strerror(fault));
    const int listener = socket(found->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int yes = 1;
    const bool isListening = listener >= 0 && setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes) == 0 &&
                             bind(listener, found->ai_addr, found->ai_addrlen) == 0 && listen(listener, SOMAXCONN) == 0;
    const int refusal = errno;
    freeaddrinfo(found);
    if (!isListening) {
        close(listener);
        fail(std::generic_category().message(refusal));
    }
    return listener;
}

std::string AddressOf(const sockaddr_storage& name, socklen_t size) {
    std::array<char, NI_MAXHOST> text{};
    getnameinfo(reinterpret_cast<const sockaddr*>(&name), size, text.data(), text.size(), nullptr, 0, NI_NUMERICHOST);
    return text.data();
}

/// Whoever has one IPv6 address has 2^64 of them: only their common half tells him from others.
std::string NetworkOf(const std::string& address) {
    in6_addr parts{};
    if (inet_pton(AF_INET6, address.substr(0, address.find('%')).c_str(), &parts) != 1) return address;
    std::array<char, INET6_ADDRSTRLEN> text{};
    // A server for both kinds of addresses calls an old one: "::ffff:127.0.0.1".
    if (IN6_IS_ADDR_V4MAPPED(&parts)) return inet_ntop(AF_INET, parts.s6_addr + 12, text.data(), text.size());
    std::fill(parts.s6_addr + 8, std::end(parts.s6_addr), 0);
    return inet_ntop(AF_INET6, &parts, text.data(), text.size());
}

/// A proxy on this machine speaks for others.
std::string SenderOf(const std::string& neighbour, std::string_view named) {
    const bool isFromHere = neighbour.ends_with("127.0.0.1") || neighbour == "::1";
    return NetworkOf(isFromHere && !named.empty() ? std::string(named) : neighbour);
}

int PortOf(int listener) {
    sockaddr_storage name{};
    socklen_t size = sizeof name;
    std::array<char, NI_MAXSERV> text{};
    getsockname(listener, reinterpret_cast<sockaddr*>(&name), &size);
    getnameinfo(reinterpret_cast<sockaddr*>(&name), size, nullptr, 0, text.data(), text.size(), NI_NUMERICSERV);
    return std::atoi(text.data());
}

}  // namespace

Connections::Connections(const std::string& address, int port, Answer answer)
    : answer(std::move(answer)), listener(Listen(address, port)), wakeUp(eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC)) {
    this->port = PortOf(listener);
    threads.emplace_back([this] { Carry(); });
    for (int i = 0; i < kThreads; ++i) threads.emplace_back([this] { Work(); });
}

Connections::~Connections() {
    {
        const std::lock_guard lock(guard);
        isStopping = true;
    }
    hasWork.notify_all();
    Wake();
    for (std::thread& thread : threads) thread.join();
    for (const Connection& connection : connections) close(connection.socket);
    close(listener);
    close(wakeUp);
}

void Connections::Wake() {
    eventfd_write(wakeUp, 1);
}

void Connections::Work() {
    while (true) {
        std::unique_lock lock(guard);
        auto next = waiting.end();
        hasWork.wait(lock, [&] {
            next = std::ranges::find_if(
                waiting, [this](const auto& each) { return threadsFor[each.second.sender] < kMostForOneSender; });
            return isStopping || next != waiting.end();
        });
        if (isStopping) return;
        const auto [connection, request] = std::move(*next);
        waiting.erase(next);
        ++threadsFor[request.sender];
        lock.unlock();
        WebAnswerText answerText = answer(request);
        lock.lock();
        if (--threadsFor[request.sender] == 0) threadsFor.erase(request.sender);
        answered.push_back({connection, std::move(answerText)});
        Wake();
    }
}

void Connections::Carry() {
    std::vector<pollfd> sockets;
    std::vector<Connection*> polled;
    while (true) {
        sockets = {{wakeUp, POLLIN, 0}, {listener, POLLIN, 0}};
        polled.clear();
        for (Connection& connection : connections) {
            if (connection.isAnswering) continue;
            sockets.push_back(
                {connection.socket, static_cast<short>(connection.leaving.empty() ? POLLIN : POLLOUT), 0});
            polled.push_back(&connection);
        }
        constexpr int kMilliseconds = 500;  // how late an overdue connection is closed at most
        poll(sockets.data(), sockets.size(), kMilliseconds);

        eventfd_t count;
        eventfd_read(wakeUp, &count);
        std::vector<Answered> done;
        {
            const std::lock_guard lock(guard);
            if (isStopping) return;
            done.swap(answered);
        }
        for (std::size_t i = 0; i < polled.size(); ++i) {
            if (sockets[i + 2].revents == 0) continue;
            polled[i]->leaving.empty() ? Receive(*polled[i]) : Send(*polled[i]);
        }
        for (Answered& each : done) {
            each.connection->isAnswering = false;
            Reply(*each.connection, std::move(each.answer));
        }
        if (sockets[1].revents != 0) Accept();
        CloseOverdue();
    }
}

void Connections::Accept() {
    while (true) {
        sockaddr_storage name{};
        socklen_t size = sizeof name;
        const int socket = accept4(listener, reinterpret_cast<sockaddr*>(&name), &size, SOCK_NONBLOCK | SOCK_CLOEXEC);
        if (socket < 0) return;
        const int yes = 1;
        setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
        connections.push_back({socket, AddressOf(name, size), Clock::now() + kLongestRequest});
    }
}

void Connections::Receive(Connection& connection) {
    std::array<char, 16 * 1024> part;
    const ssize_t size = recv(connection.socket, part.data(), part.size(), 0);
    if (size < 0 && (errno == EAGAIN || errno == EINTR)) return;
    if (size <= 0) return Close(connection);
    if (connection.isLast) return;
    if (connection.arrived.empty()) connection.deadline = Clock::now() + kLongestRequest;
    connection.arrived.append(part.data(), static_cast<std::size_t>(size));
    HandOn(connection);
}

void Connections::HandOn(Connection& connection) {
    const RequestHead request = RequestHead::Of(connection.arrived);
    if (request.refusal != 0) {
        connection.arrived = {};
        constexpr auto kRefusal = "HTTP/1.1 {} Refused\r\nConnection: close\r\nContent-Length: 0\r\n\r\n";
        return Reply(connection, {fmt::format(kRefusal, request.refusal), true});
    }
    if (request.length == 0) return;
    WebRequestText whole{connection.arrived.substr(0, request.length), SenderOf(connection.sender, request.sender)};
    connection.arrived = connection.arrived.substr(request.length);
    connection.isAnswering = true;
    connection.deadline = Clock::time_point::max();
    const std::lock_guard lock(guard);
    waiting.emplace_back(&connection, std::move(whole));
    hasWork.notify_one();
}

void Connections::Reply(Connection& connection, WebAnswerText reply) {
    connection.isLast = reply.isLast;
    connection.leaving = std::move(reply.text);
    connection.deadline = Clock::now() + kLongestAnswer;
    Send(connection);
}

void Connections::Send(Connection& connection) {
    const std::string_view left = std::string_view(connection.leaving).substr(connection.sent);
    const ssize_t size = send(connection.socket, left.data(), left.size(), MSG_NOSIGNAL);
    if (size < 0 && (errno == EAGAIN || errno == EINTR)) return;
    if (size < 0) return Close(connection);
    connection.sent += static_cast<std::size_t>(size);
    if (connection.sent < connection.leaving.size()) return;
    connection.leaving = {};
    connection.sent = 0;
    connection.deadline = Clock::now() + (connection.isLast ? kLongestRequest : kLongestSilence);
    // The other side closes first: what it still sends would otherwise take the answer away from it.
    if (connection.isLast)
        shutdown(connection.socket, SHUT_WR);
    else
        HandOn(connection);
}

void Connections::Close(Connection& connection) {
    close(connection.socket);
    connections.remove_if([&](const Connection& each) { return &each == &connection; });
}

void Connections::CloseOverdue() {
    while (!connections.empty()) {
        Connection& first = *std::ranges::min_element(connections, {}, &Connection::deadline);
        const bool isDue = first.deadline <= Clock::now() || connections.size() > kMostConnections;
        if (first.isAnswering || !isDue) return;
        Close(first);
    }
}

}  // namespace Server
