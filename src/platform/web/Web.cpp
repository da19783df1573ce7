#include "platform/web/Web.h"

#include <SDL_thread.h>
#include <httplib.h>

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "platform/Guarded.h"
#include "platform/draw/Pixels.h"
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

/// A connection that an answer has left open for the next request to the same server.
struct OpenConnection {
    std::string server;
    Clock::time_point since;
    std::unique_ptr<httplib::Client> client;
};
/// Servers close a silent connection later than this.
constexpr auto kLongestSilence = 20s;

/// Between the threads that wait for servers and the main thread.
struct Mailbox {
    std::mutex lock;
    std::condition_variable arrived;
    std::vector<std::shared_ptr<WebExchange>> finished;
    std::vector<httplib::Client*> working;
    std::vector<OpenConnection> open;
    bool isStopping = false;
};

std::shared_ptr<Mailbox> mailbox = std::make_shared<Mailbox>();
std::vector<std::shared_ptr<WebExchange>> underWay;    // not handed over yet
std::vector<std::shared_ptr<WebExchange>> askedAgain;  // handed over, but asked for again

class Working {
public:
    Working(Mailbox& newBox, httplib::Client& newClient) : box(newBox), client(newClient) {
        const std::lock_guard guard(box.lock);
        box.working.push_back(&client);
        isAllowed = !box.isStopping;
    }
    ~Working() {
        const std::lock_guard guard(box.lock);
        std::erase(box.working, &client);
    }
    bool IsAllowed() const { return isAllowed; }

private:
    Mailbox& box;
    httplib::Client& client;
    bool isAllowed = false;
};

/// None when no connection to the server is open.
std::unique_ptr<httplib::Client> TakeOpen(Mailbox& box, const std::string& server) {
    const std::lock_guard guard(box.lock);
    std::erase_if(box.open, [](const OpenConnection& each) { return each.since + kLongestSilence < Clock::now(); });
    const auto found = std::ranges::find(box.open, server, &OpenConnection::server);
    if (found == box.open.end()) return nullptr;
    auto client = std::move(found->client);
    box.open.erase(found);
    return client;
}

void KeepOpen(Mailbox& box, const std::string& server, std::unique_ptr<httplib::Client> client) {
    const std::lock_guard guard(box.lock);
    if (!box.isStopping) box.open.push_back({server, Clock::now(), std::move(client)});
}

httplib::Result Send(Mailbox& box, httplib::Client& client, const WebExchange& exchange, Clock::duration limit) {
    const Working working(box, client);
    if (!working.IsAllowed()) return {nullptr, httplib::Error::Canceled};
    client.set_keep_alive(true);
    client.set_tcp_nodelay(true);
    client.set_follow_location(exchange.request.method == "GET");
    client.set_connection_timeout(std::min<Clock::duration>(limit, kLongestConnect));
    client.set_read_timeout(limit);
    client.set_write_timeout(limit);
    return client.send(exchange.request);
}

WebReply Ask(Mailbox& box, WebExchange& exchange) {
    const Clock::duration limit =
        exchange.options.timeoutSeconds > 0
            ? std::chrono::milliseconds(static_cast<long>(exchange.options.timeoutSeconds * 1000))
            : std::chrono::milliseconds(kNoTimeout);
    const auto deadline = Clock::now() + limit;
    // Each piece that arrives starts the library's own time-out anew.
    exchange.request.progress = [deadline](std::uint64_t, std::uint64_t) { return Clock::now() < deadline; };

    std::unique_ptr<httplib::Client> client;
    httplib::Result result(nullptr, httplib::Error::Unknown);
    // The server may have closed a connection that was left open; then the next one is tried, and last a new one.
    while (!result && Clock::now() < deadline && (client = TakeOpen(box, exchange.server)))
        result = Send(box, *client, exchange, limit);
    if (!result && Clock::now() < deadline) {
        client = std::make_unique<httplib::Client>(exchange.server);
        if (!client->is_valid()) return {.failure = "the address can't be used"};
        result = Send(box, *client, exchange, limit);
    }
    if (!result) return {.failure = httplib::to_string(result.error())};
    KeepOpen(box, exchange.server, std::move(client));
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

void Web::Stop() {
    askedAgain.clear();
    {
        const std::lock_guard guard(mailbox->lock);
        mailbox->open.clear();
    }
    if (underWay.empty()) return;
    const auto box = std::exchange(mailbox, std::make_shared<Mailbox>());
    std::unique_lock guard(box->lock);
    box->isStopping = true;
    for (httplib::Client* client : box->working) client->stop();
    const bool allEnded =
        box->arrived.wait_for(guard, kPatienceAtEnd, [&] { return box->finished.size() == underWay.size(); });
    guard.unlock();
    for (const auto& exchange : std::exchange(underWay, {}))
        if (allEnded)
            exchange->thread.join();
        else
            exchange->thread.detach();  // one that hangs in the system's name search must not hold up the end
}
