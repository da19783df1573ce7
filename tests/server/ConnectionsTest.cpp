#include <gmock/gmock.h>
#include <netinet/tcp.h>

#include <barrier>
#include <future>
#include <thread>

#include "server/RawConnection.h"
#include "server/TestPlayer.h"
#include "server/connections/Connections.h"
#include "server/connections/RequestHead.h"

namespace {

using namespace std::chrono_literals;

TEST(RequestHead, TellsTheFirstWholeRequest) {
    const std::string get = "GET / HTTP/1.1\r\n\r\n", post = "POST / HTTP/1.1\r\ncontent-LENGTH: 3\r\n\r\n";
    const struct {
        std::string arrived;
        std::size_t length;
        int refusal;
    } cases[] = {
        {"", 0, 0},
        {"GET / HTTP/1.1\r\n", 0, 0},
        {get, get.size(), 0},
        {get + get, get.size(), 0},
        {post + "ab", 0, 0},
        {post + "abc", post.size() + 3, 0},
        {"POST / HTTP/1.1\r\nContent-Length: 70000\r\n\r\n", 0, 413},
        {"POST / HTTP/1.1\r\nContent-Length: -1\r\n\r\n", 0, 400},
        {"POST / HTTP/1.1\r\nContent-Length: 1\r\nContent-Length: 2\r\n\r\n", 0, 400},
        {"POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n", 0, 411},
        {std::string(9000, 'x'), 0, 431},
    };
    for (const auto& [arrived, length, refusal] : cases) {
        const auto found = Server::RequestHead::Of(arrived);
        EXPECT_EQ(found.length, length) << arrived.substr(0, 80);
        EXPECT_EQ(found.refusal, refusal) << arrived.substr(0, 80);
    }
    EXPECT_EQ(Server::RequestHead::Of("GET / HTTP/1.1\r\nX-Forwarded-For: 1.2.3.4, 192.0.2.7\r\n\r\n").sender,
              "192.0.2.7")
        << "what the proxy itself has seen";
}

/// A slow line gets all skills in time only if they are packed.
TEST(Connections, LongAnswersArePackedForWhoeverAsks) {
    const Server::GameServer server;
    TestPlayer player(server);
    player.http.set_decompress(false);
    player.http.set_default_headers({{"Accept-Encoding", "identity"}});
    const TestPlayer::Fields all = {{"skill_serial_number", "-1"}, {"skill_level", "-1"}};
    const std::size_t whole = player.Post("get_static_skill_info", all).size();
    player.http.set_default_headers({{"Accept-Encoding", "br, gzip"}});
    EXPECT_LT(player.Post("get_static_skill_info", all).size(), whole / 5);
}

TEST(Connections, SilentAndSlowOnesHoldUpNobody) {
    const Server::GameServer server;
    std::vector<std::unique_ptr<RawConnection>> others;
    for (int i = 0; i < 400; ++i)
        others.push_back(std::make_unique<RawConnection>(server.Port(), i % 2 == 0 ? "" : "POST /KX/Rel"));
    const auto begin = std::chrono::steady_clock::now();
    EXPECT_GT(TestPlayer(server).Lives(), 0);
    EXPECT_LT(std::chrono::steady_clock::now() - begin, 2s);
}

TEST(Connections, ThoseThatComeTogetherAreAllServed) {
    constexpr int kPlayers = 64;
    const Server::GameServer server;
    std::atomic late = 0;
    for (int round = 0; round < 5; ++round) {
        std::barrier together(kPlayers);
        std::vector<std::jthread> players;
        for (int i = 0; i < kPlayers; ++i)
            players.emplace_back([&] {
                int socket = -1;
                httplib::Client http("127.0.0.1", server.Port());
                http.set_keep_alive(true);
                http.set_socket_options([&socket](int made) { socket = made; });
                together.arrive_and_wait();
                const bool isServed{http.Get("/policy/policy.php?l=en")};
                // A connection that is turned away at first is tried again after a second.
                tcp_info connection{};
                socklen_t size = sizeof connection;
                getsockopt(socket, IPPROTO_TCP, TCP_INFO, &connection, &size);
                late += !isServed || connection.tcpi_total_retrans > 0;
            });
    }
    EXPECT_EQ(late, 0) << "of " << 5 * kPlayers;
}

TEST(Connections, OneSenderNeverTakesAllThreads) {
    std::promise<void> end;
    const auto ended = end.get_future().share();
    Server::Connections connections("127.0.0.1", 0, [&](const Server::WebRequestText& request) {
        if (request.sender == "127.0.0.1") ended.wait();
        return Server::WebAnswerText{"HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"};
    });
    std::vector<std::unique_ptr<RawConnection>> greedy;
    for (int i = 0; i < 20; ++i)
        greedy.push_back(std::make_unique<RawConnection>(connections.Port(), "GET / HTTP/1.1\r\n\r\n"));
    httplib::Client other("127.0.0.1", connections.Port());
    other.set_interface("127.0.0.2");
    EXPECT_TRUE(other.Get("/"));
    end.set_value();
}

TEST(Connections, AnswerRequestsInTheirOrderAndCloseWhenAsked) {
    const Server::GameServer server;
    const std::string page = "GET /policy/policy.php HTTP/1.1\r\n";
    RawConnection connection(server.Port(), page + "\r\n" + page.substr(0, 10));
    connection.Send(page.substr(10) + "Connection: close\r\n\r\n");
    const std::string answers = connection.ReadAll();
    EXPECT_EQ(answers.find("HTTP/1.1 200 OK"), 0u);
    EXPECT_NE(answers.find("HTTP/1.1 200 OK", 1), std::string::npos);
    EXPECT_THAT(RawConnection(server.Port(), std::string(100'000, 'x')).ReadAll(), testing::StartsWith("HTTP/1.1 431"));
}

}  // namespace
