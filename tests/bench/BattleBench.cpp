#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <unistd.h>

#include <filesystem>

#include "combat/CharacterCore.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/DataStorageHandler.h"
#include "grid/InstantiateEnemy.h"
#include "grid/InstantiateMonsters.h"
#include "modes/GameCoreSystem.h"
#include "modes/main/StageModeRoomManager.h"
#include "platform/Engine.h"
#include "platform/assets/Folders.h"
#include "platform/draw/Renderer.h"
#include "platform/object/Scenes.h"
#include "rooms/Room.h"

namespace {

constexpr int kFightersOfASide = 20;
constexpr double kFrameSeconds = 1.0 / 60;

std::shared_ptr<BaseData> Kind(const char* side, int number) {
    auto kind = std::make_shared<BaseData>();
    kind->No = number;
    kind->PrefabAddress = fmt::format("{}/{}", side, number);
    kind->HealthPoint = 1e9f;
    kind->Attack = 50;
    kind->AttackRange = 1.5f;
    kind->SearchRange = 8;
    kind->AttackInterval = 0.5f;
    kind->AttackAnimationSpeed = 1;
    kind->MoveSpeed = 40;
    kind->RunSpeed = 80;
    return kind;
}

void FillFloor() {
    Room& room = *StageModeRoomManager::Instance()->Rooms().front();
    GameCoreSystem::Instance()->SetState(GameState::MainBattleMode_Battle);
    for (int i = 0; i < kFightersOfASide; ++i) {
        auto monster = std::make_shared<MonsterItem>();
        monster->MonsterNo = i + 1;
        monster->Level = 1;
        const Vec2 place{static_cast<float>(i % 5) * 1.5f - 3, -1.5f - static_cast<float>(i / 5)};
        InstantiateMonsters::InstantiateMonster(Kind("monster", i + 1), std::move(monster), room, place);
        InstantiateEnemy::SpawnEnemy(Kind("hero", i + 1),
                                     std::make_shared<EnemyItem>(i + 1, 1, std::vector<int>{}, std::vector<int>{}), {});
    }
}

/// A frame of the main battle's whole scene with 40 fighters, rules and picture together.
void BattleFrame(benchmark::State& state) {
    const auto folder = std::filesystem::temp_directory_path() / fmt::format("druvan-bench-{}", getpid());
    Folders::SetPlayerData(folder);
    Engine::Start({});
    Scenes::Load("GameScene_MainBattle");
    for (int i = 0; i < 5; ++i) Engine::Frame(kFrameSeconds);
    FillFloor();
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
