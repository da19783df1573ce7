/*
 * Shows in each frame how close the ruler is to falling: the bar empties, and the portrait and
 * alarms react to an attack above 0.
 */
#include "stages/RulerGuard.h"

#include <algorithm>

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "platform/draw/Image.h"
#include "platform/object/SceneObject.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"

SCENE_COMPONENT(RulerGuard, Bar, Portrait, Alarms)

namespace {

constexpr Colour kUnderAttack{1, 0.45f, 0.4f, 1};

}  // namespace

float RulerGuard::Attack() {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    if (!manager || manager->Rooms().empty()) return 0;
    float attack = 0;
    // The strongest attack counts, not the sum: 0.3 and 0.5 give 0.5, and a bar half full. Only
    // the first room is looked at.
    for (const CharacterCore* hero : manager->Rooms().front()->Characters(CharacterGroup::ENEMY))
        attack = std::max(attack, hero->AI.AttackOnDruvan());
    return std::min(attack, 1.0f);
}

void RulerGuard::OnFrame() {
    // Once the battle is decided, the display stays as it last was.
    if (const BattleRoster* battle = BattleRoster::Current(); battle && battle->IsDecided()) return;
    const float attack = Attack();
    Bar->fill = 1 - attack;
    if (Portrait) Portrait->colour = attack > 0 ? kUnderAttack : Colour();
    for (const auto& alarm : Alarms) alarm->SetShown(attack > 0);
}
