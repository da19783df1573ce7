/*
 * Talks to a server on this machine through a bare socket, so a test decides about every byte it
 * sends. The constructor connects and sends the first text; more can follow before the answer is
 * read.
 */
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <stdexcept>
#include <string>

/// A connection to this machine on which anything can be sent, also what no client would.
class RawConnection {
public:
    // The member hides the function of the same name, hence the leading colons.
    RawConnection(int port, const std::string& text) : socket(::socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in name{.sin_family = AF_INET, .sin_port = htons(static_cast<std::uint16_t>(port))};
        name.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        if (connect(socket, reinterpret_cast<sockaddr*>(&name), sizeof name) != 0)
            throw std::runtime_error("no connection");
        Send(text);
    }
    ~RawConnection() { close(socket); }
    // A copy would close the same descriptor a second time.
    RawConnection(const RawConnection&) = delete;
    RawConnection& operator=(const RawConnection&) = delete;

    // Without the flag, writing to a closed connection would end the whole test program with
    // SIGPIPE.
    void Send(const std::string& text) { send(socket, text.data(), text.size(), MSG_NOSIGNAL); }
    /// Everything until the other side closes.
    std::string ReadAll() {
        std::string all;
        std::array<char, 4096> part;
        while (true) {
            const ssize_t size = recv(socket, part.data(), part.size(), 0);
            // Zero means that the other side has closed, less than zero an error; both end the
            // reading.
            if (size <= 0) return all;
            all.append(part.data(), static_cast<std::size_t>(size));
        }
    }

private:
    const int socket;
};
