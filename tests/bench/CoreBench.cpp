#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <filesystem>

#include "core/records/JsonConverter.h"
#include "platform/store/Store.h"
#include "platform/text/Split.h"
#include "server/DataFolder.h"
#include "server/tables/Downloads.h"
#include "server/tables/GameData.h"
#include "skills/Skill.h"

/// 10,000 new values that reach the disk together.
static void StoreTenThousandWrites(benchmark::State& state) {
    const auto folder = std::filesystem::temp_directory_path() / "store-bench";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    {
        Store store(folder / "player.db");
        int round = 0;
        for (auto _ : state) {
            ++round;
            const Store::Transaction together(store);
            for (int i = 0; i < 10'000; ++i) store.SetInt(fmt::format("MonsterItem.{:04}.Level", i), round);
        }
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(StoreTenThousandWrites)->Unit(benchmark::kMillisecond);

/// A value of its own, as in play: it is on its way to the disk when the call returns.
static void StoreOneWrite(benchmark::State& state) {
    const auto folder = std::filesystem::temp_directory_path() / "store-bench";
    std::filesystem::create_directories(folder);
    {
        Store store(folder / "player.db");
        int value = 0;
        for (auto _ : state) store.SetInt("Currency.Coin", ++value);
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(StoreOneWrite)->Unit(benchmark::kMicrosecond);

/// All kinds and skills from the texts that the server sends to records.
static void ReadMasterData(benchmark::State& state) {
    const auto downloads = Server::MakeDownloads(Server::ReadGameData(Server::DataFolder()), Server::Language::English);
    const auto skillLines = Split(downloads.skills, "@");
    for (auto _ : state) {
        benchmark::DoNotOptimize(JsonConverter::GetBaseDataList(downloads.monsters));
        benchmark::DoNotOptimize(JsonConverter::GetBaseDataList(downloads.heroes));
        for (const auto line : skillLines) benchmark::DoNotOptimize(Skill(line));
    }
}
BENCHMARK(ReadMasterData)->Unit(benchmark::kMillisecond);
