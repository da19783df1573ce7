/*
 * Measures fights without a window: the time of a frame with a hundred fighters, and the memory
 * held over an hour of game time. Both place their fighters with AddFighters and let FightBench
 * run them. Memory that keeps growing between the two readings would point to something that
 * fights leave behind.
 */
#include <benchmark/benchmark.h>

#include <cstdio>

#include "fight/FightBench.h"
#include "fight/Kinds.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"

namespace {

/// Mebibytes that the program holds.
double Memory() {
    // The second number in statm is the pages held in memory. With pages of 4096 bytes, 25600 of
    // them make 100. A failed read gives 0.
    long pages = 0, held = 0;
    if (std::FILE* file = std::fopen("/proc/self/statm", "r")) {
        if (std::fscanf(file, "%ld %ld", &pages, &held) != 2) held = 0;
        std::fclose(file);
    }
    return static_cast<double>(held) * 4096 / (1 << 20);
}

void AddFighters(FightBench& bench, const BaseData& monster, const BaseData& hero, int count) {
    for (int i = 0; i < count; i++) {
        // Ten in a row, from -3.5 to 3.25. Fifty make five rows, with the monsters from 0 down to
        // -2.8 and the heroes from -4 down to -6.8.
        const float x = static_cast<float>(i % 10) * 0.75f - 3.5f;
        bench.AddMonster(monster, {x, -static_cast<float>(i / 10) * 0.7f});
        bench.PutHero(hero, {x, -4 - static_cast<float>(i / 10) * 0.7f});
    }
}

/// One frame of a floor on which a hundred fight and nobody falls.
void AHundredFighters(benchmark::State& state) {
    Engine::Start({.window = false});
    {
        // The inner block ends the bench before the engine stops.
        FightBench bench(1);
        BaseData monster = Kind(2, "monster/2"), hero = Kind(2, "hero/2");
        monster.HealthPoint = hero.HealthPoint = 1e7f;
        AddFighters(bench, monster, hero, 50);
        bench.Run(5);
        for (auto _ : state) Engine::Frame(1.0 / 60);
    }
    Engine::Stop();
}
BENCHMARK(AHundredFighters)->Unit(benchmark::kMillisecond);

/// Fight after fight for an hour of game time: memory after ten minutes and at the end.
void AnHourOfFighting(benchmark::State& state) {
    for (auto _ : state) {
        Engine::Start({.window = false});
        double early = 0;
        for (int minute = 0; minute < 60; minute++) {
            FightBench bench(static_cast<std::uint32_t>(minute));
            // Six waves of ten seconds make the minute, and the number of the minute is the seed.
            for (int wave = 0; wave < 6; wave++) {
                AddFighters(bench, Kind(11, "monster/11"), Kind(2, "hero/2"), 5);
                bench.Run(10);
            }
            Scenes::Root().DestroyChildren();
            Engine::Frame(0);
            // Minute 9 is the tenth, as the count starts at 0.
            if (minute == 9) early = Memory();
        }
        state.counters["MB after 10 min"] = early;
        state.counters["MB after 60 min"] = Memory();
        Engine::Stop();
    }
}
BENCHMARK(AnHourOfFighting)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
