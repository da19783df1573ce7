/*
 * Measures requests to the game server over HTTP, one alone and the series that a login needs.
 * Client and server share this process.
 */
#include <benchmark/benchmark.h>

#include "../server/HttpPlayer.h"
#include "server/GameServer.h"

namespace {

const Server::GameServer& RunningServer() {
    // Built at the first call and kept until the program ends. Both benchmarks ask for it before
    // their loops, so its start is not in their times.
    static const Server::GameServer server;
    return server;
}

/// One request and its reply over HTTP.
void RequestAndReply(benchmark::State& state) {
    HttpPlayer player(RunningServer().Port());
    const auto form = player.Form({{"coin", "0"}, {"diamond", "0"}});
    for (auto _ : state) {
        benchmark::DoNotOptimize(player.Send("get_currency", form));
    }
}
BENCHMARK(RequestAndReply)->Unit(benchmark::kMillisecond);

/// The login with its eight downloads.
void Login(benchmark::State& state) {
    HttpPlayer player(RunningServer().Port());
    const std::pair<const char*, HttpPlayer::Fields> requests[] = {
        {"login", {{"os", "Linux"}, {"app_version", "1.32"}}},
        {"get_item", {{"item_id", "-1"}}},
        {"get_online_room_info", {{"target_id", player.userId}}},
        {"get_bossbattle_room_info", {{"target_id", player.userId}}},
        {"get_dynamic_monster_item", {{"bag_index", "-1"}}},
        {"get_treasure", {{"treasure_id", "-1"}}},
        {"get_online_spawn_enemy_info_test", {}},
        {"get_dynamic_hero_item", {{"hero_id", "-1"}}},
        {"get_static_item_data", {{"item_id", "-1"}}},
    };
    for (auto _ : state) {
        for (const auto& [operation, fields] : requests) benchmark::DoNotOptimize(player.Post(operation, fields));
    }
    // An item is a whole login, not a single request.
    state.SetItemsProcessed(state.iterations());
}
// Counts the processor time of all threads in the process, so the server's work is included.
BENCHMARK(Login)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

}  // namespace
