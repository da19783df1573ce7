#include "platform/web/Web.h"

#include <SDL_thread.h>
#include <curl/curl.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "platform/Guarded.h"
#include "platform/draw/Pixels.h"
#include "platform/web/FormText.h"

struct WebExchange : std::enable_shared_from_this<WebExchange> {
    struct Handler {
        Ref<Component> owner;
        std::function<void(const WebReply&)> call;
    };

    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> request{curl_easy_init(), &curl_easy_cleanup};
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers{nullptr, &curl_slist_free_all};
    Web::Options options;
    std::chrono::steady_clock::time_point deadline;
    std::chrono::steady_clock::time_point patienceEnd;
    bool wantsPicture = false;

    std::size_t headSize = 0;  // what has come in of it
    bool isHeadWhole = false;
    WebReply reply;
    Pixels picture;
    std::jthread decoding;
    bool isDone = false;
    std::vector<Handler> handlers;
};

namespace {

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
constexpr auto kNoTimeout = 24h;
/// A server that can't even be reached is given up after this, also by requests that would wait for ever.
constexpr long kLongestConnectMs = 15'000;
/// Far more than any server of this game sends, also after it is unpacked.
constexpr std::size_t kLongestBody = 8 * 1024 * 1024;
/// The library keeps each line, also of those that may follow the body.
constexpr std::size_t kLongestHead = 64 * 1024;
constexpr long kMostRedirects = 3;
/// Servers close a silent connection later than this.
constexpr long kLongestSilenceSeconds = 20;
/// A connection that was left open may lead nowhere since the network changed, and nobody says so.
constexpr auto kPatienceWithOpen = 4s;
constexpr int kGlanceMs = 250;  // that often it is looked for

std::size_t TakeHeader(const char* line, std::size_t, std::size_t size, void* exchange) {
    WebExchange& own = *static_cast<WebExchange*>(exchange);
    own.headSize += size;
    own.isHeadWhole |= *line == '\r' || *line == '\n';
    return own.headSize > kLongestHead ? 0 : size;
}

std::size_t TakePart(const char* part, std::size_t, std::size_t size, void* exchange) {
    std::string& body = static_cast<WebExchange*>(exchange)->reply.body;
    if (body.size() + size > kLongestBody) return 0;
    body.append(part, size);
    return size;
}

long Number(const WebExchange& exchange, CURLINFO which) {
    long number = 0;
    curl_easy_getinfo(exchange.request.get(), which, &number);
    return number;
}

/// It was sent over a connection that had been left open, and nothing has come back.
bool IsUnheard(const WebExchange& exchange) {
    return exchange.patienceEnd < Clock::now() && Number(exchange, CURLINFO_REQUEST_SIZE) > 0 &&
           Number(exchange, CURLINFO_NUM_CONNECTS) == 0 && Number(exchange, CURLINFO_RESPONSE_CODE) == 0;
}

void ReadReply(WebExchange& exchange, CURLcode result) {
    WebReply& reply = exchange.reply;
    if (result == CURLE_OK && !exchange.isHeadWhole) result = CURLE_PARTIAL_FILE;  // an empty page to the library
    if (result != CURLE_OK) {
        reply = {.failure = result == CURLE_WRITE_ERROR ? "The answer is too long" : curl_easy_strerror(result)};
        return;
    }
    reply.status = static_cast<int>(Number(exchange, CURLINFO_RESPONSE_CODE));
    const char* const wanted = exchange.options.wantedHeader.c_str();
    curl_header* header = nullptr;
    if (curl_easy_header(exchange.request.get(), wanted, 0, CURLH_HEADER, -1, &header) == CURLHE_OK)
        reply.header = header->value;
    if (exchange.options.stripByteOrderMark && reply.body.starts_with(kByteOrderMark))
        reply.body.erase(0, kByteOrderMark.size());
}

// Answers on their way to the main thread.
std::mutex lock;
std::condition_variable arrived;
std::vector<WebExchange*> answered;

void HandBack(WebExchange& exchange) {
    const std::lock_guard guard(lock);
    answered.push_back(&exchange);
    arrived.notify_all();
}

std::vector<WebExchange*> Take(std::vector<WebExchange*>& box) {
    const std::lock_guard guard(lock);
    return std::exchange(box, {});
}

void Decode(WebExchange& exchange) {
    exchange.picture = DecodePixels(exchange.reply.body);
    SDL_TLSCleanup();  // what the picture library remembers of this thread
    HandBack(exchange);
}

/// Carries all requests on a thread of its own. What an answer leaves open serves the next request to the same server.
class Carrier {
public:
    ~Carrier() {
        thread.request_stop();
        curl_multi_wakeup(lines.get());
    }

    void Carry(WebExchange& exchange) {
        {
            const std::lock_guard guard(lock);
            asked.push_back(&exchange);
        }
        curl_multi_wakeup(lines.get());
    }

    std::atomic<bool> areLinesOld = false;  ///< those that were left open may lead nowhere any more

private:
    void Work(const std::stop_token& stop) {
        while (!stop.stop_requested()) {
            for (WebExchange* each : Take(asked)) {
                Send(*each);
                out.push_back(each);
            }
            int count = 0;
            curl_multi_perform(lines.get(), &count);
            while (const CURLMsg* message = curl_multi_info_read(lines.get(), &count)) Finish(*message);
            for (WebExchange* each : out) {
                if (!IsUnheard(*each)) continue;
                areLinesOld = true;  // what has ended one has ended the others
                curl_multi_remove_handle(lines.get(), each->request.get());
                Send(*each);
            }
            curl_multi_poll(lines.get(), nullptr, 0, kGlanceMs, nullptr);
        }
        for (const WebExchange* each : out) curl_multi_remove_handle(lines.get(), each->request.get());
    }

    void Send(WebExchange& exchange) {
        CURL* const request = exchange.request.get();
        const auto now = Clock::now();
        const auto left = exchange.deadline - now;
        exchange.patienceEnd = now + std::min<Clock::duration>(left / 3, kPatienceWithOpen);  // leaves time for another
        curl_easy_setopt(request, CURLOPT_TIMEOUT_MS, std::max(left / 1ms, 1L));
        curl_easy_setopt(request, CURLOPT_FRESH_CONNECT, areLinesOld ? 1L : 0L);
        curl_multi_add_handle(lines.get(), request);
    }

    void Finish(const CURLMsg& message) {
        const auto place = std::ranges::find(out, message.easy_handle, [](auto* each) { return each->request.get(); });
        WebExchange& exchange = **place;
        out.erase(place);
        ReadReply(exchange, message.data.result);
        curl_multi_remove_handle(lines.get(), exchange.request.get());
        if (!exchange.wantsPicture || !exchange.reply.IsOk()) return HandBack(exchange);
        // Other answers needn't wait for it. The lock keeps the main thread from it until it knows its own thread.
        const std::lock_guard guard(lock);
        exchange.decoding = std::jthread([&exchange] { Decode(exchange); });
    }

    const std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> lines{curl_multi_init(), &curl_multi_cleanup};
    std::vector<WebExchange*> asked;
    std::vector<WebExchange*> out;
    std::jthread thread{[this](const std::stop_token& stop) { Work(stop); }};
};

std::vector<std::shared_ptr<WebExchange>> underWay;    // not handed over yet
std::vector<std::shared_ptr<WebExchange>> askedAgain;  // handed over, but asked for again
std::unique_ptr<Carrier> carrier;                      // since the first request

std::shared_ptr<WebExchange> Start(const std::string& address, Web::Options options, const Web::Fields* form,
                                   bool wantsPicture = false) {
    auto exchange = std::make_shared<WebExchange>();
    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(exchange->request.get(), option, value); };
    set(CURLOPT_URL, address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_HTTP_VERSION, long{CURL_HTTP_VERSION_1_1});  // 2 brings nothing to one request after the other
    set(CURLOPT_PROXY, "");  // also where the system names one, which wouldn't find the game's own server
    set(CURLOPT_CONNECTTIMEOUT_MS, kLongestConnectMs);
    set(CURLOPT_MAXAGE_CONN, kLongestSilenceSeconds);
    set(CURLOPT_QUICK_EXIT, 1L);  // doesn't wait for a search for a name that hangs
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_HEADERFUNCTION, &TakeHeader);
    set(CURLOPT_HEADERDATA, exchange.get());
    set(CURLOPT_WRITEFUNCTION, &TakePart);
    set(CURLOPT_WRITEDATA, exchange.get());
    for (const auto& [name, value] : options.headers) {
        const std::string line = name + ": " + value;
        exchange->headers.reset(curl_slist_append(exchange->headers.release(), line.c_str()));
        if (name == "Accept-Encoding") set(CURLOPT_ACCEPT_ENCODING, value.c_str());  // and unpacks it
    }
    set(CURLOPT_HTTPHEADER, exchange->headers.get());
    if (form) {
        set(CURLOPT_COPYPOSTFIELDS, FormText(*form).c_str());
    } else {
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, kMostRedirects);
    }
    const std::chrono::duration<float> limit(options.timeoutSeconds);
    exchange->deadline = Clock::now() + (limit > 0s ? std::chrono::duration_cast<Clock::duration>(limit) : kNoTimeout);
    exchange->options = std::move(options);
    exchange->wantsPicture = wantsPicture;

    // The library closes what is open only together, and not under an answer that is still coming.
    if (carrier && carrier->areLinesOld && underWay.empty()) carrier.reset();
    if (!carrier) carrier = std::make_unique<Carrier>();
    underWay.push_back(exchange);
    carrier->Carry(*exchange);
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
    return WebRequest(Start(address, std::move(options), &fields));
}
WebRequest Web::Get(const std::string& address, Options options) {
    return WebRequest(Start(address, std::move(options), nullptr));
}
void Web::LoadPicture(Component& owner, const std::string& address, std::function<void(const Pixels&)> done) {
    const auto exchange = Start(address, {}, nullptr, true);
    exchange->handlers.push_back(
        {&owner, [picture = &exchange->picture, done = std::move(done)](const WebReply&) { done(*picture); }});
}

bool Web::IsBusy() {
    return !underWay.empty() || !askedAgain.empty();
}

bool Web::WaitForAnswer(float seconds) {
    std::unique_lock guard(lock);
    return arrived.wait_for(guard, std::chrono::duration<float>(seconds), [] { return !answered.empty(); });
}

void Web::Deliver() {
    for (const auto& exchange : std::exchange(askedAgain, {})) HandOver(*exchange);
    if (underWay.empty()) return;
    std::vector<std::shared_ptr<WebExchange>> finished;
    for (WebExchange* each : Take(answered)) {
        finished.push_back(each->shared_from_this());
        std::erase(underWay, finished.back());
    }
    for (const auto& exchange : finished) HandOver(*exchange);
}

void Web::ForgetConnections() {
    if (carrier) carrier->areLinesOld = true;
}

void Web::Stop() {
    carrier.reset();
    askedAgain.clear();
    underWay.clear();
    answered.clear();
}
