/*
 * Puts monsters on a floor, either on a stand base or freely at a place. Both ways let
 * InstantiateCharacters build the fighter and then give it a home square. The first also ties
 * monster and base to each other and tells the home dungeon's manager, while the second leaves the
 * monster without a base.
 */
#include "rooms/InstantiateMonsters.h"

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "core/BaseDataLoadingHandler.h"
#include "platform/object/SceneObject.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/IRoomManager.h"
#include "rooms/InstantiateCharacters.h"
#include "rooms/PlaceOnSquare.h"
#include "rooms/Room.h"

CharacterCore* InstantiateMonsters::InstantiateMonster(CharacterStandBase& standBase, Room& room) {
    const BaseDataLoadingHandler* kinds = BaseDataLoadingHandler::Instance();
    if (!kinds || !standBase.MonsterItem) return nullptr;
    CharacterCore& monster =
        InstantiateCharacters::InstantiateProcess({.baseData = kinds->GetMonsterBaseData(standBase.MonsterNo),
                                                   .monsterItem = standBase.MonsterItem,
                                                   .statsMode = standBase.GameStageMode},
                                                  room, standBase.Object().WorldPosition());
    monster.PatrolGridSquare = room.GridSystem.GetMonsterSquare(monster.Position());
    monster.GameStageMode = standBase.GameStageMode;
    // The link goes both ways: the monster finds its base when it is moved, and the base counts as
    // occupied when FindFreeSquare looks for room.
    monster.CharacterStandBase = &standBase;
    standBase.CharacterCore = &monster;
    if (IRoomManager* home = RoomManagerResolver::HomeManager(standBase.GameStageMode)) home->TakeUsedUp(monster);
    return &monster;
}

CharacterCore& InstantiateMonsters::InstantiateMonster(std::shared_ptr<const BaseData> baseData,
                                                       std::shared_ptr<MonsterItem> monsterItem, Room& room,
                                                       Vec2 place) {
    CharacterCore& monster = InstantiateCharacters::InstantiateProcess(
        {.baseData = std::move(baseData), .monsterItem = std::move(monsterItem)}, room, place);
    // No base is passed, so each stand base in use blocks its square, while the monster's own
    // claim doesn't. The monster itself isn't moved here, and its square is null on a full floor.
    monster.PatrolGridSquare = FindFreeSquare(room, monster.Position(), nullptr, &monster);
    return monster;
}
