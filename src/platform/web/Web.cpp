#include "platform/web/Web.h"

#include <SDL_thread.h>
#include <httplib.h>
#include <sys/socket.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "platform/Guarded.h"
#include "platform/draw/Pixels.h"
#include "platform/text/Numbers.h"
#include "platform/web/WebAddress.h"

struct WebExchange {
    struct Handler {
        Ref<Component> owner;
        std::function<void(const WebReply&)> call;
    };

    httplib::Request request;
    std::string server;
    Web::Options options;
    bool wantsPicture = false;

    WebReply reply;
    Pixels picture;
    bool isDone = false;
    std::vector<Handler> handlers;
    std::thread thread;
};

namespace {

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
constexpr auto kNoTimeout = std::chrono::hours(24);
/// A server that can't even be reached is given up after this, also by requests that would wait for ever.
constexpr auto kLongestConnect = 15s;
constexpr auto kPatienceAtEnd = 1s;
/// Servers close a silent connection later than this.
constexpr auto kLongestSilence = 20s;
/// A connection that was left open may lead nowhere since the network changed, and nobody says so.
constexpr auto kPatienceWithOpen = 4s;

/// The library takes nothing but digits and colons between the brackets of "http://[2001:db8::ab]:80".
httplib::Client ClientOf(const std::string& server) {
    constexpr std::string_view kBegin = "http://[";
    const std::size_t end = server.find(']');
    if (!server.starts_with(kBegin) || end == std::string::npos) return httplib::Client(server);
    const std::string_view port = std::string_view(server).substr(std::min(end + 2, server.size()));
    return httplib::Client(server.substr(kBegin.size(), end - kBegin.size()), Numbers::IntOr(port, 80));
}

/// One that an answer has left open serves the next request to the same server.
struct Connection {
    explicit Connection(const std::string& server) : server(server), client(ClientOf(server)) {
        client.set_keep_alive(true);
        client.set_tcp_nodelay(true);
        client.set_socket_options([this](int made) { socket = made; });
    }
    /// Ends whatever the client waits for. Its own way would itself wait for a server that can't be reached.
    void BreakOff() const { ::shutdown(socket, SHUT_RDWR); }

    std::string server;
    httplib::Client client;
    std::atomic<int> socket = -1;
    Clock::time_point since;
};

/// Between the threads that wait for servers and the main thread.
struct Mailbox {
    std::mutex lock;
    std::condition_variable arrived;
    std::vector<std::shared_ptr<WebExchange>> finished;
    std::vector<const Connection*> working;
    std::vector<std::unique_ptr<Connection>> open;
    bool isStopping = false;
};

std::shared_ptr<Mailbox> mailbox = std::make_shared<Mailbox>();
std::vector<std::shared_ptr<WebExchange>> underWay;    // not handed over yet
std::vector<std::shared_ptr<WebExchange>> askedAgain;  // handed over, but asked for again

class Working {
public:
    Working(Mailbox& newBox, const Connection& newConnection) : box(newBox), connection(newConnection) {
        const std::lock_guard guard(box.lock);
        box.working.push_back(&connection);
        isAllowed = !box.isStopping;
    }
    ~Working() {
        const std::lock_guard guard(box.lock);
        std::erase(box.working, &connection);
    }
    bool IsAllowed() const { return isAllowed; }

private:
    Mailbox& box;
    const Connection& connection;
    bool isAllowed = false;
};

/// None when no connection to the server is open.
std::unique_ptr<Connection> TakeOpen(Mailbox& box, const std::string& server) {
    const std::lock_guard guard(box.lock);
    std::erase_if(box.open, [](const auto& each) { return each->since + kLongestSilence < Clock::now(); });
    const auto found = std::ranges::find(box.open, server, [](const auto& each) { return each->server; });
    if (found == box.open.end()) return nullptr;
    auto connection = std::move(*found);
    box.open.erase(found);
    return connection;
}

void KeepOpen(Mailbox& box, std::unique_ptr<Connection> connection) {
    const std::lock_guard guard(box.lock);
    connection->since = Clock::now();
    if (!box.isStopping) box.open.push_back(std::move(connection));
}

void ForgetOpen(Mailbox& box) {
    const std::lock_guard guard(box.lock);
    box.open.clear();
}

httplib::Result Send(Mailbox& box, Connection& connection, const httplib::Request& request, Clock::duration limit) {
    const Working working(box, connection);
    if (!working.IsAllowed()) return {nullptr, httplib::Error::Canceled};
    httplib::Client& client = connection.client;
    client.set_follow_location(request.method == "GET");
    client.set_connection_timeout(std::min<Clock::duration>(limit, kLongestConnect));
    client.set_read_timeout(limit);
    client.set_write_timeout(limit);
    return client.send(request);
}

/// Each piece that arrives starts the library's own time-out anew.
template <typename Request>
void EndBy(Clock::time_point deadline, Request& request) {
    const auto mayGoOn = [deadline](std::uint64_t, std::uint64_t) { return Clock::now() < deadline; };
    if constexpr (requires { request.progress; })
        request.progress = mayGoOn;
    else  // the library's newer name for it
        request.download_progress = mayGoOn;
}

WebReply Ask(Mailbox& box, WebExchange& exchange) {
    const Clock::duration limit =
        exchange.options.timeoutSeconds > 0
            ? std::chrono::milliseconds(static_cast<long>(exchange.options.timeoutSeconds * 1000))
            : std::chrono::milliseconds(kNoTimeout);
    const auto deadline = Clock::now() + limit;
    EndBy(deadline, exchange.request);

    std::unique_ptr<Connection> connection = TakeOpen(box, exchange.server);
    httplib::Result result(nullptr, httplib::Error::Unknown);
    if (connection) {
        // Leaves time for another one.
        result = Send(box, *connection, exchange.request, std::min<Clock::duration>(limit / 3, kPatienceWithOpen));
        if (!result) ForgetOpen(box);  // what has ended one has ended the others
    }
    if (!result && Clock::now() < deadline) {
        connection = std::make_unique<Connection>(exchange.server);
        if (!connection->client.is_valid()) return {.failure = "the address can't be used"};
        result = Send(box, *connection, exchange.request, deadline - Clock::now());
    }
    if (!result) return {.failure = httplib::to_string(result.error())};
    KeepOpen(box, std::move(connection));
    WebReply reply{.status = result->status,
                   .body = std::move(result->body),
                   .header = result->get_header_value(exchange.options.wantedHeader)};
    if (exchange.options.stripByteOrderMark && reply.body.starts_with(kByteOrderMark))
        reply.body.erase(0, kByteOrderMark.size());
    return reply;
}

void Work(const std::shared_ptr<Mailbox>& box, const std::shared_ptr<WebExchange>& exchange) {
    exchange->reply = Ask(*box, *exchange);
    if (exchange->wantsPicture && exchange->reply.IsOk()) exchange->picture = DecodePixels(exchange->reply.body);
    SDL_TLSCleanup();  // what the picture library remembers of this thread
    const std::lock_guard guard(box->lock);
    box->finished.push_back(exchange);
    box->arrived.notify_all();
}

std::shared_ptr<WebExchange> Start(const std::string& method, const std::string& address, Web::Options options,
                                   const Web::Fields& form, bool wantsPicture = false) {
    auto exchange = std::make_shared<WebExchange>();
    const WebAddress parts = WebAddress::Split(address);
    exchange->server = parts.server;
    exchange->request.method = method;
    exchange->request.path = parts.path;
    for (const auto& [name, value] : options.headers) exchange->request.set_header(name, value);
    if (method == "POST") {
        exchange->request.set_header("Content-Type", "application/x-www-form-urlencoded");
        exchange->request.body = FormText(form);
    }
    exchange->options = std::move(options);
    exchange->wantsPicture = wantsPicture;
    underWay.push_back(exchange);
    exchange->thread = std::thread([box = mailbox, exchange] { Work(box, exchange); });
    return exchange;
}

void HandOver(WebExchange& exchange) {
    exchange.isDone = true;
    for (const auto& handler : std::exchange(exchange.handlers, {}))
        if (handler.owner) Guarded("The handler of a web request", [&] { handler.call(exchange.reply); });
}

}  // namespace

void WebRequest::Then(Component& owner, std::function<void(const WebReply&)> handler) const {
    exchange->handlers.push_back({&owner, std::move(handler)});
    if (exchange->isDone) askedAgain.push_back(exchange);
}
bool WebRequest::IsDone() const {
    return exchange && exchange->isDone;
}
WebReply WebRequest::Reply(const WebExchange& exchange) {
    return exchange.reply;
}

WebRequest Web::Post(const std::string& address, const Fields& fields, Options options) {
    return WebRequest(Start("POST", address, std::move(options), fields));
}
WebRequest Web::Get(const std::string& address, Options options) {
    return WebRequest(Start("GET", address, std::move(options), {}));
}
void Web::LoadPicture(Component& owner, const std::string& address, std::function<void(const Pixels&)> done) {
    const auto exchange = Start("GET", address, {}, {}, true);
    exchange->handlers.push_back(
        {&owner, [picture = &exchange->picture, done = std::move(done)](const WebReply&) { done(*picture); }});
}

bool Web::IsBusy() {
    return !underWay.empty() || !askedAgain.empty();
}

bool Web::WaitForAnswer(float seconds) {
    std::unique_lock guard(mailbox->lock);
    return mailbox->arrived.wait_for(guard, std::chrono::duration<float>(seconds),
                                     [] { return !mailbox->finished.empty(); });
}

void Web::Deliver() {
    for (const auto& exchange : std::exchange(askedAgain, {})) HandOver(*exchange);
    if (underWay.empty()) return;
    std::vector<std::shared_ptr<WebExchange>> finished;
    {
        const std::lock_guard guard(mailbox->lock);
        finished.swap(mailbox->finished);
    }
    for (const auto& exchange : finished) {
        exchange->thread.join();
        std::erase(underWay, exchange);
    }
    for (const auto& exchange : finished) HandOver(*exchange);
}

void Web::ForgetConnections() {
    ForgetOpen(*mailbox);
}

void Web::Stop() {
    askedAgain.clear();
    ForgetConnections();
    if (underWay.empty()) return;
    const auto box = std::exchange(mailbox, std::make_shared<Mailbox>());
    std::unique_lock guard(box->lock);
    box->isStopping = true;
    for (const Connection* connection : box->working) connection->BreakOff();
    const bool allEnded =
        box->arrived.wait_for(guard, kPatienceAtEnd, [&] { return box->finished.size() == underWay.size(); });
    guard.unlock();
    for (const auto& exchange : std::exchange(underWay, {}))
        if (allEnded)
            exchange->thread.join();
        else
            exchange->thread.detach();  // one that hangs in the system's name search must not hold up the end
}
