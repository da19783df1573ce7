/*
 * Sends real requests through Web, mostly to small servers on the local machine, and checks what
 * handlers get to hear and when. A request starts with Web::Get or Web::Post, its answer comes in
 * beside the frames, and a handler given to Then is called when a later frame hands the answer
 * over. Web is static, so its kept connections and Web::Stop concern the whole process and not one
 * test's object.
 */
#include <gmock/gmock.h>
#include <httplib.h>
#include <netinet/in.h>
#include <unistd.h>
#include <zlib.h>

#include <filesystem>
#include <fstream>
#include <set>
#include <thread>

#include "platform/TestStage.h"
#include "platform/draw/Pixels.h"
#include "platform/web/TestServer.h"
#include "platform/web/Web.h"

using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

struct Owner : Component {};

class WebTest : public TestStage {
protected:
    // Alternates between waiting for the network and running a frame, because a handler is only
    // called in a frame. At most 500 rounds of 0.02 s make about 10 s of waiting. A failed ASSERT
    // leaves only this helper, and the calling test goes on.
    void WaitForAnswers() {
        for (int i = 0; i < 500 && Web::IsBusy(); ++i) {
            Web::WaitForAnswer(0.02f);
            Frames(1, 0);
        }
        ASSERT_FALSE(Web::IsBusy());
    }

    Owner& owner = NewObject("owner").Add<Owner>();
};

}  // namespace

TEST_F(WebTest, AConnectionIsKeptForTheNextRequest) {
    httplib::Server server;
    // Each connection of the client has its own port, so this set counts connections and not
    // requests. Requests 0 to 2 share one, and forgetting it before request 3 forces a second.
    std::set<int> connections;
    server.Get("/",
               [&](const httplib::Request& request, httplib::Response&) { connections.insert(request.remote_port); });
    const int port = server.bind_to_any_port("127.0.0.1");
    std::jthread serving([&] { server.listen_after_bind(); });
    int answers = 0;
    for (int i = 0; i < 4; ++i) {
        if (i == 3) Web::ForgetConnections();
        Web::Get(fmt::format("http://127.0.0.1:{}/", port)).Then(owner, [&](const WebReply& reply) {
            answers += reply.IsOk();
        });
        WaitForAnswers();
    }
    EXPECT_EQ(answers, 4);
    EXPECT_EQ(connections.size(), 2u) << "one, and another one after a change of network";
    Web::Stop();
    // The thread in serving returns only once the server is stopped. Without this, joining it at
    // the end of the test would hang.
    server.stop();
}

TEST_F(WebTest, AFormIsSentInItsOrderAndTheAnswerComesOnALaterFrame) {
    std::string request;
    TestServer server([&](const std::string& text) {
        request = text;
        return TestServer::Page("\xEF\xBB\xBFhello");
    });
    std::vector<WebReply> replies;
    const auto keep = [&](const WebReply& reply) { replies.push_back(reply); };
    const Web::Fields fields{{"z", "a b&c=1"}, {"a", "\xE9\xAD\x94"}, {"m", ""}};
    Web::Post(server.Address("/do/it/"), fields, {.headers = {{"Accept-Language", "en"}}}).Then(owner, keep);
    EXPECT_TRUE(Web::IsBusy());
    Web::WaitForAnswer(5);
    EXPECT_TRUE(replies.empty()) << "only a frame hands it over";
    Frames(1);
    ASSERT_EQ(replies.size(), 1u);
    EXPECT_TRUE(replies[0].IsOk());
    EXPECT_EQ(replies[0].body, "\xEF\xBB\xBFhello");
    EXPECT_THAT(request, StartsWith("POST /do/it/ HTTP/1.1"));
    EXPECT_THAT(request, HasSubstr("application/x-www-form-urlencoded"));
    EXPECT_THAT(request, HasSubstr("Accept-Language: en"));
    // The fields keep the order z, a, m instead of being sorted. Within a value the space becomes
    // %20 and not +, & becomes %26 and = becomes %3D. An empty value still sends its name.
    EXPECT_THAT(request, EndsWith("\r\n\r\nz=a%20b%26c%3D1&a=%E9%AD%94&m="));

    Web::Post(server.Address("/"), {}, {.stripByteOrderMark = true}).Then(owner, keep);
    WaitForAnswers();
    EXPECT_EQ(replies.at(1).body, "hello");
}

TEST_F(WebTest, FailuresAreToldApart) {
    TestServer refusing([](const std::string&) { return TestServer::Page("no", "503 Service Unavailable"); });
    TestServer silent([](const std::string&) { return std::string(); });
    TestServer slow([](const std::string&) {
        std::this_thread::sleep_for(std::chrono::milliseconds(600));
        return TestServer::Page("late");
    });
    // Only a server that answers gives a status, here 503. The others end with 0: no bytes at all,
    // an answer after 600 ms where 300 are allowed, a port where nobody is expected to listen, and
    // a text that is no URL.
    const struct {
        std::string address;
        int status;
    } cases[] = {{refusing.Address("/"), 503},
                 {silent.Address("/"), 0},
                 {slow.Address("/"), 0},
                 {"http://127.0.0.1:1/", 0},
                 {"no address", 0}};
    for (const auto& [address, status] : cases) {
        int replies = 0;
        Web::Post(address, {}, {.timeoutSeconds = 0.3f}).Then(owner, [&](const WebReply& reply) {
            ++replies;
            EXPECT_EQ(reply.status, status) << address;
            EXPECT_EQ(reply.failure.empty(), reply.HasAnswer()) << address;
        });
        WaitForAnswers();
        EXPECT_EQ(replies, 1) << address;
    }
}

/// Whoever has a server can say anything. Where there is no time limit, only its size ends what has no end.
TEST_F(WebTest, AnAnswerWithoutEndOrSenseIsAFailure) {
    const std::string vast(16 << 20, 'a');
    // compress takes the available room in size and leaves the true length there, which is why the
    // string is cut afterwards. The 16 MiB of one letter shrink to some 16 KB, so a limit on the
    // received bytes alone wouldn't notice them.
    std::string packed(compressBound(vast.size()), ' ');
    uLongf size = packed.size();
    compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(vast.data()), vast.size());
    packed.resize(size);
    const std::string page = "HTTP/1.1 200 OK\r\n";
    const std::string moved = "HTTP/1.1 302 Found\r\nContent-Length: 0\r\nLocation: ";
    const std::string text(0x8000, 'a');
    // In order: a status line, a header, interim answers and a body that never end, a body that
    // trickles, a length of 10^14 bytes, endless chunks, a negative chunk size, endless trailers,
    // a packed body that swells, a redirect to itself, one to a port above 65535, one to a file, a
    // header cut short, and no HTTP at all. Chunk sizes are hexadecimal, so 8000 announces the
    // 32768 bytes of text.
    const struct {
        std::string answer;
        std::string again = "";
        float seconds = 0;
    } cases[] = {{"HTTP/1.1 200 ", text},
                 {page, "a: " + text + "\r\n"},
                 {"HTTP/1.1 100 Continue\r\n", "\r\nHTTP/1.1 100 Continue\r\n"},
                 {page + "\r\n", text},
                 {page + "\r\n", "a", 0.3f},
                 {page + "Content-Length: 100000000000000\r\n\r\n", text},
                 {page + "Transfer-Encoding: chunked\r\n\r\n", "8000\r\n" + text + "\r\n"},
                 {page + "Transfer-Encoding: chunked\r\n\r\n-2\r\n", text},
                 {page + "Transfer-Encoding: chunked\r\n\r\n0\r\n", "a: " + text + "\r\n"},
                 {page + "Content-Encoding: deflate\r\n\r\n" + packed},
                 {moved + "/\r\n\r\n"},
                 {moved + "http://a:99999999999/\r\n\r\n"},
                 {moved + "file:///etc/passwd\r\n\r\n"},
                 {page + "Con"},
                 {text}};
    for (const auto& [answer, again, seconds] : cases) {
        TestServer server([&](const std::string&) { return answer; },
                          [&] {
                              // A byte every 20 ms leaves no gap near the 0.3 s allowed, so only a
                              // limit on the whole request ends this case.
                              if (seconds > 0) std::this_thread::sleep_for(std::chrono::milliseconds(20));
                              return again;
                          });
        WebReply reply;
        Web::Get(server.Address("/"), {.timeoutSeconds = seconds, .headers = {{"Accept-Encoding", "gzip"}}})
            .Then(owner, [&](const WebReply& got) { reply = got; });
        WaitForAnswers();
        EXPECT_EQ(reply.status, 0) << answer.substr(0, 99);
        EXPECT_NE(reply.failure, "") << answer.substr(0, 99);
    }
}

TEST_F(WebTest, RoutinesWaitForAnAnswerAndLateHandlersStillHearIt) {
    TestServer server([](const std::string&) { return TestServer::Page("42"); });
    std::string body;
    const WebRequest request = Web::Get(server.Address("/"));
    // The request and the result are parameters and not captures, because a coroutine copies its
    // parameters into its own frame. The lambda is a temporary that is gone after this statement,
    // and its captures would be gone before the routine resumes.
    owner.Run([](WebRequest asked, std::string* result) -> Routine {
        const WebReply reply = co_await asked;
        *result = reply.body;
    }(request, &body));
    WaitForAnswers();
    EXPECT_EQ(body, "42");
    bool heard = false;
    request.Then(owner, [&](const WebReply&) { heard = true; });
    EXPECT_FALSE(heard);
    Frames(1);
    EXPECT_TRUE(heard);
}

TEST_F(WebTest, AGoneOwnerHearsNothing) {
    TestServer server([](const std::string&) { return TestServer::Page("42"); });
    bool heard = false;
    Web::Get(server.Address("/")).Then(owner, [&](const WebReply&) { heard = true; });
    owner.Object().Destroy();
    WaitForAnswers();
    EXPECT_FALSE(heard);
}

TEST_F(WebTest, PicturesArriveAsPixels) {
    Pixels sent(3, 2);
    sent.At(2, 1) = 0xFF0000FF;
    const auto file = std::filesystem::temp_directory_path() / ("web-test-" + std::to_string(getpid()) + ".png");
    ASSERT_TRUE(SavePng(sent, file));
    std::ifstream stream(file, std::ios::binary);
    const std::string bytes{std::istreambuf_iterator<char>(stream), {}};
    std::filesystem::remove(file);
    TestServer server([&](const std::string& request) {
        // A few bytes that ask for 400 million pixels, or 1.6 GB at four bytes each.
        if (request.starts_with("GET /vast")) return TestServer::Page("<svg width=\"20000\" height=\"20000\"/>");
        return TestServer::Page(request.starts_with("GET /good") ? bytes : "no picture");
    });
    std::vector<Pixels> got;
    for (const char* path : {"/good.png", "/bad.png", "/vast.svg"}) {
        Web::LoadPicture(owner, server.Address(path), [&](const Pixels& pixels) { got.push_back(pixels); });
        WaitForAnswers();
    }
    ASSERT_EQ(got.size(), 3u);
    EXPECT_EQ(got[0].width, 3);
    EXPECT_EQ(got[0].data, sent.data);
    EXPECT_TRUE(got[1].IsEmpty());
    EXPECT_TRUE(got[2].IsEmpty());
}

TEST_F(WebTest, TheEndDoesNotWaitForASlowServer) {
    std::mutex hold;
    std::unique_lock held(hold);
    TestServer server([&](const std::string&) {
        const std::lock_guard wait(hold);
        return std::string();
    });
    Web::Post(server.Address("/"), {}, {.timeoutSeconds = 0});
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    const auto before = std::chrono::steady_clock::now();
    Web::Stop();
    EXPECT_LT(std::chrono::steady_clock::now() - before, std::chrono::milliseconds(900));
    EXPECT_FALSE(Web::IsBusy());
    // The server is destroyed before held is, and its handler may still be waiting for the lock,
    // so the lock has to be given up by hand.
    held.unlock();
}

TEST_F(WebTest, TheEndDoesNotWaitForAServerThatCantBeReached) {
    // A queue that is full: the system drops whoever knocks, as a dead line does.
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in name{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof name;
    auto* const address = reinterpret_cast<sockaddr*>(&name);
    bind(listener, address, size);
    listen(listener, 0);
    getsockname(listener, address, &size);
    std::vector<int> waiting;
    // Nobody accepts, so these connections fill the queue. They are non-blocking because one that
    // finds no room would otherwise hold up the test here.
    for (int i = 0; i < 4; ++i)
        connect(waiting.emplace_back(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0)), address, size);
    Web::Get(fmt::format("http://127.0.0.1:{}/", ntohs(name.sin_port)));
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    const auto before = std::chrono::steady_clock::now();
    Web::Stop();
    EXPECT_LT(std::chrono::steady_clock::now() - before, std::chrono::seconds(5));
    for (const int each : waiting) close(each);
    close(listener);
}

/// After a change of network: it looks open, but nothing comes through.
TEST_F(WebTest, AKeptConnectionThatIsDeadCostsNoAnswer) {
    std::mutex hold;
    std::unique_lock held(hold);
    std::set<int> connections;
    httplib::Server server;
    server.Get("/", [&](const httplib::Request& request, httplib::Response&) {
        // A port seen before means that the kept connection was used again. Then the handler waits
        // for the lock and the client hears nothing. The second request therefore succeeds only if
        // it is sent again on a new connection, whose port is the second in the set.
        if (!connections.insert(request.remote_port).second) const std::lock_guard silence(hold);
    });
    const int port = server.bind_to_any_port("127.0.0.1");
    std::jthread serving([&] { server.listen_after_bind(); });
    int answers = 0;
    for (int i = 0; i < 2; ++i) {
        Web::Get(fmt::format("http://127.0.0.1:{}/", port), {.timeoutSeconds = 3})
            .Then(owner, [&](const WebReply& reply) { answers += reply.IsOk(); });
        WaitForAnswers();
    }
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(connections.size(), 2u);
    held.unlock();
    Web::Stop();
    server.stop();
}

TEST_F(WebTest, AServerMayBeNamedByAnyAddress) {
    // Without IPv6, socket returns -1 and closing that fails, which skips the test. Otherwise the
    // same call closes the probe.
    if (const int probe = socket(AF_INET6, SOCK_STREAM, 0); close(probe) != 0) GTEST_SKIP() << "no IPv6 here";
    TestServer server([](const std::string&) { return TestServer::Page("42"); });
    std::string address = server.Address("/");
    address.replace(address.find("127.0.0.1"), 9, "[::ffff:7f00:1]");
    std::string body;
    Web::Get(address).Then(owner, [&](const WebReply& reply) { body = reply.body; });
    WaitForAnswers();
    EXPECT_EQ(body, "42") << address;
}
