/*
 * Kills a server amid its work, starts another on the same state folder and checks that what was
 * answered is still there and nothing was half done. The server runs in a forked child, which
 * reports its port through a pipe. A chest changes coins and experience together, so the two
 * totals must agree on the number of chests.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <filesystem>
#include <thread>

#include "server/TestPlayer.h"

namespace {

/// A server in a process of its own, which can be killed without a chance to clean up.
class ServerProcess {
public:
    explicit ServerProcess(const std::filesystem::path& state) {
        int ends[2];
        EXPECT_EQ(pipe(ends), 0);
        process = fork();
        // Never returns in the child, which would otherwise go on with the test as a second copy.
        if (process == 0) Serve(state, ends[1]);
        // With this copy of the writing end closed, read returns 0 instead of waiting forever if
        // the child ends without a port.
        close(ends[1]);
        EXPECT_EQ(read(ends[0], &port, sizeof port), static_cast<ssize_t>(sizeof port));
        close(ends[0]);
    }
    ~ServerProcess() { Kill(); }

    // Waits until the process is gone, so the next one has the folder to itself. Setting process
    // to 0 makes the destructor's later call do nothing.
    void Kill() {
        if (process <= 0) return;
        kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
        process = 0;
    }

    int port = 0;

private:
    [[noreturn]] static void Serve(const std::filesystem::path& state, int answer) {
        try {
            const Server::GameServer server({.stateFolder = state, .isTest = true});
            const int port = server.Port();
            if (write(answer, &port, sizeof port) == sizeof port) {
                while (true) pause();
            }
        } catch (const std::exception&) {
        }
        // Leaves without the exit handlers that the child has copied from the test.
        _exit(1);
    }

    pid_t process = 0;
};

TEST(Crash, LosesNothingThatWasAnsweredAndLeavesNothingHalfDone) {
    const auto state = std::filesystem::temp_directory_path() / ("druvan-crash-" + std::to_string(getpid()));
    std::filesystem::remove_all(state);
    // Each chest changes coins and experience together.
    const TestPlayer::Fields chest = {{"hero_list", "1,1"}, {"monster_hp_info", ""}};
    std::string userId, uuid;
    int coinsBefore = 0, coinsAnswered = 0, coinsPerChest = 0, experiencePerChest = 0;
    {
        ServerProcess server(state);
        TestPlayer player(server.port);
        userId = player.userId;
        uuid = player.uuid;
        coinsBefore = player.Coins();
        std::atomic<int> answered = 0;
        // Strikes after 400 answers while the loop below is still asking, so a request may be
        // under way.
        std::thread killer([&] {
            while (answered < 400) std::this_thread::yield();
            server.Kill();
        });
        for (int i = 0; i < 1000; ++i) {
            try {
                const auto fields = Protocol::SplitReply(player.Post("get_online_Incremental_item", chest));
                coinsPerChest = Part(fields.at(4), ";", 0);
                experiencePerChest = Part(fields.at(5), ";", 0);
                coinsAnswered = Part(fields.at(6), ";", 1);
                ++answered;
            } catch (const std::runtime_error&) {
                break;
            }
        }
        killer.join();
        EXPECT_LT(answered, 1000) << "the server was killed too late";
    }
    ServerProcess server(state);
    TestPlayer player(server.port);
    // Takes on the first player's identity, so the new server is asked about his belongings.
    player.userId = userId;
    player.uuid = uuid;
    // The last chest may have been stored though its answer was lost, so the coins may exceed
    // those answered. With 10 coins a chest, 4010 more coins mean 401 chests, and the experience
    // must be that of 401 too.
    const int chests = (player.Coins() - coinsBefore) / coinsPerChest;
    EXPECT_GE(player.Coins(), coinsAnswered);
    EXPECT_EQ(Part(player.Ask("get_header_info")[2], ",", 2), chests * experiencePerChest);
    std::filesystem::remove_all(state);
}

}  // namespace
