/*
 * Registers the stand base with its plain values, without MonsterItem and CharacterCore.
 */
#include "rooms/CharacterStandBase.h"

#include "platform/object/ClassInfo.h"

SCENE_COMPONENT(CharacterStandBase, MonsterNo, RoomIndex, GameStageMode, CharacterStandBaseIndex)
