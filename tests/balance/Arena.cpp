/*
 * Sets up every battle on a Ground of its own, runs it in steps of half a second and reports what
 * the Referee has gathered. Defend, DefendHome and Attack place the fighters, call Run and then
 * judge by who is left in the roster. Each raises luck first, so that consecutive fights start
 * from different seeds. What Equip sets goes into DataStorageHandler and outlasts the fight and
 * the Arena.
 */
#include "balance/Arena.h"

#include <algorithm>

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "core/records/IdleModeInfo.h"
#include "fight/FightBench.h"
#include "flow/PlayMode.h"
#include "home/IdleWave.h"
#include "modes/LoadStageHandler.h"
#include "modes/RaidViolence.h"
#include "platform/Random.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"
#include "platform/text/Numbers.h"
#include "protocol/Floors.h"
#include "rooms/DruvanCharacterCore.h"
#include "rooms/InstantiateEnemy.h"
#include "rooms/Room.h"
#include "rooms/RoomBoundary.h"
#include "rooms/traps/Trap.h"
#include "ruler/TalentTable.h"
#include "stages/BossBattleProgress.h"

namespace {

// Line passes OnBase the bases 0 to kFloorSize - 1, and each needs its entry in kPlaces. Both must
// grow together.
constexpr int kFloorSize = 5, kGreatHall = 5;
constexpr float kLongestFight = 400;

/// Keeps the roster of a fight and its outcome.
class Referee : public BattleRoster {
public:
    Arena::Outcome outcome;

    ::GameStageMode Mode() const override { return PlayMode::Now().mode.value_or(::GameStageMode::StageMode); }
    void OnRulerFallen() override { IsLose = true; }

protected:
    void OnMonsterFallen(CharacterCore& monster) override {
        // Kind and record are copied, so the report doesn't depend on the monster's life. The
        // floor is 0 for one without a room, and the place isn't recorded.
        outcome.fallenMonsters.push_back(
            {*monster.baseAbility.baseData, *monster.MonsterItem, monster.Room ? monster.Room->Index : 0, {}});
    }
    void OnHeroJoined(CharacterCore& hero) override {
        // `before` is this hero's health at the last change. Going 100, 70, 90, 60 adds 30, 0 and
        // 30: healing takes nothing off the damage, but what is healed can be lost again.
        hero.baseAbility.HealthPointChanged.Subscribe(
            *this, [this, before = hero.baseAbility.Healthpoint()](const HealthPointChangedEventArgs& now) mutable {
                outcome.damage += std::max(before - now.HealthPoint, 0.0f);
                before = now.HealthPoint;
            });
    }
};

/// Who watches the fight sends a monster to the hero that stands before the ruler.
void SaveRuler(const Room& room) {
    constexpr float kTooNear = 2;
    const GridSquare& throne = *room.EnemyTargetGridSquare;
    const auto monsters = room.Characters(CharacterGroup::DRUVAN);
    for (const CharacterCore* hero : room.Characters(CharacterGroup::ENEMY)) {
        const auto distance = [hero](const CharacterCore* each) {
            return Distance(each->Position(), hero->Position());
        };
        const auto fights = [hero](const CharacterCore* each) {
            return each->FingerCommandMoving || each->TargetCharacterCore == hero;
        };
        // A monster already under command counts as busy with every hero, so nobody else is sent
        // while it is on its way.
        if (Distance(hero->Position(), throne.Position) > kTooNear || std::ranges::any_of(monsters, fights)) continue;
        const auto nearest = std::ranges::min_element(monsters, {}, distance);
        // Without monsters no other hero would find one either.
        if (nearest == monsters.end()) return;
        CharacterCore& monster = **nearest;
        monster.ForgetTarget();
        monster.FingerCommandMoving = true;
        monster.CharacterMovementHandler.ForgetPath();
        // The square is chosen by where the hero stands now; it doesn't follow him.
        monster.CurrentTargetSquare = monster.Room->GridSystem.GetNearestSquare(hero->Position());
    }
}

/// A battlefield with its referee; everything is gone when the fight is over.
class Ground {
public:
    Ground(std::uint32_t luck, const std::vector<int>& rooms, GameState mode)
        : referee(Scenes::Root().AddChild("Referee").Add<Referee>()), bench(luck, rooms, mode) {}
    // Clears the whole scene, not just what this fight has added, so two Grounds can't exist side
    // by side. The Referee goes with it, which is why Outcome returns a copy.
    ~Ground() {
        Scenes::Root().DestroyChildren();
        Engine::Frame(0);
    }
    Ground(const Ground&) = delete;
    Ground& operator=(const Ground&) = delete;

    void Place(const Arena::Guard& guard) {
        referee.Add(
            bench.AddMonster(guard.kind, std::make_shared<MonsterItem>(guard.record), guard.place, guard.floor));
    }

    /// Until one side has nobody left. Until the last one has come the heroes can't lose.
    void Run(float limit, float lastComes, const RaidViolence::Schedule* violence = nullptr) {
        constexpr float kStep = 0.5f;
        // The referee's own clock, not a new one: a second Run goes on where the first stopped,
        // and `limit` and `lastComes` are points on that clock, not durations.
        float& seconds = referee.outcome.seconds;
        const auto isOver = [&] {
            // Strictly later than lastComes: with both at 20 the missing heroes don't end the
            // fight yet, and at 20.5 they do.
            return referee.IsLose || referee.Monsters.empty() || (seconds > lastComes && referee.Enemies.empty());
        };
        for (; seconds < limit && !isOver(); seconds += kStep) {
            bench.Run(kStep);
            if (!PlayMode::Now().leadsHeroes) SaveRuler(bench.Floor(0));
            if (violence) RaidViolence::SetTimeOutAbility(*violence, seconds, referee.Monsters, referee.Enemies);
        }
    }

    Arena::Outcome Outcome(bool isWon, const std::vector<Ref<CharacterCore>>& own) const {
        Arena::Outcome outcome = referee.outcome;
        outcome.isWon = isWon;
        outcome.survivors = static_cast<int>(own.size());
        outcome.fallenHeroes = referee.DefeatedEnemiesIDList;
        outcome.usedTraps = referee.GetUsedTrapListInfo();
        return outcome;
    }

    // Declared before the bench and therefore ready when the bench is built.
    Referee& referee;
    FightBench bench;
};

/// Whoever reaches the ruler's feet has won; in a robbery he is gone with the loot.
void PrepareRulersFloor(Room& room, GameState mode) {
    if (mode == GameState::RobberyBattleMode_Battle)
        room.EnemyTargetGridSquare->GridType = GridType::RobberyPortal;
    else
        room.DruvanCharacterCore = &room.Object().AddChild("Ruler").Add<DruvanCharacterCore>();
}

/// As many as a floor takes, from the deepest on.
void LayTraps(FightBench& bench, int floors, std::span<const int> traps) {
    constexpr float kRow = -6, kBetween = 1.5f;
    for (std::size_t i = 0; i < traps.size(); ++i) {
        // Fills the deepest floor first: of three floors, index 2 gets the first kMostOnAFloor
        // traps and index 1 the next. There mustn't be more traps than the floors take, or the
        // index falls below 0.
        Room& room = bench.Floor(floors - 1 - static_cast<int>(i / Trap::kMostOnAFloor));
        const float side = i % Trap::kMostOnAFloor == 0 ? -kBetween / 2 : kBetween / 2;
        Trap::Create(traps[i], room, {side, kRow - Floors::kHeight * static_cast<float>(room.Index)});
    }
}

std::vector<IdleModeInfo> IdleTable(const std::vector<Server::IdleWave>& waves) {
    std::vector<IdleModeInfo> table;
    for (const Server::IdleWave& wave : waves) {
        IdleModeInfo& row = table.emplace_back(IdleModeInfo{.StageNo = wave.level, .Quantity = wave.quantity});
        for (const auto& [hero, weight] : wave.heroes) row.IdleModeEnemySpawnRateList.push_back({hero, weight});
    }
    return table;
}

}  // namespace

Arena::Guard Arena::OnBase(const Server::Monster& monster, int floor, int base) const {
    // Measured on floor 0. Every floor further down lowers y by Floors::kHeight, so base 1 on
    // floor 2 is at -2.5 and -3 - 2 * kHeight.
    constexpr Vec2 kPlaces[] = {{0, -4.3f}, {-2.5f, -3}, {2.5f, -3}, {-3.2f, -1.5f}, {3.2f, -1.5f}};
    Guard guard{.kind = kinds.Monster(monster.kind),
                .floor = floor,
                .place = kPlaces[base] - Vec2{0, Floors::kHeight * static_cast<float>(floor)}};
    guard.record.BagIndex = monster.bagIndex;
    guard.record.MonsterNo = monster.kind;
    guard.record.Level = monster.level;
    // Everybody starts with the full rate; wounds from an earlier fight aren't carried over.
    guard.record.HealthPointRate = 1;
    guard.record.SkillSerialNumbers = monster.skills;
    guard.record.SkillLevels = monster.skillLevels;
    return guard;
}

Arena::Guard Arena::Defender(const Server::GameData& data, const Server::Defender& defender) const {
    const Server::Kind& kind = *data.Monster(defender.monster);
    Guard guard = OnBase(
        {.kind = defender.monster, .level = defender.level, .skills = kind.skills, .skillLevels = kind.skillLevels},
        defender.floor, 0);
    // Replaces the place of base 0 that OnBase has filled in.
    guard.place = {defender.x, defender.y};
    if (const auto leader = data.monsterDetails.find(defender.detail); leader != data.monsterDetails.end()) {
        // Changes only this guard's copy of the kind: a factor of 2 makes 100 health 200, and
        // others of the kind keep 100.
        guard.kind.HealthPoint *= leader->second.health;
        guard.kind.Attack *= leader->second.attack;
    }
    return guard;
}

void Arena::Equip(const Server::Player& ruler) {
    using namespace DataStorageHandler;
    const auto talents = ruler.Talents();
    // Matched by position: both lists must have the same order, and kTalents mustn't be the
    // shorter one.
    for (std::size_t i = 0; i < talents.size(); ++i) kTalents[i].setLevel(talents[i]);
    SetEquipTreasure(ruler.account.equippedTreasures);
    for (const int number : Numbers::ReadList(ruler.account.equippedTreasures)) {
        Treasure treasure;
        treasure.ID = number;
        treasure.Level = ruler.TreasureLevel(number);
        if (number > 0) SetTreasureDynamicInfo(treasure);
    }
}

void Arena::ForgetTalents() {
    // Treasures that Equip has set stay.
    for (const TalentKind& talent : kTalents) talent.setLevel(0);
}

std::vector<Arena::Guard> Arena::Line(const std::vector<Server::Monster>& team, int floors) const {
    std::vector<Guard> line;
    // Twelve monsters on three floors put 0 to 4 on floor 2, 5 to 9 on floor 1 and the last two on
    // floor 0. On two floors only the first ten take part.
    for (int i = 0; i < std::min(static_cast<int>(team.size()), floors * kFloorSize); ++i)
        line.push_back(OnBase(team[static_cast<std::size_t>(i)], floors - 1 - i / kFloorSize, i % kFloorSize));
    return line;
}

Arena::Outcome Arena::Defend(const std::vector<Server::Monster>& team, const Stage& stage, GameState mode, int floors,
                             std::span<const int> traps) {
    constexpr float kWalkIn = 5;
    Ground ground(++luck, std::vector(static_cast<std::size_t>(floors), kGreatHall), mode);
    PrepareRulersFloor(ground.bench.Floor(0), mode);
    for (const Guard& guard : Line(team, floors)) ground.Place(guard);
    LayTraps(ground.bench, floors, traps);
    // With time everybody goes wild.
    Scenes::Root().AddChild("Clock").Add<BossBattleProgress>().IsStart = true;
    Scenes::Root().AddChild("LoadStageHandler").Add<LoadStageHandler>().LoadStage(stage);
    // With the last hero due at 30 this is 35, so a battlefield empty of heroes before then is no
    // victory yet. The stage needs at least one entry, since the maximum of an empty range is
    // undefined.
    const float last = std::ranges::max(stage.SpawnEnemyInfos, {}, &SpawnEnemyInfo::SpawnTime).SpawnTime + kWalkIn;
    const float limit = mode == GameState::MainBattleMode_Battle ? kLongestFight : static_cast<float>(stage.TimeLimit);
    ground.Run(limit, last);
    const Referee& referee = ground.referee;
    // Running out of time with heroes still standing is no victory.
    return ground.Outcome(!referee.IsLose && !referee.Monsters.empty() && referee.Enemies.empty(), referee.Monsters);
}

Arena::HomeVisit Arena::DefendHome(const std::vector<Server::Monster>& team, const std::vector<Server::IdleWave>& waves,
                                   int level, int floors, int& difficulty) {
    constexpr float kBetweenWaves = 5;
    constexpr int kWavesForAChest = 3;
    Ground ground(++luck, std::vector(static_cast<std::size_t>(floors), kGreatHall), GameState::MainBattleMode_Battle);
    PrepareRulersFloor(ground.bench.Floor(0), GameState::MainBattleMode_Battle);
    for (const Guard& guard : Line(team, floors)) ground.Place(guard);
    const std::vector<IdleModeInfo> table = IdleTable(waves);
    Referee& referee = ground.referee;
    // Rounded down: five monsters fight on until two are left, and a single one until it falls.
    const std::size_t half = referee.Monsters.size() / 2;
    HomeVisit visit;
    while (referee.outcome.seconds < kLongestFight && referee.Monsters.size() > half) {
        const IdleWave wave = IdleWave::Draw(table, level, difficulty, Random::Rules());
        for (const int hero : wave.EnemyNos)
            InstantiateEnemy::InstantiateOneEnemy(hero, level + wave.AddedLevel, {}, StageType::ENDLESS_BATTLE);
        const std::size_t before = referee.Monsters.size();
        // The wave is already there, so nobody is waited for beyond this moment.
        ground.Run(kLongestFight, referee.outcome.seconds);
        // A wave that still has heroes, or has brought the ruler down, isn't counted and leaves no
        // chest.
        if (referee.IsLose || !referee.Enemies.empty()) break;
        const int fallen = static_cast<int>(before - referee.Monsters.size());
        // Losses ease the next waves before the gain is added: 2 with 3 fallen becomes 0, not -1,
        // plus the gain. The wave is counted here, so the check below sees 3, 6, 9.
        difficulty = std::max(difficulty - fallen, 0) + IdleWave::DifficultyGain(++visit.waves, fallen);
        if (visit.waves % kWavesForAChest == 0) visit.chests.push_back(wave.EnemyNos);
        // Only the clock moves on; nobody acts in the pause.
        referee.outcome.seconds += kBetweenWaves;
    }
    visit.fallenMonsters = referee.outcome.fallenMonsters;
    visit.seconds = referee.outcome.seconds;
    return visit;
}

Arena::Outcome Arena::Attack(const std::vector<int>& heroes, int level, const std::vector<Guard>& guards,
                             const std::vector<int>& rooms, GameState mode) {
    constexpr std::size_t kRow = 5;
    constexpr float kSecondsBetweenRows = 1.5f;
    Ground ground(++luck, rooms, mode);
    for (const Guard& guard : guards) ground.Place(guard);
    Referee& referee = ground.referee;
    const auto* violence = mode == GameState::HeadHunting_Battle
                               ? RaidViolence::HeadHunting(static_cast<int>(rooms.size()))
                               : &RaidViolence::Attack();
    for (std::size_t i = 0; i < heroes.size(); ++i) {
        // Heroes 0 to 4 come at once, 5 to 9 after 1.5 seconds. The bench runs directly here, so
        // the clock is advanced by hand, and a row that falls early doesn't end the attack.
        if (i > 0 && i % kRow == 0) {
            ground.bench.Run(kSecondsBetweenRows);
            referee.outcome.seconds += kSecondsBetweenRows;
        }
        ground.bench.AddHero(kinds.Hero(heroes[i]), level);
    }
    ground.Run(kLongestFight, 0, violence);
    // Here the player's side is the heroes, so survivors are counted among Enemies.
    return ground.Outcome(referee.Monsters.empty(), referee.Enemies);
}
