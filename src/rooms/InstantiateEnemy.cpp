/*
 * Creates heroes and sends them towards the deepest floor. InstantiateOneEnemy builds a private
 * set of stats and an item for a kind, strengthens both for a challenge stage and hands them to
 * SpawnEnemy. That picks two walk-in points, lets InstantiateCharacters make the fighter, marks it
 * as still preparing and enters it in the battle roster if there is one. Stats and skills have to
 * be final before SpawnEnemy, because the fighter's abilities and skill list are built from them
 * there.
 */
#include "rooms/InstantiateEnemy.h"

#include <algorithm>
#include <array>

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/records/DefaultSkills.h"
#include "core/state/Battles.h"
#include "flow/PlayState.h"
#include "platform/Random.h"
#include "platform/object/SceneObject.h"
#include "rooms/IRoomManager.h"
#include "rooms/InstantiateCharacters.h"
#include "rooms/Room.h"

namespace {

constexpr int kMaxChallengeLevel = 100;
constexpr int kFreeChoice = 5;

/// 1 to 3 for the three challenges, 0 for any other stage.
int Difficulty(StageType type) {
    // This relies on the three challenge types following each other in the enum, with the normal
    // one first. That one gives 1, the next two 2 and 3, and whatever lies outside falls back to
    // 0.
    const int difficulty = static_cast<int>(type) - static_cast<int>(StageType::CHALLENGE_BATTLE_NORMAL) + 1;
    return difficulty >= 1 && difficulty <= 3 ? difficulty : 0;
}

template <std::size_t count>
int Draw(const std::array<int, count>& numbers) {
    // The upper bound has to be exclusive, as the number drawn is used directly as an index.
    return numbers[static_cast<std::size_t>(Random::Rules().Int(0, count))];
}

// Difficulty 2 adds two skills, both at level 5. Difficulty 3 adds four, at levels 5, 8, 5 and 10.
// Number and level are pushed together because GetSkills pairs the two lists by index.
void AddChallengeSkills(EnemyItem& hero, int difficulty) {
    constexpr std::array passive = {22, 23, 24, 25, 34};
    constexpr std::array personality = {56, 57, 58, 59, 60, 61, 62, 63, 64, 65};
    const auto add = [&](int skill, int level) {
        hero.SkillSerialNumbers.push_back(skill);
        hero.SkillLevels.push_back(level);
    };
    if (difficulty < 2) return;
    add(Draw(passive), 5);
    add(Draw(personality), difficulty == 2 ? 5 : 8);
    if (difficulty < 3) return;
    add(19, 5);
    add(70, 10);
}

}  // namespace

// Turns a position counted from 1 into an index, so 3 becomes 2. Position 0 draws one of the first
// five points, except for a surrounding hero, who gets 0 then 5 on the left, or 4 then 6 on the
// right. The clamp keeps the result on the floor's points: with five of them, 6 becomes 4. At
// least one point is needed, since the clamp's upper bound may not lie below its lower one.
int InstantiateEnemy::GetPreparingBattlePosIndex(int position, int step, MovementType movement, bool isLeft,
                                                 int points) {
    int index = position - 1;
    if (position == 0 && movement == MovementType::Surrounding)
        index = step == 1 ? (isLeft ? 0 : 4) : (isLeft ? 5 : 6);
    else if (position == 0)
        index = Random::Rules().Int(0, kFreeChoice);
    return std::clamp(index, 0, points - 1);
}

CharacterCore* InstantiateEnemy::SpawnEnemy(std::shared_ptr<const BaseData> baseData,
                                            std::shared_ptr<EnemyItem> enemyItem, WalkIn walkIn, bool isBoss,
                                            bool isContinueEnemy) {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    BattleRoster* roster = BattleRoster::Current();
    if (!manager || manager->Rooms().empty() || (roster && roster->IsDecided())) return nullptr;
    Room& room = *manager->Rooms().back();
    // The side is drawn once for both steps, so a surrounding hero doesn't change sides between
    // its first and second point.
    const bool isLeft = Random::Rules().Float(0, 1) >= 0.5f;
    const auto point = [&](int position, int step) {
        const int points = static_cast<int>(room.EnemySpawnTargetPoints1.size());
        return static_cast<std::size_t>(
            GetPreparingBattlePosIndex(position, step, baseData->MovementType, isLeft, points));
    };
    // Both points are worked out before the fighter is made, because the call below moves baseData
    // away and these lines still read it.
    const Vec2 first = room.EnemySpawnTargetPoints1[point(walkIn.first, 1)];
    const Vec2 second = room.WalkInEnd(point(walkIn.second, 2), *baseData);

    CharacterCore& hero = InstantiateCharacters::InstantiateProcess(
        {.baseData = std::move(baseData), .enemyItem = std::move(enemyItem)}, room, first - Vec2{0, 1});
    hero.GameStageMode = manager->Mode();
    hero.PreparingBattle = true;
    hero.SpawnTarget1 = first;
    hero.SpawnTarget2 = second;
    hero.IsBoss = isBoss;
    hero.IsContinueEnemy = isContinueEnemy;
    if (isBoss) hero.Figure.ShowAsBoss();
    hero.Figure.ClimbStairs();
    if (roster) roster->Add(hero);
    return &hero;
}

CharacterCore* InstantiateEnemy::InstantiateOneEnemy(int kind, int level, WalkIn walkIn, StageType stageType) {
    const BaseDataLoadingHandler* kinds = BaseDataLoadingHandler::Instance();
    if (!PlayState::Allows(Play::Arrive) || !kinds) return nullptr;
    // A copy, because SetChallengeMode multiplies the stats in place. On the shared record the
    // factors would pile up with each hero of the kind.
    auto baseData = std::make_shared<BaseData>(*kinds->GetEnemyBaseData(kind));
    auto hero = std::make_shared<EnemyItem>(kind, level, DataStorageHandler::GetGeneralEnemySkillNumbers(kind),
                                            DataStorageHandler::GetGeneralEnemySkillLevel(kind));
    SetChallengeMode(*baseData, *hero, stageType);
    AddChallengeSkills(*hero, Difficulty(stageType));
    return SpawnEnemy(std::move(baseData), std::move(hero), walkIn);
}

void InstantiateEnemy::SetChallengeMode(BaseData& kind, EnemyItem& hero, StageType stageType) {
    const int difficulty = Difficulty(stageType);
    if (difficulty == 0) return;
    const auto factor = [&](const char* attribute) {
        return DataStorageHandler::GetChallengeDifficulty(attribute, difficulty);
    };
    // The factor for the level is a number of levels to add, cut to a whole number. A hero of
    // level 95 with a factor of 10 stops at 100.
    hero.Level = std::min(hero.Level + static_cast<int>(factor("Level")), kMaxChallengeLevel);
    kind.Attack *= factor("Attack");
    kind.Defense *= factor("Defense");
    kind.HealthPoint *= factor("HealthPoint");
    kind.Evasion *= factor("Evasion");
    kind.AttackInterval *= factor("AttackIntervalData");
    kind.AttackAnimationSpeed *= factor("AttackAnimationSpeedData");
    // Critical rate is raised by adding, so a kind that starts at zero gains some too. The stats
    // above are multiplied.
    kind.CriticalRate += factor("CriticalRateData");
}
