/*
 * Measures what one frame of a crowded main battle costs. The scene is loaded and filled through
 * FullFloor, then runs for a while before the clock starts. The time within the graphics driver is
 * summed beside it and reported as an average for a frame.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <unistd.h>

#include <filesystem>

#include "bench/FullFloor.h"
#include "platform/Folders.h"
#include "platform/draw/Renderer.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"

namespace {

constexpr double kFrameSeconds = 1.0 / 60;

/// A frame of the main battle's whole scene with 40 fighters, rules and picture together.
void BattleFrame(benchmark::State& state) {
    // The process number keeps runs at the same time out of each other's data.
    const auto folder = std::filesystem::temp_directory_path() / fmt::format("druvan-bench-{}", getpid());
    Folders::SetPlayerData(folder);
    Engine::Start({});
    Scenes::Load("GameScene_MainBattle");
    // On a busy machine its pictures take their time.
    while (Scenes::ActiveName() != "GameScene_MainBattle") Engine::Frame(kFrameSeconds);
    for (int i = 0; i < 5; ++i) Engine::Frame(kFrameSeconds);
    FullFloor::Fill();
    // Five seconds of game time, so that the measurement begins in the midst of the fight.
    for (int i = 0; i < 300; ++i) Engine::Frame(kFrameSeconds);
    Renderer::TakePicture();
    double driver = 0;
    for (auto step : state) {
        Engine::Frame(kFrameSeconds);
        driver += Renderer::LastStatistics().driverMilliseconds;
    }
    state.counters["driver_ms"] = benchmark::Counter(driver, benchmark::Counter::kAvgIterations);
    Engine::Stop();
    std::filesystem::remove_all(folder);
}

}  // namespace

BENCHMARK(BattleFrame)->Unit(benchmark::kMillisecond)->Iterations(600);
