/*
 * Answers HTTP requests for the game's operations, a few pages and the pictures of the data
 * folder. Connections calls Listener::Answer from several threads at once; a POST that names an
 * operation goes on to Requests, everything else to AnswerPage. Connections expects no exception
 * back, so Answer turns what is thrown below it into a status. World holds what the requests
 * share, and GameServer only owns the Listener and passes on what it is asked.
 */
#include "server/GameServer.h"

#include <fstream>
#include <thread>

#include "platform/Log.h"
#include "protocol/Settings.h"
#include "server/DataFolder.h"
#include "server/World.h"
#include "server/connections/Connections.h"
#include "server/pages/Pages.h"
#include "server/requests/Refusal.h"
#include "server/requests/Requests.h"
#include "server/state/Account.h"

namespace Server {

namespace {

namespace fs = std::filesystem;

// A longer path gets the 404 before it is parsed, looked up or written to the log.
constexpr std::size_t kLongestPath = 200;

const HttpAnswer kNothing{
    .status = 404,
    .text = "Druvan's game server runs here. To play on it: DRUVAN_SERVER=<this address> ./play\n",
    .headers = {{"Content-Type", "text/plain; charset=utf-8"}}};

// HTTP wants a 405 to name the methods that would work, so the caller has to pass them.
HttpAnswer Only(std::string methods) {
    return {.status = 405, .headers = {{"Allow", std::move(methods)}}};
}

/// Its name, or nothing where there can be none.
std::string_view OperationAt(std::string_view path) {
    // What is returned points into the given path and lives no longer than the request. A path
    // with nothing between the two parts counts as no operation, since callers only test for
    // empty.
    if (!path.starts_with(Protocol::kReleasePath) || !path.ends_with(Protocol::kSuffix)) return {};
    path.remove_prefix(Protocol::kReleasePath.size());
    path.remove_suffix(Protocol::kSuffix.size());
    return path;
}

HttpAnswer Page(std::string text) {
    return {.text = std::move(text), .headers = {{"Content-Type", "text/html; charset=utf-8"}}};
}

/// Banners of events and offers.
HttpAnswer Picture(std::string_view path) {
    const std::string begin = fmt::format("/{}/img/", Protocol::kEdition);
    // The rest of the path is joined to the folder as it is, and ".." could lead out of it. Two
    // dots inside a plain name are refused as well.
    if (!path.starts_with(begin) || path.find("..") != std::string::npos) return kNothing;
    const fs::path file = DataFolder().string() + "/img/" + std::string(path.substr(begin.size()));
    if (!fs::is_regular_file(file)) return kNothing;
    std::ifstream text(file, std::ios::binary);
    return {.text = {std::istreambuf_iterator<char>(text), {}}, .headers = {{"Content-Type", "image/svg+xml"}}};
}

}  // namespace

// The members' order matters. Connections may call Answer as soon as it is made, so world and
// requests stand before it. Destruction runs backwards: the copying thread is stopped and joined
// first, then the connections end, and only then does what both use go.
class GameServer::Listener {
public:
    explicit Listener(const ServerSettings& settings)
        : world(settings),
          requests(world),
          connections(settings.address, settings.port, [this](const auto& request) { return Answer(request); }) {
        // Asked of the connections, because with port 0 in the settings the real one is known only
        // after binding.
        Log::Info("the server listens on {}:{}", settings.address, connections.Port());
    }

    World world;
    Requests requests;
    Connections connections;
    std::jthread copying{[this](std::stop_token stop) { world.stateFile.CopyDaily(std::move(stop)); }};

private:
    HttpAnswer Answer(const HttpRequest& request) {
        if (request.path.size() > kLongestPath) return kNothing;
        const std::string_view operation = OperationAt(request.path);
        try {
            // Method and path together choose the answer. A GET for an operation finds no page and
            // gets 405 with "POST"; a POST for a picture finds one and gets 405 with "GET, HEAD";
            // a path that is neither gets 404.
            if (request.method == "POST" && !operation.empty()) return AnswerOperation(operation, request);
            HttpAnswer page = AnswerPage(request);
            if (page.status == kNothing.status) return operation.empty() ? kNothing : Only("POST");
            // HEAD gets the whole page here; Connections drops the text after it has set the
            // length.
            return request.method == "GET" || request.method == "HEAD" ? page : Only("GET, HEAD");
        } catch (const Refusal&) {
            // A refusal leaves no line in the log; the faults below do, with the path they came
            // from.
            return {.status = 400};
        } catch (const Database::Unwritable& fault) {
            Log::Error("{}: {}", request.path, fault.what());
            return {.status = Protocol::kDiskRefuses};
        } catch (const std::exception& fault) {
            Log::Error("{}: {}", request.path, fault.what());
            return {.status = 500};
        }
    }

    HttpAnswer AnswerOperation(std::string_view name, const HttpRequest& request) {
        // Taken before the operation runs, so the header tells when its work began. It comes from
        // the world's clock and therefore follows a stopped one.
        const std::string now = Dates::Text(world.clock.Now());
        return {.text = requests.Answer(name, request.form, LanguageOf(request.language), request.id, request.sender),
                .headers = {{"Content-Type", "text/plain; charset=utf-8"}, {std::string(Protocol::kServerTime), now}}};
    }

    HttpAnswer AnswerPage(const HttpRequest& request) {
        const std::string support = std::string(Protocol::kReleasePath) + "support/";
        const Language language = LanguageOf(request.language);
        if (request.path == support + "rule.php") return Page(Pages::Rules(language));
        if (request.path == "/policy/policy.php") return Page(Pages::Privacy(language));
        // The bare folder is the support page; whatever matched nothing so far can only be a
        // picture.
        if (request.path != support) return Picture(request.path);
        const Form visitor = Form::Read(request.query);
        const std::string* userId = visitor.Find("user_id");
        // The visitor's text reaches the page only if it reads as an account number; otherwise the
        // page is made without one.
        return Page(Pages::Support(userId && AccountNumber(*userId) ? *userId : "", language));
    }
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

// The same clock that the operations' time header uses, so stopping it shows in the answers at
// once.
ServerClock& GameServer::Clock() {
    return listener->world.clock;
}

}  // namespace Server
