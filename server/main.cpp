#include <fmt/format.h>
#include <malloc.h>

#include <csignal>
#include <exception>
#include <stdexcept>
#include <string_view>

#include "platform/CommandLine.h"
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
Server::ServerSettings ReadArguments(int count, char** arguments) {
    const Server::ServerSettings usual;
    const auto options = CommandLine::Read(count, arguments, kUsage,
                                           {{"--port", "8132"},
                                            {"--address", usual.address},
                                            {"--data", ""},
                                            {"--newest-version", usual.newestVersion},
                                            {"--download-page", ""},
                                            {"--closed", ""},
                                            {"--test", "no"}});
    Server::ServerSettings settings{.address = options.at("--address"),
                                    .port = Numbers::IntOr(options.at("--port"), -1),
                                    .stateFolder = options.at("--data"),
                                    .newestVersion = options.at("--newest-version"),
                                    .downloadPage = options.at("--download-page"),
                                    .closedMessage = options.at("--closed"),
                                    .isTest = options.at("--test") == "yes"};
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
        const Server::GameServer server(ReadArguments(count, arguments));
        int signal = 0;
        sigwait(&ends, &signal);
    } catch (const std::exception& fault) {
        Log::Error("{}", fault.what());
        return 1;
    }
    return 0;
}
