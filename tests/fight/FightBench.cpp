/*
 * Plays fights frame by frame in a scene that holds little more than rooms and a GameCoreSystem.
 * The constructors seed the rules' random numbers, build the rooms and set the game state.
 * Fighters added through the bench pass through Watch, which names them and subscribes to their
 * health and death, so that the log fills by itself while time runs. Run moves the engine on in
 * steps of fixed length; RunToTheEnd and RunStage repeat short runs and look in between at who is
 * still there.
 */
#include "fight/FightBench.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "core/records/DefaultSkills.h"
#include "flow/PlayState.h"
#include "modes/GameCoreSystem.h"
#include "modes/LoadStageHandler.h"
#include "platform/Random.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"
#include "platform/object/Time.h"
#include "protocol/Floors.h"
#include "rooms/IRoomManager.h"
#include "rooms/InstantiateEnemy.h"
#include "rooms/InstantiateMonsters.h"
#include "rooms/Room.h"
#include "rooms/RoomBoundary.h"

namespace {

constexpr double kFrame = 1.0 / 60;

/// Floors and nothing else: the bench places everybody itself.
class BenchRooms : public Component, public IRoomManager {
public:
    // In the order of the bench's own list: the index is the floor's number, 0 at the top and the
    // last one deepest.
    std::vector<Ref<Room>> rooms;

    void OnCreate() override { RoomManagerResolver::SetSceneManager(this); }

    ::GameStageMode Mode() const override { return PlayState::Mode().value_or(::GameStageMode::StageMode); }
    const std::vector<Ref<Room>>& Rooms() const override { return rooms; }
    bool GetAnyEnemyAlive() const override {
        return std::ranges::any_of(rooms, [](const Ref<Room>& room) { return room->IsEnemyExist(); });
    }

    void InitializationRoomInfo() override {}
    void LoadRoomsInfo() override {}
    void UpdateRoomMonsterItemInfo(const MonsterItem&) override {}
    void RemoveRoomInfo(const MonsterItem&) override {}
    CharacterCore* GetCharacterCoreInRooms(const MonsterItem&) const override { return nullptr; }
    bool IsCharacterAlive(const MonsterItem&) const override { return false; }
    void DestroyEnemies() override {}
    CharacterStandBase* GetCharacterStandBase(int, int) const override { return nullptr; }
    void SetAllRoomsCharacterStandBasesObjectEnabling(bool) override {}
    void UpdateAllRoomsCharacterStandBasesPosition() override {}
    void SetAllRoomsCharacterCenterPosition() override {}
};

}  // namespace

// One type for all floors: type 5 on 2 floors becomes {5, 5}.
FightBench::FightBench(std::uint32_t seed, int roomType, int floors)
    : FightBench(seed, std::vector(static_cast<std::size_t>(floors), roomType), GameState::MainBattleMode_Battle) {}

FightBench::FightBench(std::uint32_t seed, const std::vector<int>& roomTypes, GameState state)
    : startTime(Time::Now()) {
    // Comes before any room or fighter exists, so that what they draw already follows from this
    // seed.
    Random::Rules().Seed(seed);
    auto& manager = Scenes::Root().AddChild("Rooms").Add<BenchRooms>();
    for (const int type : roomTypes) {
        auto& room = manager.Object().AddChild("Room").Add<Room>();
        // The list grows by one each time round, so its size is the index of the room being built:
        // 0, then 1, then 2.
        room.Build(static_cast<int>(rooms.size()), type);
        rooms.emplace_back(&room);
    }
    // The manager gets a copy, so this has to wait until the list is complete.
    manager.rooms = rooms;
    Scenes::Root().AddChild("GameCoreSystem").Add<GameCoreSystem>().SetState(state);
}

// Takes 0 up to one less than the number of rooms and doesn't check it. AddMonster turns its -1
// into a real index before it comes here.
Room& FightBench::Floor(int index) const {
    return *rooms[static_cast<std::size_t>(index)];
}

CharacterCore& FightBench::AddMonster(const BaseData& kind, Vec2 place, int level, int floor, int skillLevel) {
    auto monster = std::make_shared<MonsterItem>();
    monster->MonsterNo = kind.No;
    monster->Level = level;
    monster->HealthPointRate = 1;
    monster->SkillSerialNumbers = DataStorageHandler::GetGeneralMonsterSkillNumbers(kind.No);
    // One level for each skill the kind has, all alike, so the two lists stay equally long.
    monster->SkillLevels.assign(monster->SkillSerialNumbers.size(), skillLevel);
    // With 2 rooms a floor of -1 becomes 1, the deepest.
    return AddMonster(kind, std::move(monster), place, floor < 0 ? static_cast<int>(rooms.size()) - 1 : floor);
}

// Here the floor has to be a real index. The kind is copied, so a test may go on changing its own
// without touching this fighter.
CharacterCore& FightBench::AddMonster(const BaseData& kind, std::shared_ptr<MonsterItem> record, Vec2 place,
                                      int floor) {
    return Watch(InstantiateMonsters::InstantiateMonster(std::make_shared<BaseData>(kind), std::move(record),
                                                         Floor(floor), place));
}

void FightBench::AddTeam(const std::vector<const BaseData*>& kinds, int level, int skillLevel) {
    constexpr int kInARow = 5;
    constexpr float kGap = 1.5f;
    const int floors = static_cast<int>(rooms.size());
    for (int i = 0; i < static_cast<int>(kinds.size()); ++i) {
        // Rows climb from the deepest floor and then begin there again: on 2 floors, rows 0, 1 and
        // 2 go to floors 1, 0 and 1.
        const int row = i / kInARow, floor = floors - 1 - row % floors;
        // Columns run from -2 to 2, so with the gap they stand from -3 to 3. A floor's second row
        // comes after each floor has had one: on 2 floors, row 2 gets -2, which is 3 below the
        // floor's top.
        const Vec2 place{static_cast<float>(i % kInARow - kInARow / 2), -1 - static_cast<float>(row / floors)};
        const Vec2 floorTop{0, -Floors::kHeight * static_cast<float>(floor)};
        // The fighter gets the place that comes back from here, which needn't be the point on the
        // grid.
        const Vec2 free = RoomBoundaryHelper::CheckStandingPlace(floorTop + place * kGap, floor, Floor(floor).SerialNo);
        AddMonster(*kinds[static_cast<std::size_t>(i)], free, level, floor, skillLevel);
    }
}

CharacterCore& FightBench::AddHero(const BaseData& kind, int level) {
    auto hero = std::make_shared<EnemyItem>(kind.No, level);
    return Watch(*InstantiateEnemy::SpawnEnemy(std::make_shared<BaseData>(kind), std::move(hero), {}));
}

// Goes through AddHero, so the hero is watched and logged like the others, and then ends its
// entrance by hand.
CharacterCore& FightBench::PutHero(const BaseData& kind, Vec2 place, int level) {
    CharacterCore& hero = AddHero(kind, level);
    hero.PreparingBattle = false;
    hero.SetPosition(place);
    hero.Figure.SetHidden(false);  // it has long climbed the stairs
    return hero;
}

CharacterCore& FightBench::Watch(CharacterCore& fighter) {
    const bool isMonster = fighter.IsMonster();
    // Both sides share one count: a monster followed by a hero gives monster1 and hero2.
    const std::string name = fmt::format("{}{}", isMonster ? "monster" : "hero", fighters.size() + 1);
    fighters.push_back({name, &fighter, isMonster});
    // Has to grow together with the fighters, since NameOf uses an index found in one list to read
    // the other.
    ids.push_back(fighter.CharactorID());
    Note(fmt::format("{} of kind {} has {:.0f} health", name, fighter.baseAbility.baseData->No,
                     fighter.baseAbility.MaxHealthpoint));
    // The callbacks hold their own copy of the name but point at the bench, so the bench has to
    // outlive any change of health that they hear of.
    fighter.baseAbility.HealthPointChanged.Subscribe(fighter, [this, name](const HealthPointChangedEventArgs& args) {
        Note(fmt::format("{} has {:.1f} left", name, args.HealthPoint));
    });
    fighter.DieEventHandler.DeadEvent.Subscribe(fighter, [this, name](const DeadEventArgs& args) {
        Note(fmt::format("{} falls, last hit by {}", name, NameOf(args.WasAttackedLastTime_EnemyID)));
    });
    return fighter;
}

// Gives "nobody" for an id that Watch hasn't seen, such as that of a hero who came with a stage.
std::string FightBench::NameOf(const std::string& charactorId) const {
    const auto found = std::ranges::find(ids, charactorId);
    return found == ids.end() ? "nobody" : fighters[static_cast<std::size_t>(found - ids.begin())].name;
}

void FightBench::Note(const std::string& what) {
    log.push_back(fmt::format("{:7.2f} {}", Time::Now() - startTime, what));
}

// Rounds to whole frames: 0.5 seconds are 30 of them, and 0.17 seconds are 10.2, so 10.
void FightBench::Run(float seconds) {
    for (int frame = 0; frame < static_cast<int>(std::lround(seconds / kFrame)); frame++) Engine::Frame(kFrame);
}

// Looks at both sides every half second, so the result is a multiple of 0.5 and may pass the limit
// by less than that. If a side is empty from the start, it gives 0 without running a frame.
float FightBench::RunToTheEnd(float seconds) {
    float passed = 0;
    for (; passed < seconds && CountAlive(true) > 0 && CountAlive(false) > 0; passed += 0.5f) Run(0.5f);
    return passed;
}

float FightBench::RunStage(const Stage& stage, float seconds) {
    constexpr float kStep = 0.5f, kArrival = 4;
    // The last hero's time plus a while to arrive, so the stage needs at least one entry. If the
    // last is due at 20, the rooms are first asked at 24.5.
    const float allHaveCome =
        std::ranges::max(stage.SpawnEnemyInfos, {}, &SpawnEnemyInfo::SpawnTime).SpawnTime + kArrival;
    // CountAlive can't tell: a stage's heroes don't pass through Watch, so the rooms have to be
    // asked.
    const auto isAnyHeroThere = [this] {
        return std::ranges::any_of(rooms, [](const Ref<Room>& room) { return room->IsEnemyExist(); });
    };
    Scenes::Root().AddChild("LoadStageHandler").Add<LoadStageHandler>().LoadStage(stage);
    float passed = 0;
    for (; passed < seconds && CountAlive(true) > 0; passed += kStep) {
        // Before that moment empty rooms may just mean that the next hero is still to come.
        if (passed > allHaveCome && !isAnyHeroThere()) break;
        Run(kStep);
    }
    return passed;
}

int FightBench::CountAlive(bool monsters) const {
    return static_cast<int>(std::ranges::count_if(fighters, [&](const Entry& entry) {
        // An entry whose reference has become empty counts as dead.
        return entry.isMonster == monsters && entry.fighter && entry.fighter->IsAlive();
    }));
}
