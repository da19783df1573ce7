#pragma once

#include "core/SingletonTool.h"
#include "core/records/IdleModeInfo.h"
#include "platform/assets/Templates.h"

class CharacterCore;

/// Brings wave after wave of heroes into the home dungeon while it is open. Every few waves the last hero to fall
/// leaves a treasure box.
class IdleModeSpawnEnemyHandler : public SingletonTool<IdleModeSpawnEnemyHandler> {
public:
    float SummonEnemyInterval = 20;  ///< seconds
    /// A box comes after this many waves; 0 never brings one.
    int GetBonusEveryFewGroup = 3;
    TemplateName IdleModeTreasureBoxTemplate;

    /// Waves since the scene began or the ruler last fell.
    int WaveCountForDifficulty = 0;

    /// Heroes are there, or still on their way in.
    bool IsWaveHere() const;
    /// A fighter of the home dungeon has fallen and left its floor.
    void RecordDeath(const CharacterCore& fallen);
    /// Its heroes go without being beaten: it doesn't count towards a treasure box.
    void LoseWave() { isToBeBeaten = false; }

    void OnStart() override;
    void OnFrame() override;

private:
    void SetTimeNowValue();
    void SpawnEnemies();
    Routine SpawnEnemiesCor(std::vector<int> enemyNos, int level);
    void DetermineDropingTreasureBox(const CharacterCore& lastHero);
    void PHP_DropTreasureBox(Vec2 place, int floor);
    void DropTreasureBox(Vec2 place, int floor);

    std::vector<IdleModeInfo> IdleModeEnemySpawnInfoList;
    std::vector<int> EnemyNoList_RandomResult;
    int DifficultyAdjustment = 0;
    int MonstersKilledThisWave = 0;
    int WaveCountForTreasureBox = 0;  ///< waves beaten since the last box
    bool SpawningEnemy = false;
    bool isToBeBeaten = false;  ///< the present wave
    float TimeNow = 0;          ///< towards the next wave
    float TimeTickNow = 0;      ///< from here on an empty dungeon brings the next wave sooner
};
