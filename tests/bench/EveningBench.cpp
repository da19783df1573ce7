/*
 * Plays the game from the start of the engine through the title and a round of scenes, and counts
 * the frames that take too long. Evening wraps each frame and gathers the figures, while
 * PlayAnEvening decides where to go and how long to stay. The game server runs in the same process
 * and must be up before the title loads, because the game gets its address first. At the end the
 * engine is paused, to measure what a hidden game still costs.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <future>

#include "bench/FullFloor.h"
#include "core/DataStorageHandler.h"
#include "net/URLCommon.h"
#include "platform/Folders.h"
#include "platform/draw/DriverTime.h"
#include "platform/draw/Renderer.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"
#include "platform/store/Store.h"
#include "platform/ui/Button.h"
#include "server/GameServer.h"

// The whole game in its window, at the pace of a player. What the first start leaves in the cache counts for the next:
// run it twice, or with an empty DRUVAN_CACHE for the first start ever.

namespace {

using Clock = std::chrono::steady_clock;

constexpr double kLongFrame = 33;  // milliseconds of the main thread
constexpr double kSecondsOfAVisit = 4;
// Visited in this order and then again from the start. A visit stays at least five seconds, so one
// round of the thirteen takes at least 65, plus loading.
constexpr const char* kScenes[] = {"MainScene",           "MonsterInfoScene", "DruvanInfoScene",  "ShopScene",
                                   "GachaScene_New",      "BattleScene",      "BlackMarketScene", "GameScene",
                                   "MainScene",           "GameScene_Trial",  "BattleScene",      "GameScene_Robbery",
                                   "GameScene_MainBattle"};

double SecondsSince(Clock::time_point begin) {
    return std::chrono::duration<double>(Clock::now() - begin).count();
}

double MemoryInMegabytes() {
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);)
        if (line.starts_with("VmRSS:")) return std::strtod(line.c_str() + 6, nullptr) / 1024;
    return 0;
}

/// What a player would notice.
struct Evening {
    int longFrames = 0;
    double longestFrame = 0;
    // The same with the graphics library, which without a graphics card does that card's work.
    int longFramesDrawn = 0;
    double longestFrameDrawn = 0;
    int missing = 0;  // pictures, frame by frame
    int submissions = 0;

    void Frame() {
        const double worked = ThreadMilliseconds();
        const double driver = InDriver::Milliseconds();
        Engine::FrameAtPace();
        const double drawn = ThreadMilliseconds() - worked;
        // Takes the driver's share out of the thread's time. Of 40 milliseconds with 15 in the
        // driver 25 remain: a long frame as drawn, but not for the game's own work.
        const double took = drawn - (InDriver::Milliseconds() - driver);
        longestFrame = std::max(longestFrame, took);
        longFrames += took > kLongFrame;
        longestFrameDrawn = std::max(longestFrameDrawn, drawn);
        longFramesDrawn += drawn > kLongFrame;
        // Adds up over the frames, so one picture that is missing for ten frames counts ten.
        missing += Renderer::LastStatistics().missing;
        submissions = std::max(submissions, Renderer::LastStatistics().submissions);
    }
    void Stay(double seconds) {
        // The time is checked between frames, so a stay lasts a little longer than asked.
        for (const auto begin = Clock::now(); SecondsSince(begin) < seconds;) Frame();
    }
};

void PlayAnEvening(benchmark::State& state) {
    const auto folder = std::filesystem::temp_directory_path() / fmt::format("druvan-evening-{}", getpid());
    Folders::SetPlayerData(folder);
    for (auto _ : state) {
        Evening evening;
        const auto begin = Clock::now();
        // The server starts while the window opens, as in the game.
        auto starting = std::async(std::launch::async, [&folder] {
            return std::make_unique<Server::GameServer>(Server::ServerSettings{.stateFolder = folder / "server"});
        });
        Engine::Start({});
        // Waits for the server to be ready, and throws here if its start failed.
        const auto server = starting.get();
        URLCommon::SetBaseAddress(server->Address());
        Scenes::Load("TitleScene");
        const auto canEnter = [] {
            // The object may not be there while the title is still loading, so a null pointer
            // means not yet.
            const SceneObject* start = Scenes::Find("Canvas/Start");
            return start && start->IsShownInTree() && start->Get<Button>()->interactable;
        };
        evening.Stay(1);  // until the title has begun
        while (!canEnter()) evening.Frame();
        // Counted from before the engine and the server start.
        state.counters["enter_s"] = SecondsSince(begin);
        state.counters["memory_MB"] = MemoryInMegabytes();

        DataStorageHandler::SetHasPlayerChosenInitialMonster();
        const double seconds = static_cast<double>(state.range(0));
        // The time includes the start and is checked before a visit, so the last visit is still
        // played to its end.
        for (std::size_t visit = 0; SecondsSince(begin) < seconds; ++visit) {
            const std::string_view scene = kScenes[visit % std::size(kScenes)];
            Scenes::Load(scene);
            while (Scenes::ActiveName() != scene) evening.Frame();
            evening.Stay(1);
            // The second before this gives the scene time to set up its rooms, of which Fill needs
            // the first.
            if (scene == "GameScene_MainBattle") FullFloor::Fill();
            evening.Stay(kSecondsOfAVisit);
        }
        state.counters["long_frames"] = evening.longFrames;
        state.counters["longest_ms"] = evening.longestFrame;
        state.counters["long_frames_drawn"] = evening.longFramesDrawn;
        state.counters["longest_drawn_ms"] = evening.longestFrameDrawn;
        state.counters["missing"] = evening.missing;
        state.counters["submissions"] = evening.submissions;
        state.counters["memory_end_MB"] = MemoryInMegabytes();

        Engine::SetPaused(true);
        const double worked = ThreadMilliseconds();
        // Calls the engine directly, not through Evening, so that the paused frames stay out of
        // its figures.
        for (const auto hidden = Clock::now(); SecondsSince(hidden) < kSecondsOfAVisit;) Engine::FrameAtPace();
        state.counters["hidden_ms"] = ThreadMilliseconds() - worked;
        Engine::Stop();
        // Closes the player's store before the folder is removed below.
        Store::ClosePlayer();
    }
    std::filesystem::remove_all(folder);
}

}  // namespace

// The argument is the length of the evening in seconds.
BENCHMARK(PlayAnEvening)->Arg(90)->Iterations(1)->Unit(benchmark::kSecond);
