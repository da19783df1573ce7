/*
 * Crowds the first room of the main battle for the benchmarks. Kind makes fighters from numbers
 * set here instead of the game's data, and Fill puts them on both sides. The main battle's scene
 * must be loaded and its rooms set up before Fill is called, because it takes the first room
 * without a check.
 */
#pragma once

#include <fmt/format.h>

#include "combat/CharacterCore.h"
#include "core/BaseDataLoadingHandler.h"
#include "modes/GameCoreSystem.h"
#include "modes/main/StageModeRoomManager.h"
#include "rooms/InstantiateEnemy.h"
#include "rooms/InstantiateMonsters.h"
#include "rooms/Room.h"

/// 20 monsters and 20 heroes who can't fall, on the first floor of the main battle.
namespace FullFloor {

constexpr int kFightersOfASide = 20;

inline std::shared_ptr<BaseData> Kind(const char* side, int number) {
    auto kind = std::make_shared<BaseData>();
    kind->No = number;
    kind->PrefabAddress = fmt::format("{}/{}", side, number);
    // So much health against an attack of 50 keeps the number of fighters constant while frames
    // are measured.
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

inline void Fill() {
    Room& room = *StageModeRoomManager::Instance()->Rooms().front();
    GameCoreSystem::Instance()->SetState(GameState::MainBattleMode_Battle);
    for (int i = 0; i < kFightersOfASide; ++i) {
        auto monster = std::make_shared<MonsterItem>();
        monster->MonsterNo = i + 1;
        monster->Level = 1;
        // Five columns from -3 to 3 and four rows from -1.5 to -4.5.
        const Vec2 place{static_cast<float>(i % 5) * 1.5f - 3, -1.5f - static_cast<float>(i / 5)};
        InstantiateMonsters::InstantiateMonster(Kind("monster", i + 1), std::move(monster), room, place);
        InstantiateEnemy::SpawnEnemy(Kind("hero", i + 1),
                                     std::make_shared<EnemyItem>(i + 1, 1, std::vector<int>{}, std::vector<int>{}), {});
    }
}

}  // namespace FullFloor
