#include "rooms/DruvanCharacterCore.h"

#include "platform/object/ClassInfo.h"

SCENE_COMPONENT(DruvanCharacterCore)

void DruvanCharacterCore::BeAttacked() { Attacked.Raise(); }
