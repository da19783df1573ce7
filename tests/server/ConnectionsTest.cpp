/*
 * Opens real sockets to servers on the same machine and checks how they treat senders that are
 * malformed, slow, silent, greedy or many at once. RawConnection sends text just as it stands,
 * while httplib and TestPlayer act as ordinary clients. Some tests run a whole GameServer; others
 * give Connections a handler of their own, to choose the answer's size or delay or to see the
 * sender. Several depend on real time, and one makes zlib fail throughout the process.
 */
#include <dlfcn.h>
#include <gmock/gmock.h>
#include <netinet/tcp.h>
#include <sys/resource.h>
#include <zlib.h>

#include <barrier>
#include <future>
#include <thread>

#include "server/RawConnection.h"
#include "server/TestPlayer.h"
#include "server/connections/Connections.h"

// Atomic, because the server's threads read it while the test sets it. It counts for the whole
// process, so whoever sets it has to put it back.
static std::atomic<bool> isMemoryOver = false;

/// Is called in place of the library's own, with which the packing of an answer begins.
int deflateInit2_(z_streamp stream, int level, int method, int window, int memory, int strategy, const char* version,
                  int size) {
    // RTLD_NEXT skips this definition and finds the library's; without it the lookup could return
    // this very function, which would call itself forever. The pointer is looked up once and kept.
    static const auto begin = reinterpret_cast<decltype(&deflateInit2_)>(dlsym(RTLD_NEXT, "deflateInit2_"));
    return isMemoryOver ? Z_MEM_ERROR : begin(stream, level, method, window, memory, strategy, version, size);
}

namespace {

using namespace std::chrono_literals;

// Stops before the empty line that ends the headers, so a test can add headers, or leave the
// request unfinished.
const std::string kPage = "GET /policy/policy.php HTTP/1.1\r\nHost: x\r\n";

/// What follows in the same connection may be the refused request's own text, and isn't read as another one.
TEST(Connections, RefuseWhatNoGameSends) {
    const Server::GameServer server;
    const std::string post = "POST / HTTP/1.1\r\nHost: x\r\n", length = "Content-Length: 3\r\n";
    const struct {
        std::string text, status;
    } cases[] = {
        {std::string(100'000, 'x'), "431"},
        {kPage + "A: " + std::string(9000, 'x') + "\r\n\r\n", "431"},
        {post + "Content-Length: 70000\r\n\r\n", "413"},
        {post + "Content-Length: -1\r\n\r\n", "400"},
        {post + length + length + "\r\nabc", "400"},
        {post + length + "Transfer-Encoding: chunked\r\n\r\nabc", "400"},
        {post + "Transfer-Encoding: chunked\r\n\r\n3\r\nabc\r\n0\r\n\r\n", "411"},
        {post + "Content-Encoding: gzip\r\n" + length + "\r\nabc", "415"},
        {post + "Content-Length : 3\r\n\r\nabc", "400"},
        {post + "A: b\n" + length + "\r\nabc", "400"},
        {post + "Content-Type: application/json\r\n" + length + "\r\n{ }", "415"},
        {kPage + "Host: y\r\n\r\n", "400"},
        {"GET / HTTP/1.1\r\n\r\n", "400"},
    };
    for (const auto& [text, status] : cases) {
        // A proper request follows each refused one, so a server that read on would answer twice.
        const std::string answer = RawConnection(server.Port(), text + kPage + "\r\n").ReadAll();
        EXPECT_THAT(answer, testing::StartsWith("HTTP/1.1 " + status)) << text.substr(0, 80);
        // Starts at 1 to skip the first status line; another one further on would be the answer to
        // the text that followed.
        EXPECT_EQ(answer.find("HTTP", 1), std::string::npos) << text.substr(0, 80);
    }
}

TEST(Connections, KnowWhoAsksThroughAProxy) {
    // Port 0 lets the system choose a free one, which Port() then tells. The handler answers with
    // the sender, so the cases can compare it.
    const Server::Connections connections("127.0.0.1", 0, [](const Server::HttpRequest& request) {
        return Server::HttpAnswer{.text = "from " + request.sender};
    });
    // The last address named counts, since the nearest proxy adds it and the sender can write
    // whatever he likes before it, in the same line or an earlier one. An IPv4 address in IPv6
    // form is reduced to IPv4, and an IPv6 address to its first four groups: 2001:db8:1:2:3:4:5:6
    // becomes 2001:db8:1:2::.
    const struct {
        std::string lines, sender;
    } cases[] = {
        {"", "127.0.0.1"},
        {"X-Forwarded-For: \r\n", "127.0.0.1"},
        {"X-Forwarded-For: 192.0.2.7\r\n", "192.0.2.7"},
        {"X-Forwarded-For: 1.2.3.4, 192.0.2.7\r\n", "192.0.2.7"},
        {"X-Forwarded-For: 1.2.3.4\r\nx-forwarded-for: 192.0.2.7\r\n", "192.0.2.7"},
        {"X-Forwarded-For: ::ffff:192.0.2.7\r\n", "192.0.2.7"},
        {"X-Forwarded-For: 2001:db8:1:2:3:4:5:6\r\n", "2001:db8:1:2::"},
    };
    for (const auto& [lines, sender] : cases)
        EXPECT_THAT(RawConnection(connections.Port(), kPage + lines + "Connection: close\r\n\r\n").ReadAll(),
                    testing::EndsWith("\r\nfrom " + sender))
            << lines;
}

TEST(Connections, AnEmptyAddressIsNotEveryNetwork) {
    EXPECT_THROW(Server::Connections("", 0, {}), std::runtime_error);
}

TEST(Connections, EndWhenTheOtherSideTakesTooLong) {
    using Server::Connections, Server::HttpRequest, Server::HttpAnswer;
    // The answer has to be larger than what the sockets' buffers take, or it would be sent in full
    // before deaf begins to read.
    const auto answer = [](const HttpRequest&) { return HttpAnswer{.text = std::string(50'000'000, 'x')}; };
    constexpr Server::Patience kNone{.request = 100ms, .answer = 100ms, .silence = 100ms};
    const Connections impatient("127.0.0.1", 0, answer, kNone);
    // The first sends nothing, the second never ends its headers, and the third asks properly but
    // doesn't read until the sleep below is over.
    RawConnection silent(impatient.Port(), ""), slow(impatient.Port(), kPage), deaf(impatient.Port(), kPage + "\r\n");
    // With a line every 20 ms slow is never silent for 100 ms, so it has to be ended because its
    // request as a whole takes too long. Being declared after slow, the thread is stopped and
    // joined before slow is destroyed.
    const std::jthread dripping([&slow](const std::stop_token& stop) {
        while (!stop.stop_requested()) {
            slow.Send("A: b\r\n");
            std::this_thread::sleep_for(20ms);
        }
    });
    EXPECT_EQ(silent.ReadAll(), "");
    EXPECT_EQ(slow.ReadAll(), "");
    std::this_thread::sleep_for(500ms);
    EXPECT_LT(deaf.ReadAll().size(), 50'000'000u);
}

/// Whatever those do who fill the server, a newcomer gets in.
TEST(Connections, BeyondTheMostTheOneGoesThatHasBeenWaitedForLongest) {
    // Both ends of 800 connections lie in this process and need over 1600 descriptors, more than
    // the usual soft limit of 1024. A process may raise that up to its hard limit by itself.
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
    // Those who fill the server say nothing, have had their answer and stay, or wait for one that
    // takes 50 ms.
    for (const std::string text : {"", "GET / HTTP/1.1\r\nHost: x\r\n\r\n", "GET /dear HTTP/1.1\r\nHost: x\r\n\r\n"}) {
        const auto answer = [](const Server::HttpRequest& request) {
            if (request.path == "/dear") std::this_thread::sleep_for(50ms);
            return Server::HttpAnswer{};
        };
        // Longer than the 30 seconds allowed below, so that the newcomer can't get in just because
        // the others ran out of time.
        const Server::Connections connections("127.0.0.1", 0, answer, {.request = 60s});
        std::vector<std::unique_ptr<RawConnection>> others;
        for (int i = 0; i < 800; ++i) others.push_back(std::make_unique<RawConnection>(connections.Port(), text));
        std::this_thread::sleep_for(500ms);  // all have been heard
        const auto begin = std::chrono::steady_clock::now();
        const std::string request = kPage + "X-Forwarded-For: 192.0.2.7\r\nConnection: close\r\n\r\n";
        EXPECT_THAT(RawConnection(connections.Port(), request).ReadAll(), testing::StartsWith("HTTP/1.1 200")) << text;
        // Among silent ones the first to come has been waited for longest, so it must have been
        // closed without an answer.
        if (text.empty()) EXPECT_EQ(others.front()->ReadAll(), "");
        EXPECT_LT(std::chrono::steady_clock::now() - begin, 30s) << text;
    }
}

/// Who comes and goes as fast as he can takes no request away from others.
TEST(Connections, AFloodOfNewcomersPushesOutNobodyWhoAsks) {
    const Server::GameServer server;
    // Declared after the server, so the threads are stopped and joined before the server they use
    // is destroyed.
    std::vector<std::jthread> flood;
    for (int i = 0; i < 6; ++i)
        flood.emplace_back([&server](const std::stop_token& stop) {
            while (!stop.stop_requested()) RawConnection(server.Port(), "");
        });
    const std::string request = kPage + "Connection: close\r\n\r\n";
    int lost = 0;
    // Adds 1 for anything but a 200, an empty answer included.
    for (const auto end = std::chrono::steady_clock::now() + 1s; std::chrono::steady_clock::now() < end;)
        lost += !RawConnection(server.Port(), request).ReadAll().starts_with("HTTP/1.1 200");
    EXPECT_EQ(lost, 0);
}

/// A slow line gets all skills in time only if they are packed.
TEST(Connections, LongAnswersArePackedForWhoeverAsks) {
    const Server::GameServer server;
    TestPlayer player(server);
    // Otherwise the client would unpack the answer, and both sizes would be the same.
    player.http.set_decompress(false);
    player.http.set_default_headers({{"Accept-Encoding", "identity"}});
    const TestPlayer::Fields all = {{"skill_serial_number", "-1"}, {"skill_level", "-1"}};
    const std::size_t whole = player.Post("get_static_skill_info", all).size();
    player.http.set_default_headers({{"Accept-Encoding", "br, gzip"}});
    EXPECT_LT(player.Post("get_static_skill_info", all).size(), whole / 5);
}

TEST(Connections, WithoutMemoryToPackItAnAnswerIsNotEmptyButAFault) {
    const Server::GameServer server;
    isMemoryOver = true;
    // Only an answer that is to be packed reaches the replaced function, hence the
    // Accept-Encoding.
    const std::string request = kPage + "Accept-Encoding: gzip\r\nConnection: close\r\n\r\n";
    // An EXPECT goes on after a failure, so the flag is put back in that case too; an ASSERT would
    // leave it set for later tests.
    EXPECT_THAT(RawConnection(server.Port(), request).ReadAll(), testing::StartsWith("HTTP/1.1 500"));
    isMemoryOver = false;
}

TEST(Connections, SilentAndSlowOnesHoldUpNobody) {
    const Server::GameServer server;
    std::vector<std::unique_ptr<RawConnection>> others;
    // Half of them say nothing, and the others stop in the middle of the first line.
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
        // Releases the requests only when all 64 threads have arrived. It is declared before the
        // threads, so they are joined before it goes.
        std::barrier together(kPlayers);
        std::vector<std::jthread> players;
        for (int i = 0; i < kPlayers; ++i)
            players.emplace_back([&] {
                int socket = -1;
                httplib::Client http("127.0.0.1", server.Port());
                // Keeps the socket open after the answer, as its counters are read below.
                http.set_keep_alive(true);
                // The client makes its socket by itself; this callback is where the test gets hold
                // of it.
                http.set_socket_options([&socket](int made) { socket = made; });
                together.arrive_and_wait();
                const bool isServed{http.Get("/policy/policy.php?l=en")};
                // A connection that is turned away at first is tried again after a second.
                tcp_info connection{};
                socklen_t size = sizeof connection;
                getsockopt(socket, IPPROTO_TCP, TCP_INFO, &connection, &size);
                // A player served at the second try has an answer like the others, so packets sent
                // again count as late too.
                late += !isServed || connection.tcpi_total_retrans > 0;
            });
    }
    EXPECT_EQ(late, 0) << "of " << 5 * kPlayers;
}

TEST(Connections, OneSenderNeverTakesAllThreads) {
    std::promise<void> end;
    const auto ended = end.get_future().share();
    const Server::Connections connections("127.0.0.1", 0, [&](const Server::HttpRequest& request) {
        if (request.sender == "127.0.0.1") ended.wait();
        return Server::HttpAnswer{};
    });
    std::vector<std::unique_ptr<RawConnection>> greedy;
    for (int i = 0; i < 20; ++i)
        greedy.push_back(std::make_unique<RawConnection>(connections.Port(), "GET / HTTP/1.1\r\nHost: x\r\n\r\n"));
    httplib::Client other("127.0.0.1", connections.Port());
    other.set_interface("127.0.0.2");
    EXPECT_TRUE(other.Get("/"));
    // Has to come before the scope ends: connections is destroyed before the promise, while its
    // handlers would still be waiting for it.
    end.set_value();
}

TEST(Connections, AnswerRequestsInTheirOrderAndCloseWhenAsked) {
    const Server::GameServer server;
    // Sends two whole requests and the first ten characters of a third, "GET /polic", so the
    // server must keep the beginning until the rest comes.
    RawConnection connection(server.Port(),
                             "HEAD /nowhere HTTP/1.1\r\nHost: x\r\n\r\n" + kPage + "\r\n" + kPage.substr(0, 10));
    connection.Send(kPage.substr(10) + "Connection: close\r\n\r\n");
    const std::string answers = connection.ReadAll();
    EXPECT_THAT(answers, testing::StartsWith("HTTP/1.1 404"));
    // If there is no 200 at all, second is npos and second + 1 wraps to 0, so third is npos as
    // well and one check covers both.
    const std::size_t second = answers.find("HTTP/1.1 200"), third = answers.find("HTTP/1.1 200", second + 1);
    EXPECT_NE(third, std::string::npos);
}

}  // namespace
