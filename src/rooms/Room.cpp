/*
 * Sets up one floor of the dungeon and keeps track of who is on it. Build lays out the squares,
 * the heroes' goal and the entry points; Inside, WalkInEnd and arriving heroes rely on what it
 * left, so it has to run before them. Fighters sit in two lists, one for each side, which Add and
 * Remove change and Characters reads. SetEnemyToOtherRoom ties this together: it moves a hero from
 * one floor's list to the next one's and gives it a new way in.
 */
#include "rooms/Room.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Footwork.h"
#include "combat/look/HealthBarRows.h"
#include "core/ItemManager.h"
#include "flow/PlayMode.h"
#include "platform/Random.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/SceneObject.h"
#include "protocol/Floors.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/DruvanCharacterCore.h"
#include "rooms/IRoomManager.h"
#include "rooms/RoomBoundary.h"
#include "rooms/RoomPicture.h"
#include "rooms/RoomSquares.h"
#include "rooms/TreasureSkills.h"
#include "skills/SkillTriggerEventHandler.h"

SCENE_COMPONENT(Room, SerialNo, DruvanCharacterCore, LeftTreasureTransform, RightTreasureTransform)

namespace {

// Where heroes walk in, seen from the floor's upper edge: up the stairs, then fanning out. The last two flank the
// floor.
constexpr Vec2 kFirstPoints[] = {{-0.7f, -8.3f}, {-0.35f, -8.3f}, {0, -8.3f},   {0.35f, -8.3f},
                                 {0.7f, -8.3f},  {-0.5f, -8.1f},  {0.5f, -8.1f}};
constexpr Vec2 kSecondPoints[] = {{-3, -7.4f}, {-1.5f, -7.4f},  {0, -7.4f},    {1.5f, -7.4f},
                                  {3, -7.4f},  {-3.75f, -4.4f}, {3.75f, -4.4f}};
constexpr Vec2 kAppearance{0, -10};
constexpr float kMeleeRange = 1.5f;
constexpr std::size_t kArrivalPoint = 2;
constexpr int kArrivalSecondPoints = 5;

std::vector<Vec2> AtFloor(std::span<const Vec2> points, int floor) {
    std::vector<Vec2> placed(points.begin(), points.end());
    // World y falls by one floor height per floor: -8.3 on floor 2 becomes -8.3 - 2 * kHeight.
    for (Vec2& point : placed) point.y -= Floors::kHeight * static_cast<float>(floor);
    return placed;
}

}  // namespace

void Room::OnCreate() {
    Object().Add<TreasureSkills>();
    Object().Add<Footwork>();
    Object().Add<HealthBarRows>();
    for (::CharacterStandBase* standBase : Object().GetAllBelow<::CharacterStandBase>())
        CharacterStandBases.emplace_back(standBase);
    ItemManager::MonsterUpdated().Subscribe(*this, &Room::TakeGrown);
    ItemManager::MonsterLeft().Subscribe(*this, &Room::Forget);
    // Keeps the list by index, whatever order the bases were found in.
    std::ranges::sort(CharacterStandBases, {}, [](const auto& base) { return base->CharacterStandBaseIndex; });
}

void Room::Build(int floorIndex, int roomType) {
    Index = floorIndex;
    // Inside goes by walls, so a later change of the public SerialNo does not move them.
    SerialNo = walls = roomType;
    GridSystem = ::GridSystem(RoomSquares(Index, SerialNo));
    const auto isGoal = [](const GridSquare& square) {
        return square.GridType != GridType::None && square.GridType != GridType::NotWalkable;
    };
    const auto goal = std::ranges::find_if(GridSystem.Squares(), isGoal);
    // Points into GridSystem's own squares, so it has to be found again whenever the grid is
    // replaced. Null if there is no square to head for.
    EnemyTargetGridSquare = goal == GridSystem.Squares().end() ? nullptr : &*goal;
    EnemySpawnTargetPoints1 = AtFloor(kFirstPoints, Index);
    EnemySpawnTargetPoints2 = AtFloor(kSecondPoints, Index);
    EnemySpawnPoints = AtFloor({&kAppearance, 1}, Index);
}

Vec2 Room::Inside(Vec2 place) const {
    return RoomBoundaryHelper::CheckStandingPlace(place, Index, walls);
}

void Room::SetBackgroundSpr() {
    RoomPicture* picture = Get<RoomPicture>();
    const auto mode = PlayMode::Now().mode;
    if (!picture) return;
    if (mode == ::GameStageMode::IdleMode) picture->SetForBattle(false);
    if (mode == ::GameStageMode::StageMode) picture->SetForBattle(true);
}

std::vector<CharacterCore*> Room::Characters(CharacterGroup group) const {
    const auto& list = group == CharacterGroup::DRUVAN ? monsters : enemies;
    std::vector<CharacterCore*> characters;
    characters.reserve(list.size());
    // References that have gone empty are skipped here and dropped at the next Remove on that
    // side.
    for (const Ref<CharacterCore>& each : list)
        if (each) characters.push_back(each.Get());
    return characters;
}

void Room::Add(CharacterCore& fighter) {
    (fighter.IsMonster() ? monsters : enemies).emplace_back(&fighter);
    fighter.SetRoom(*this);
}

void Room::Remove(const CharacterCore& fighter) {
    std::erase_if(fighter.IsMonster() ? monsters : enemies,
                  [&](const Ref<CharacterCore>& each) { return !each || each == &fighter; });
}

void Room::TakeAway(CharacterCore& fighter) {
    // The fighter's object is still needed here and in Remove, so it is destroyed last.
    if (IRoomManager* home = RoomManagerResolver::HomeManager(fighter.GameStageMode)) home->KeepUsedUp(fighter);
    Remove(fighter);
    fighter.Object().Destroy();
}

Vec2 Room::WalkInEnd(std::size_t secondPoint, const BaseData& kind) const {
    // A range of exactly 1.5 still counts as melee. From (-3, -7.4) a melee hero goes to (-3,
    // -6.4), an archer to (-3, -7.5); in room type 1 Inside puts the first back to -7.5 too, out
    // of the wall.
    const Vec2 forward{0, kind.AttackRange > kMeleeRange ? -0.1f : 1.0f};
    return Inside(EnemySpawnTargetPoints2.at(secondPoint) + forward);
}

void SetEnemyToOtherRoom(CharacterCore& hero) {
    IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    Room* from = hero.Room.Get();
    // Nothing lies above floor 0, so the hero stays there. Otherwise the floor number is the place
    // in Rooms(): from floor 3 it goes to Rooms()[2].
    if (!manager || !from || from->Index <= 0) return;
    Room& to = *manager->Rooms()[static_cast<std::size_t>(from->Index) - 1];
    from->Remove(hero);
    to.Add(hero);
    hero.Object().SetParent(to.Object());
    hero.SetPosition(to.EnemySpawnPoints.front());
    hero.Figure.StepTo(hero.Position());  // whom a crowd below has pushed aside comes up the stairs, not next to them
    hero.PreparingBattle = true;
    hero.PreparingBattleIndex = 0;
    if (SkillTriggerEventHandler* gorgon = hero.FindSkillHandler(SkillContentType::PerseusPetrification))
        gorgon->SetSkillReadyToAction();
    hero.SpawnTarget1 = to.EnemySpawnTargetPoints1[kArrivalPoint];
    // Int leaves out its upper bound, so this picks one of points 0 to 4, not the two that flank
    // the floor.
    hero.SpawnTarget2 = to.WalkInEnd(static_cast<std::size_t>(Random::Rules().Int(0, kArrivalSecondPoints)),
                                     *hero.baseAbility.baseData);
}
