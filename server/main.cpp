#include <fmt/format.h>
#include <malloc.h>

#include <csignal>
#include <exception>
#include <functional>
#include <map>
#include <span>
#include <stdexcept>
#include <string_view>

#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "server/GameServer.h"
#include "server/state/SharedFolder.h"

namespace {

constexpr int kLargeBlock = 1024 * 1024;    // longer than any answer
constexpr int kKeptFree = 4 * 1024 * 1024;  // what one answer gives back, the next one needs again

constexpr std::string_view kUsage = R"(druvan-server: the game server for several players

  --port NUMBER           where it listens (8132)
  --address ADDRESS       127.0.0.1 unless told otherwise; 0.0.0.0 for every network
  --data FOLDER           the players' state
  --newest-version NUMBER games with a smaller version are sent to the download page
  --download-page URL     without "&"
  --closed TEXT           every game shows this text and closes
  --test                  developers may grant themselves items and currencies

The code and the digest table in DRUVAN_PROTOCOL_CODE and DRUVAN_DIGEST_TABLE must be the games'.
)";

void Expect(bool isRight, std::string_view wrong) {
    if (!isRight) throw std::invalid_argument(fmt::format("{}; see --help", wrong));
}

/// Throws what is wrong with them.
Server::ServerSettings ReadArguments(std::span<char*> arguments) {
    Server::ServerSettings settings{.port = 8132};
    const std::map<std::string_view, std::function<void(const std::string&)>> options = {
        {"--port", [&](const std::string& value) { settings.port = Numbers::IntOr(value, -1); }},
        {"--address", [&](const std::string& value) { settings.address = value; }},
        {"--data", [&](const std::string& value) { settings.stateFolder = value; }},
        {"--newest-version", [&](const std::string& value) { settings.newestVersion = value; }},
        {"--download-page", [&](const std::string& value) { settings.downloadPage = value; }},
        {"--closed", [&](const std::string& value) { settings.closedMessage = value; }},
    };
    for (std::size_t i = 1; i < arguments.size(); ++i) {
        const std::string_view name = arguments[i];
        if (name == "--test") {
            settings.isTest = true;
            continue;
        }
        const auto option = options.find(name);
        Expect(option != options.end(), fmt::format("there is no {}", name));
        Expect(++i < arguments.size(), fmt::format("{} needs a value", name));
        option->second(arguments[i]);
    }
    Expect(settings.port >= 0 && settings.port <= 65535, "--port takes a number up to 65535");
    // It stands between a reply's fields.
    Expect(settings.downloadPage.find('&') == std::string::npos, "--download-page can't hold \"&\"");
    // Games read it as a number, and stand still when there is no page to be sent to.
    const auto newest = Numbers::TryFloat(settings.newestVersion);
    Expect(newest.has_value(), "--newest-version takes a number");
    Expect(*newest <= Numbers::Float(Protocol::kVersion) || !settings.downloadPage.empty(),
           "--newest-version needs a --download-page");
    // A service has no home to look in, but then it names its folder.
    if (settings.stateFolder.empty()) settings.stateFolder = Server::SharedFolder();
    return settings;
}

}  // namespace

int main(int count, char** arguments) {
    if (count == 2 && arguments[1] == std::string_view("--help")) {
        fmt::print("{}", kUsage);
        return 0;
    }
    mallopt(M_MMAP_THRESHOLD, kLargeBlock);
    mallopt(M_TRIM_THRESHOLD, kKeptFree);
    std::signal(SIGPIPE, SIG_IGN);  // whoever reads the log may go
    // Blocked before the first thread starts, so that only the wait below sees them.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    try {
        const Server::GameServer server(ReadArguments({arguments, static_cast<std::size_t>(count)}));
        int signal = 0;
        sigwait(&ends, &signal);
    } catch (const std::exception& fault) {
        Log::Error("{}", fault.what());
        return 1;
    }
    return 0;
}
