#include "server/GameServer.h"

#include <httplib.h>

#include <thread>

#include "platform/Log.h"
#include "protocol/Settings.h"
#include "server/DataFolder.h"
#include "server/World.h"
#include "server/connections/Connections.h"
#include "server/pages/Pages.h"
#include "server/requests/Requests.h"

namespace Server {

namespace {

constexpr std::size_t kLongestPath = 200;

constexpr const char* kPlainText = "text/plain; charset=utf-8";
constexpr const char* kHtml = "text/html; charset=utf-8";

Language LanguageOf(const httplib::Request& request) {
    return Server::LanguageOf(request.get_header_value("Accept-Language"));
}

/// One request and the answer to it as texts, between the connections and the library that reads and writes HTTP.
/// Nothing here says "override", because versions of the library differ in what they ask of a stream.
class Exchange : public httplib::Stream {
public:
    explicit Exchange(const WebRequestText& request) : request(request) {}

    bool is_readable() const { return true; }
    bool is_writable() const { return true; }
    bool wait_readable() const { return true; }
    bool wait_writable() const { return true; }
    ssize_t read(char* text, std::size_t size) {
        const std::size_t length = request.text.copy(text, size, place);
        place += length;
        return static_cast<ssize_t>(length);
    }
    ssize_t write(const char* text, std::size_t size) {
        answer.append(text, size);
        return static_cast<ssize_t>(size);
    }
    void get_remote_ip_and_port(std::string& ip, int&) const { ip = request.sender; }
    void get_local_ip_and_port(std::string&, int&) const {}
    socket_t socket() const { return 0; }
    time_t duration() const { return 0; }

    std::string answer;

private:
    const WebRequestText& request;
    std::size_t place = 0;
};

/// Whether a body has another form than the games'. The library would unpack and parse it, also for an address that
/// nothing answers, and a thousand bytes can fill the memory or keep a thread busy.
bool IsForeign(const httplib::Request& request) {
    return request.has_header("Content-Encoding") || request.is_multipart_form_data();
}

/// What each address answers.
class Http : public httplib::Server {
public:
    Http(Requests& requests, const ServerClock& clock) : requests(requests), clock(clock) {
        set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
            const bool isForeign = IsForeign(request);
            if (request.path.size() <= kLongestPath && !isForeign) return HandlerResponse::Unhandled;
            response.status = isForeign ? 415 : 404;
            return HandlerResponse::Handled;
        });
        set_exception_handler(
            [](const httplib::Request& request, httplib::Response& response, std::exception_ptr error) {
                response.status = 500;
                try {
                    std::rethrow_exception(error);
                } catch (const Database::Unwritable& fault) {
                    Log::Error("{}: {}", request.path, fault.what());
                    response.status = Protocol::kDiskRefuses;
                } catch (const std::exception& fault) {
                    Log::Error("{}: {}", request.path, fault.what());
                }
            });
        const std::string release(Protocol::kReleasePath);
        Post(release + "(.+)\\.php",
             [this](const httplib::Request& request, httplib::Response& response, const httplib::ContentReader& read) {
                 AnswerOperation(request, response, read);
             });
        Get(release + "support/", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string userId = request.get_param_value("user_id");
            const bool isKnown = this->requests.IsAccount(userId, request.get_param_value("check_id"));
            response.set_content(Pages::Support(isKnown ? userId : "", LanguageOf(request)), kHtml);
        });
        Get(release + "support/rule\\.php", [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(Pages::Rules(LanguageOf(request)), kHtml);
        });
        Get("/policy/policy\\.php", [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(Pages::Privacy(LanguageOf(request)), kHtml);
        });
        // Banners of events and offers. Newer versions of the library send no files as long as they have no socket.
        svr_sock_ = 0;
        set_mount_point(fmt::format("/{}/img", Protocol::kEdition), (DataFolder() / "img").string());
    }

    WebAnswerText Answer(const WebRequestText& request) {
        // A line that asks for a thousand copies of a reply, or for one that is packed with great care, is cheap to
        // send and dear to fulfil. The game asks for neither.
        const auto withoutExtras = [](httplib::Request& read) {
            read.ranges.clear();
            const bool takesGzip = read.get_header_value("Accept-Encoding").find("gzip") != std::string::npos;
            read.headers.erase("Accept-Encoding");
            if (takesGzip) read.set_header("Accept-Encoding", "gzip");
        };
        Exchange exchange(request);
        bool isLast = false;
        const bool isAnswered = Process(exchange, request.sender, isLast, withoutExtras);
        return {std::move(exchange.answer), isLast || !isAnswered};
    }

private:
    /// Newer versions of the library want to be told who asks.
    template <typename Changes>
    bool Process(Exchange& exchange, const std::string& sender, bool& isLast, const Changes& changes) {
        if constexpr (requires { this->process_request(exchange, false, isLast, changes); })
            return this->process_request(exchange, false, isLast, changes);
        else
            return this->process_request(exchange, sender, 0, "", 0, false, isLast, changes);
    }

    void AnswerOperation(const httplib::Request& request, httplib::Response& response,
                         const httplib::ContentReader& read) {
        std::string form;
        read([&](const char* data, std::size_t size) {
            form.append(data, size);
            return true;
        });
        response.set_header(std::string(Protocol::kServerTime), Dates::Text(clock.Now()));
        const std::string id = request.get_header_value(std::string(Protocol::kRequestId));
        response.set_content(
            requests.Answer(request.matches[1].str(), form, LanguageOf(request), id, request.remote_addr), kPlainText);
    }

    Requests& requests;
    const ServerClock& clock;
};

}  // namespace

class GameServer::Listener {
public:
    explicit Listener(const ServerSettings& settings)
        : world(settings),
          requests(world),
          http(requests, world.clock),
          connections(settings.address, settings.port, [this](const auto& request) { return http.Answer(request); }) {
        Log::Info("the server listens on {}:{}", settings.address, connections.Port());
    }

    World world;
    Requests requests;
    Http http;
    Connections connections;
    std::jthread copying{[this](std::stop_token stop) { world.stateFile.CopyDaily(std::move(stop)); }};
};

GameServer::GameServer(const ServerSettings& settings) : listener(std::make_unique<Listener>(settings)) {}
GameServer::~GameServer() = default;

int GameServer::Port() const {
    return listener->connections.Port();
}

std::string GameServer::Address() const {
    return fmt::format("http://127.0.0.1:{}", Port());
}

SpareCopy::Outcome GameServer::StateOutcome() const {
    return listener->world.stateFile.outcome;
}

ServerClock& GameServer::Clock() {
    return listener->world.clock;
}

}  // namespace Server
