#include "skills/SpawnMonster.h"

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "platform/object/SceneObject.h"
#include "rooms/InstantiateMonsters.h"
#include "rooms/Room.h"

CharacterCore& SpawnMonster(CharacterCore& summoner, std::shared_ptr<const BaseData> kind,
                            std::shared_ptr<MonsterItem> record, Vec2 place) {
    CharacterCore& monster =
        InstantiateMonsters::InstantiateMonster(std::move(kind), std::move(record), *summoner.Room, place);
    monster.Object().name = "(Summoned) " + monster.Object().name;
    monster.GameStageMode = summoner.GameStageMode;
    // A hunt or a raid is won when the defenders have fallen, whomever they called.
    if (BattleRoster* roster = BattleRoster::Current(); roster && monster.IsPlayers()) roster->Add(monster);
    return monster;
}
