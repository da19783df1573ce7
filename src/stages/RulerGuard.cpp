#include "stages/RulerGuard.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "platform/draw/Image.h"
#include "platform/object/ClassInfo.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"

SCENE_COMPONENT(RulerGuard, Bar, Portrait)

namespace {

constexpr Colour kUnderAttack{1, 0.45f, 0.4f, 1};

}  // namespace

void RulerGuard::OnFrame() {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    if (!manager || manager->Rooms().empty()) return;
    float attacked = 0;
    for (const CharacterCore* hero : manager->Rooms().front()->Characters(CharacterGroup::ENEMY))
        attacked = std::max(attacked, hero->AI.AttackOnDruvan());
    Bar->fill = 1 - std::min(attacked, 1.0f);
    Portrait->colour = attacked > 0 ? kUnderAttack : Colour();
}
