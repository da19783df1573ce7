/*
 * Runs the waves of heroes in the home dungeon. OnFrame moves the clock during the idle battle and
 * starts a wave once it is due and the last one is gone; a coroutine then brings the heroes in one
 * by one. Deaths reach RecordDeath: a fallen monster lowers the difficulty, while the last hero to
 * fall ends the wave, which may raise the difficulty and earn a treasure box. The rewards come
 * from the server, and the box appears on its reply.
 */
#include "home/IdleModeSpawnEnemyHandler.h"

#include <algorithm>
#include <utility>

#include "combat/CharacterCore.h"
#include "core/state/Battles.h"
#include "core/state/Life.h"
#include "core/state/Monsters.h"
#include "core/state/Reconciliation.h"
#include "core/state/ServerTime.h"
#include "core/state/Values.h"
#include "flow/PlayState.h"
#include "home/IdleModeTreasureBox.h"
#include "home/IdleWave.h"
#include "home/Recovery.h"
#include "home/RoomManager.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/object/Time.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/replies/Battles.h"
#include "rooms/InstantiateEnemy.h"
#include "rooms/Room.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GameProgressManager.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(IdleModeSpawnEnemyHandler, SummonEnemyInterval, GetBonusEveryFewGroup, IdleModeTreasureBoxTemplate)

namespace {

constexpr float kUntilFirstWave = 2;
constexpr float kUntilNextWave = 5;  // once no hero is left
constexpr float kTimeTickInterval = 1;
constexpr float kSpawnDelay = 0.5f;
constexpr float kSpawnDelayOffset = 0.15f;

/// "kind,bag index,health rate;…" of all monsters that the player has.
std::string GetStringOfMonsterHPInfoList() {
    const RoomManager* home = RoomManager::Instance();
    if (!home) return "";
    std::vector<std::string> entries;
    for (const auto& monster : GetAllMonsterItems()) {
        if (monster->MonsterNo < 1 || monster->BagIndex < 1) continue;
        const CharacterCore* fighter = home->GetCharacterCoreInRooms(*monster);
        if (!fighter) Recovery::Update(*monster, ServerTime::Now());  // it has rested since that was stored
        // A monster on a floor is asked for its present health, as its record may lag behind the
        // fight.
        const float rate = fighter ? fighter->baseAbility.HealthShare() : monster->HealthPointRate;
        entries.push_back(fmt::format("{},{},{}", monster->MonsterNo, monster->BagIndex, Numbers::Text(rate)));
    }
    return fmt::format("{}", fmt::join(entries, ";"));
}

/// "level,level's total,experience,…"
void SetKingLevelInfo(std::string_view text) {
    // From "3,900,120,5" come level 3 and experience 120. With fewer than four fields, or without
    // the level's text on the screen, nothing is stored either.
    const auto info = Split(text, ",");
    GameProgressManager* header = GameProgressManager::THIS();
    if (info.size() < 4 || !header || !header->DruvanLevelText) return;
    const int level = Numbers::Int(info[0]), experience = Numbers::Int(info[2]);
    SetDruvanLevel(level);
    SetDruvanExp(experience);
    header->DruvanLevelText->text = std::to_string(level);
}

}  // namespace

void IdleModeSpawnEnemyHandler::OnStart() {
    DifficultyAdjustment = GetDifficultyAdjustmentLevel();
    IdleModeEnemySpawnInfoList = GetIdleModeInfoList();
    // With an interval of 20 the clock starts at 18, so the first wave comes after two seconds of
    // battle.
    TimeNow = SummonEnemyInterval - kUntilFirstWave;
}

void IdleModeSpawnEnemyHandler::OnFrame() {
    const PlayState* game = PlayState::Instance();
    if (!game || game->State() != GameState::IdleMode_Battle) return;
    TimeNow += Time::Delta();
    TimeTickNow += Time::Delta();
    // While a wave is here the clock runs on past the interval and SpawnEnemies returns at once,
    // so an overdue wave starts as soon as the dungeon is empty.
    if (TimeNow >= SummonEnemyInterval) SpawnEnemies();
    if (TimeTickNow > kTimeTickInterval) SetTimeNowValue();
}

bool IdleModeSpawnEnemyHandler::IsWaveHere() const {
    const RoomManager* home = RoomManager::Instance();
    return SpawningEnemy || (home && home->GetAnyEnemyAlive());
}

void IdleModeSpawnEnemyHandler::SetTimeNowValue() {
    // An empty dungeon waits five seconds at most: with an interval of 20, a clock at 8 jumps to
    // 15, but one at 17 stays. Thanks to the maximum this can run every frame without holding the
    // clock back.
    if (!IsWaveHere()) TimeNow = std::max(TimeNow, SummonEnemyInterval - kUntilNextWave);
}

void IdleModeSpawnEnemyHandler::SpawnEnemies() {
    if (IsWaveHere()) return;
    TimeNow = 0;
    // The tick must climb from -5 past 1 before OnFrame hurries the clock again, which takes about
    // six seconds.
    TimeTickNow = -kUntilNextWave;
    MonstersKilledThisWave = 0;
    SpawningEnemy = true;
    isToBeBeaten = true;
    IdleWave wave = IdleWave::Draw(IdleModeEnemySpawnInfoList, GetIdleLevel(), DifficultyAdjustment, Random::Rules());
    // Copied before the list is moved into the coroutine, since the request for a treasure box
    // reports these heroes later.
    EnemyNoList_RandomResult = wave.EnemyNos;
    Run(SpawnEnemiesCor(std::move(wave.EnemyNos), GetIdleLevel() + wave.AddedLevel));
    WaveCountForDifficulty++;
}

Routine IdleModeSpawnEnemyHandler::SpawnEnemiesCor(std::vector<int> enemyNos, int level) {
    Random& random = Random::Rules();
    const float delay = random.Float(kSpawnDelay - kSpawnDelayOffset, kSpawnDelay + kSpawnDelayOffset);
    random.Shuffle(std::span(enemyNos));
    for (const int enemyNo : enemyNos) {
        co_await Seconds(delay);
        while (!PlayState::Allows(Play::Arrive)) co_await NextFrame();  // the gate is shut
        InstantiateEnemy::InstantiateOneEnemy(enemyNo, level, {}, StageType::ENDLESS_BATTLE);
    }
    SpawningEnemy = false;
}

void IdleModeSpawnEnemyHandler::RecordDeath(const CharacterCore& fallen) {
    if (!fallen.IsMonster()) return DetermineDropingTreasureBox(fallen);
    if (!fallen.MonsterItem || fallen.MonsterItem->MonsterNo < 1) return;
    MonstersKilledThisWave++;
    DifficultyAdjustment = std::max(DifficultyAdjustment - 1, 0);
    // Stored at each change, because OnStart takes the difficulty up again from there.
    SetDifficultyAdjustmentLevel(DifficultyAdjustment);
}

// Does nothing until the last hero is gone and no more are on their way. A wave given up through
// LoseWave still counts for the difficulty, but not towards a box.
void IdleModeSpawnEnemyHandler::DetermineDropingTreasureBox(const CharacterCore& lastHero) {
    if (IsWaveHere()) return;
    DifficultyAdjustment += IdleWave::DifficultyGain(WaveCountForDifficulty, MonstersKilledThisWave);
    SetDifficultyAdjustmentLevel(DifficultyAdjustment);
    if (!std::exchange(isToBeBeaten, false) || GetBonusEveryFewGroup < 1) return;
    // With a box every 3 waves, the third one asks for it. The count returns to 0 only when a box
    // drops, so if none does, the next request comes at 6.
    if (++WaveCountForTreasureBox % GetBonusEveryFewGroup == 0)
        PHP_DropTreasureBox(lastHero.Position(), lastHero.Room ? lastHero.Room->Index : 0);
}

void IdleModeSpawnEnemyHandler::PHP_DropTreasureBox(Vec2 place, int floor) {
    // Place and floor are handed on as values, because the fallen hero may be gone when the reply
    // comes.
    ServerRequest(URLCommon::URL_GetOnlineIncrementalList,
                  {{"hero_list", IdleWave::GetStringOfHeroList(EnemyNoList_RandomResult)},
                   {"monster_hp_info", GetStringOfMonsterHPInfoList()}})
        .Keep([](const ServerReply& reply) {
            ServerDataCheck_SetItemQuantity(reply[IdleSpoils::Items], reply[IdleSpoils::ItemTotals], true);
            ServerDataCheck_SetExp(reply[IdleSpoils::Experience], reply[IdleSpoils::ExperienceTotal]);
            ServerDataCheck_SetCurrency_Treasure(reply[IdleSpoils::Currencies], reply[IdleSpoils::CurrencyTotals]);
        })
        .Success([this, place, floor](const ServerReply& reply) {
            DropTreasureBox(place, floor);
            SetKingLevelInfo(reply[IdleSpoils::Ruler]);
        })
        .Send(*this);
}

void IdleModeSpawnEnemyHandler::DropTreasureBox(Vec2 place, int floor) {
    WaveCountForTreasureBox = 0;
    const RoomManager* home = RoomManager::Instance();
    if (!home) return;
    SceneObject& box = IdleModeTreasureBoxTemplate.Create(home->Rooms().at(static_cast<std::size_t>(floor))->Object());
    box.SetWorldPosition(place);
    if (CurrencyManager* counters = CurrencyManager::Instance()) counters->WaitFor(box);
    SetTimeNowValue();
}
