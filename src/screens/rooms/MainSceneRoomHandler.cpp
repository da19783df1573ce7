/*
 * Fills the main scene with strolling monsters from the stored layout of the main battle. OnStart
 * turns the layout into one number for each entry and finds a free starting point for each known
 * kind; SpawnMonster then builds the figure and starts its walk. The position of a number in the
 * list is also the child index in RandomMovePoints, so empty entries must keep their place.
 */
#include "screens/rooms/MainSceneRoomHandler.h"

#include <algorithm>

#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "core/art/FigureTable.h"
#include "core/state/Rooms.h"
#include "platform/Guid.h"
#include "platform/Log.h"
#include "platform/Random.h"
#include "platform/animation/Animator.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/text/Split.h"
#include "rooms/RoomLayout.h"
#include "screens/rooms/MainSceneCharacterCore.h"

SCENE_COMPONENT(MainSceneRoomHandler, Monster, SpawnPoints, RandomMovePoints)

namespace {

constexpr int kMonsterLayer = 8;
constexpr float kSpawnSpread = 0.7f;

}  // namespace

std::vector<int> MainSceneRoomHandler::ReadMonsterNumbers(std::string_view layout) {
    std::vector<int> numbers;
    for (const std::string_view entry : Split(layout, ";")) {
        const auto occupant = RoomLayout::ReadOccupant(entry);
        if (!occupant)
            Log::Error("StageRoomInfo資料格式錯誤，DataStorageHandler.GetStageModeRoomMonsterInfo(0) = {}", layout);
        // An unreadable entry is logged and counts as empty. Of the readable ones only -1 is
        // empty, and anything else below 1 becomes 1: the kinds 5, -1 and 0 give 5, 0 and 1.
        const bool isEmpty = !occupant || occupant->MonsterNo == -1;
        numbers.push_back(isEmpty ? 0 : std::max(occupant->MonsterNo, 1));
    }
    return numbers;
}

void MainSceneRoomHandler::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_Game);
    // Used points are taken out of this list, so no two monsters begin at the same one.
    std::vector<SceneObject*> freePoints = SpawnPoints->Children();
    const auto& kinds = BaseDataLoadingHandler::Instance()->MonsterBaseDatas;
    int standBase = -1;
    for (const int number : ReadMonsterNumbers(DataStorageHandler::GetMainBattleModeRoomMonsterInfo(0))) {
        // Counted before anything is skipped, so that a monster behind an empty stand base still
        // gets its own walking points.
        ++standBase;
        const auto kind = std::ranges::find(kinds, number, [](const auto& each) { return each->No; });
        if (number == 0 || kind == kinds.end() || standBase >= RandomMovePoints->ChildCount()) continue;
        if (freePoints.empty()) return Log::Error("可用的生成點已經用完");
        const auto point = freePoints.begin() + Random::Looks().Int(0, static_cast<int>(freePoints.size()));
        const Vec2 aside{Random::Looks().Float(-kSpawnSpread, kSpawnSpread), 0};
        SpawnMonster(*kind, (*point)->WorldPosition() + aside, RandomMovePoints->Child(standBase));
        freePoints.erase(point);
    }
}

void MainSceneRoomHandler::SpawnMonster(const std::shared_ptr<BaseData>& kind, Vec2 place,
                                        const SceneObject& movePoints) {
    SceneObject& monster = Monster.Create(Object());
    monster.name = fmt::format("Monster-{}({})", kind->No, NewGuid());
    monster.tag = "Monster";
    monster.layer = kMonsterLayer;
    monster.SetWorldPosition(place);
    auto& walker = *monster.Get<MainSceneCharacterCore>();
    walker.BaseData = kind;
    walker.CharacterAnimator->figure = kind->PrefabAddress;
    SceneObject& body = walker.Body->Object();
    body.Find("Shadow")->Get<Sprite>()->picture = "shadow/" + kind->PrefabAddress;
    // The foot is measured in pixels of the picture, so it is turned into units and stretched by
    // the scale of the body. A figure without an entry keeps the position from the template.
    if (const Figure* figure = FigureTable::Find(kind->PrefabAddress))
        body.SetPosition({0, figure->foot / Sprite::kPixelsPerUnit * body.Scale().y});
    for (const SceneObject* point : movePoints.Children())
        walker.MainSceneRandomMovePoints.push_back(point->WorldPosition());
    // Comes last because the routine reads the kind and the points set above.
    walker.Run(walker.MoveAndIdleRoutine());
}
