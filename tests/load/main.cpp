#include <fmt/format.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <barrier>
#include <filesystem>
#include <fstream>
#include <functional>
#include <thread>

#include "platform/CommandLine.h"
#include "platform/store/Database.h"
#include "platform/text/Dates.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "server/HttpPlayer.h"
#include "server/RawConnection.h"

namespace {

constexpr std::string_view kUsage =
    R"(Puts a game server under load and harms it, for about a minute, and prints what it measured as a table. The server
is the program druvan-server beside this one, with players of its own.
)";

namespace fs = std::filesystem;
using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;
using Fields = HttpPlayer::Fields;

constexpr int kPort = 8199;
constexpr int kAccounts = 20'000;
const Fields kLogin = {{"os", "load"}, {"app_version", "1"}};

void Row(const std::string& what, const std::string& figure) {
    fmt::print("| {} | {} |\n", what, figure);
    std::fflush(stdout);
}

/// How long calls take, in milliseconds.
class Times {
public:
    void Take(const std::function<void()>& call) {
        const auto begin = Clock::now();
        call();
        all.push_back(std::chrono::duration<double, std::milli>(Clock::now() - begin).count());
    }
    void Add(const Times& others) { all.insert(all.end(), others.all.begin(), others.all.end()); }
    double Slowest() const { return std::ranges::max(all); }
    /// The time within which this share of the calls was over.
    double Share(double share) {
        const auto place = static_cast<std::ptrdiff_t>(static_cast<double>(all.size()) * share);
        std::ranges::nth_element(all, all.begin() + place);
        return all[static_cast<std::size_t>(place)];
    }

private:
    std::vector<double> all;
};

/// The server as a process that can be killed.
class ServerProcess {
public:
    explicit ServerProcess(const fs::path& state) : process(fork()) {
        if (process == 0) Serve(state);
        while (!httplib::Client("127.0.0.1", kPort).Get("/policy/policy.php")) {
            if (waitpid(process, nullptr, WNOHANG) != 0) throw std::runtime_error("druvan-server can't start");
            std::this_thread::sleep_for(5ms);
        }
    }
    ~ServerProcess() {
        kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
    }
    ServerProcess(const ServerProcess&) = delete;
    ServerProcess& operator=(const ServerProcess&) = delete;

    double Megabytes() const {
        std::ifstream status(fmt::format("/proc/{}/status", process));
        for (std::string line; std::getline(status, line);)
            if (line.starts_with("VmRSS:")) return std::stod(line.substr(6)) / 1024;
        return 0;
    }

private:
    [[noreturn]] static void Serve(const fs::path& state) {
        const fs::path program = fs::read_symlink("/proc/self/exe").parent_path() / "druvan-server";
        const std::string port = std::to_string(kPort);
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        if (std::freopen("/dev/null", "w", stderr))
            execl(program.c_str(), program.c_str(), "--test", "--port", port.c_str(), "--data", state.c_str(), nullptr);
        _exit(1);
    }

    const pid_t process;
};

/// Pays a coin with each request, and counts what it has asked for.
struct Payer {
    HttpPlayer player{kPort};
    int coins = Coins(), asked = 0;

    int Coins() {
        const auto reply = Protocol::SplitReply(player.Post("get_currency", {{"coin", "0"}, {"diamond", "0"}}));
        return Numbers::Int(Split(std::string_view(reply.at(3)), ";").at(1));
    }
    void Pay() {
        const Fields form = player.Form({{"change_coin", "-1"}, {"change_diamond", "0"}, {"use_type", "99"}});
        player.Send("set_currency", form, std::to_string(asked));
    }
};

/// Whoever got no answer asks again after the restart, as the game does. Each payment must have been taken once.
void KillAndRepeat(const fs::path& state) {
    constexpr int kKills = 20, kPlayers = 8;
    std::vector<std::unique_ptr<Payer>> payers;
    int payments = 0, wrong = 0;
    for (int round = 0; round <= kKills; ++round) {
        auto server = std::make_unique<ServerProcess>(state);
        while (payers.size() < kPlayers) payers.push_back(std::make_unique<Payer>());
        for (const auto& payer : payers) {
            if (payer->asked > 0) payer->Pay();
            wrong += payer->Coins() != payer->coins - payer->asked;
        }
        std::vector<std::jthread> threads;
        for (const auto& payer : payers)
            threads.emplace_back([&payer = *payer] {
                try {
                    while (true) {
                        ++payer.asked;
                        payer.Pay();
                    }
                } catch (const std::runtime_error&) {  // killed
                }
            });
        std::this_thread::sleep_for(100ms);
        server.reset();
    }
    for (const auto& payer : payers) payments += payer->asked;
    Row(fmt::format("{} payments, the server killed {} times, lost answers asked for again", payments, kKills),
        fmt::format("{} taken twice or lost", wrong));
}

/// Rulers with a name, a defender and a week of trials.
void Populate(const fs::path& state) {
    Database database(state / "server.sqlite");
    Database::Transaction together(database);
    const auto now = std::chrono::time_point_cast<std::chrono::milliseconds>(std::chrono::system_clock::now());
    const auto today = static_cast<int>(Dates::GameDay(now).time_since_epoch().count());
    database.Change(
        "WITH RECURSIVE numbers (n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM numbers WHERE n < ?)"
        " INSERT INTO accounts (credential, name, lives, growing_since, level, has_team)"
        " SELECT '', 'Ruler ' || n, 30, 0, 1 + n % 60, 1 FROM numbers",
        kAccounts);
    database.Change(
        "INSERT OR IGNORE INTO monsters (account, bag_index, kind, level, skills, skill_levels)"
        " SELECT number, 1, 1, 1, '1,0,0', '1,1,1' FROM accounts");
    database.Change(
        "INSERT OR IGNORE INTO placements (account, mode, floor, base, bag_index, x, y)"
        " SELECT number, 1, 0, 0, 1, 0, -4 FROM accounts");
    for (int day = today - 7; day <= today; ++day)
        database.Change(
            "INSERT OR IGNORE INTO ordeals (account, day, level, damage, begun, ended, chests)"
            " SELECT number, ?, 1 + number % 3, abs(random() % 100000) + 1, 1, 1, '' FROM accounts",
            day);
    database.Change(
        "INSERT OR REPLACE INTO heroes (account, hero, quantity) SELECT number, 1, 1000000000 FROM accounts");
    together.Commit();
}

/// The slowest small request of one player while another one does this.
void BesideOthers(const std::string& what, const std::function<void()>& call) {
    HttpPlayer other(kPort);
    const Fields small = other.Form({{"coin", "0"}, {"diamond", "0"}});
    std::atomic<bool> isOver = false;
    Times own, others;
    std::jthread beside([&] {
        while (!isOver) others.Take([&] { other.Send("get_currency", small); });
    });
    for (const auto end = Clock::now() + 2s; Clock::now() < end;) own.Take(call);
    isOver = true;
    beside.join();
    Row(what, fmt::format("{:.1f} ms, beside it {:.1f} ms, one in a thousand {:.0f} ms", own.Share(0.5),
                          others.Share(0.5), others.Share(0.999)));
}

void AskForEverything(HttpPlayer& player) {
    const auto ask = [&](const char* operation, const Fields& fields) {
        return [&player, operation, fields] { player.Post(operation, fields); };
    };
    BesideOthers("a small request", ask("get_currency", {{"coin", "0"}, {"diamond", "0"}}));
    BesideOthers("a payment, on the disk when it is answered",
                 ask("set_currency", {{"change_coin", "1"}, {"change_diamond", "0"}, {"use_type", "99"}}));
    BesideOthers("a new account", [] { HttpPlayer(kPort).Post("login", kLogin); });
    BesideOthers("drawing opponents", ask("get_pvp_user_list", {{"refresh", "1"}}));
    BesideOthers("letters with ranks of a week", ask("get_notification", {}));
    BesideOthers("rankings of the trial", ask("get_ordeal_ranking", {{"check_date", ""}}));
    BesideOthers("exchanging a million heroes", ask("exchange_hero", {{"hero_list", "1,1000000"}}));
    BesideOthers("all skills", ask("get_static_skill_info", {{"skill_serial_number", "-1"}, {"skill_level", "-1"}}));
    BesideOthers("storing a password", ask("Backup/backup_upload", {{"pw", "rightword"}}));
    int guesses = 0;
    BesideOthers("guessing a password", [&] {
        player.http.set_default_headers({{"X-Forwarded-For", fmt::format("sender {}", ++guesses / 5)}});
        player.Post("Backup/backup_download", {{"backup_user_id", player.userId}, {"pw", "wrongword"}});
    });
}

void ConnectAnew() {
    constexpr int kClients = 64, kRequests = 20;
    std::barrier together(kClients);
    std::vector<Times> times(kClients);
    std::atomic<int> lost = 0;
    {
        std::vector<std::jthread> clients;
        for (Times& own : times)
            clients.emplace_back([&] {
                together.arrive_and_wait();
                for (int i = 0; i < kRequests; ++i)
                    own.Take([&] { lost += !httplib::Client("127.0.0.1", kPort).Get("/policy/policy.php"); });
            });
    }
    Times all;
    for (const Times& own : times) all.Add(own);
    Row(fmt::format("{} clients at once, a new connection for each request", kClients),
        fmt::format("{} lost, slowest {:.0f} ms", lost.load(), all.Slowest()));
}

/// Connections that send this and then nothing more, or hardly anything.
void HoldConnections(const ServerProcess& server, const std::string& what, const std::string& text) {
    constexpr int kConnections = 500;
    const double before = server.Megabytes();
    std::vector<std::unique_ptr<RawConnection>> connections;
    for (int i = 0; i < kConnections; ++i) connections.push_back(std::make_unique<RawConnection>(kPort, text));
    Times login;
    login.Take([] { HttpPlayer(kPort).Post("login", kLogin); });
    for (const auto& connection : connections) connection->Send("x");
    std::this_thread::sleep_for(300ms);
    Row(fmt::format("{} connections that {}", kConnections, what),
        fmt::format("a new player is in after {:.0f} ms, {:.2f} MB for each", login.Slowest(),
                    std::max(0.0, server.Megabytes() - before) / kConnections));
}

}  // namespace

int main(int count, char** words) {
    CommandLine::AnswerHelp(count, words, kUsage);
    const fs::path state = fs::temp_directory_path() / fmt::format("druvan-load-{}", getpid());
    fmt::print("| measured | |\n|---|---|\n");
    KillAndRepeat(state);
    auto server = std::make_unique<ServerProcess>(state);
    HttpPlayer player(kPort);
    server.reset();
    Populate(state);
    server = std::make_unique<ServerProcess>(state);
    Row(fmt::format("memory with {} accounts", kAccounts), fmt::format("{:.0f} MB", server->Megabytes()));
    AskForEverything(player);
    ConnectAnew();
    const auto head = [](std::string_view operation, std::size_t length) {
        return fmt::format("POST {} HTTP/1.1\r\nHost: x\r\nContent-Length: {}\r\n\r\n",
                           Protocol::OperationPath(operation), length);
    };
    const std::string skills = FormText(player.Form({{"skill_serial_number", "-1"}, {"skill_level", "-1"}}));
    HoldConnections(*server, "say nothing", "");
    HoldConnections(*server, "send a request line without end", "GET " + std::string(7000, 'x'));
    HoldConnections(*server, "send a form without end", head("login", 65'000) + std::string(60'000, 'x'));
    HoldConnections(*server, "ask for all skills and don't listen",
                    head("get_static_skill_info", skills.size()) + skills);
    server.reset();
    fs::remove_all(state);
}
