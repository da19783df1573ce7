#include "server/GameServer.h"

#include <httplib.h>

#include <thread>

#include "platform/Log.h"
#include "protocol/Settings.h"
#include "server/DataFolder.h"
#include "server/World.h"
#include "server/pages/Pages.h"
#include "server/requests/Requests.h"

namespace Server {

namespace {

constexpr std::size_t kLongestPath = 200;
constexpr std::size_t kThreads = 32;
constexpr std::size_t kRequestsPerConnection = 10'000;
constexpr int kIdleConnectionSeconds = 2;

constexpr const char* kPlainText = "text/plain; charset=utf-8";
constexpr const char* kHtml = "text/html; charset=utf-8";

Language LanguageOf(const httplib::Request& request) {
    return Server::LanguageOf(request.get_header_value("Accept-Language"));
}

/// None when the body is longer than any form. It is read to its end all the same: the next request follows it.
std::optional<std::string> ReadBody(const httplib::ContentReader& read) {
    std::string body;
    std::size_t length = 0;
    const bool isWhole = read([&](const char* data, std::size_t size) {
        length += size;
        if (length <= Form::kMostBytes) body.append(data, size);
        return true;
    });
    return isWhole && length <= Form::kMostBytes ? std::optional(std::move(body)) : std::nullopt;
}

}  // namespace

class GameServer::Listener {
public:
    explicit Listener(const ServerSettings& settings) : world(settings), requests(world) {
        Prepare();
        port = settings.port == 0                                   ? http.bind_to_any_port(settings.address)
               : http.bind_to_port(settings.address, settings.port) ? settings.port
                                                                    : -1;
        if (port <= 0) throw std::runtime_error(fmt::format("can't listen on {}:{}", settings.address, settings.port));
        thread = std::thread([this] { http.listen_after_bind(); });
        // Stopping a listener that has not begun to listen would be forgotten.
        while (!http.is_running()) std::this_thread::yield();
        Log::Info("the server listens on {}:{}", settings.address, port);
    }

    ~Listener() {
        http.stop();
        thread.join();
    }

    World world;
    int port = 0;

private:
    void Prepare() {
        http.set_tcp_nodelay(true);
        // Not the library's own option, with which two servers would share a port and each get half of the requests.
        http.set_socket_options([](socket_t socket) {
            const int yes = 1;
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        });
        http.set_keep_alive_max_count(kRequestsPerConnection);
        http.set_keep_alive_timeout(kIdleConnectionSeconds);
        http.new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
        http.set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
            if (request.path.size() <= kLongestPath) return httplib::Server::HandlerResponse::Unhandled;
            response.status = 404;
            return httplib::Server::HandlerResponse::Handled;
        });
        http.set_exception_handler(
            [](const httplib::Request& request, httplib::Response& response, std::exception_ptr error) {
                try {
                    std::rethrow_exception(error);
                } catch (const std::exception& fault) {
                    Log::Error("{}: {}", request.path, fault.what());
                }
                response.status = 500;
            });

        const std::string release(Protocol::kReleasePath);
        http.Post(release + "(.+)\\.php",
                  [this](const httplib::Request& request, httplib::Response& response,
                         const httplib::ContentReader& read) { AnswerOperation(request, response, read); });
        http.Get(release + "support/", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string userId = request.get_param_value("user_id");
            const bool isKnown = requests.IsAccount(userId, request.get_param_value("check_id"));
            response.set_content(Pages::Support(isKnown ? userId : "", LanguageOf(request)), kHtml);
        });
        http.Get(release + "support/rule\\.php", [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(Pages::Rules(LanguageOf(request)), kHtml);
        });
        http.Get("/policy/policy\\.php", [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(Pages::Privacy(LanguageOf(request)), kHtml);
        });
        // Banners of events and offers.
        http.set_mount_point(fmt::format("/{}/img", Protocol::kEdition), (DataFolder() / "img").string());
    }

    void AnswerOperation(const httplib::Request& request, httplib::Response& response,
                         const httplib::ContentReader& read) {
        const std::optional<std::string> body = ReadBody(read);
        if (!body) {
            response.status = 413;
            return;
        }
        const std::string id = request.get_header_value(std::string(Protocol::kRequestId));
        response.set_content(requests.Answer(request.matches[1].str(), *body, LanguageOf(request), id), kPlainText);
    }

    Requests requests;
    httplib::Server http;
    std::thread thread;
};

GameServer::GameServer(const ServerSettings& settings) : listener(std::make_unique<Listener>(settings)) {}
GameServer::~GameServer() = default;

int GameServer::Port() const {
    return listener->port;
}

std::string GameServer::Address() const {
    return fmt::format("http://127.0.0.1:{}", Port());
}

ServerClock& GameServer::Clock() {
    return listener->world.clock;
}

}  // namespace Server
