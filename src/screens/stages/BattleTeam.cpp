/*
 * Builds a row of cards for the stands of one floor and updates their health each frame. ShowFloor
 * rebuilds the whole row when the dungeon is prepared, when the bag is rebuilt or when the player
 * looks at another floor. Only stands with a monster get an entry in the list that OnFrame walks.
 * A click on a card, full or empty, opens the bag for its stand if placing is allowed.
 */
#include "screens/stages/BattleTeam.h"

#include "combat/CharacterCore.h"
#include "flow/PlayState.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Image.h"
#include "platform/object/EnumNames.h"
#include "platform/object/SceneObject.h"
#include "platform/ui/Button.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "screens/rooms/bag/FloatingBagManager.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"

SCENE_COMPONENT(BattleTeam, card, emptyCard)

namespace {

constexpr float kFallenAlpha = 0.4f;

}  // namespace

void BattleTeam::OnStart() {
    if (PlayState* game = PlayState::Instance())
        game->DungeonPrepared.Subscribe(*this, [this](GameState) { ShowFloor(); });
    if (FloatingBagManager* bag = FloatingBagManager::Instance()) bag->Rebuilt.Subscribe(*this, &BattleTeam::ShowFloor);
    ShowFloor();
}

void BattleTeam::OnFrame() {
    const CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance();
    // The floor is compared every frame, so a change of the looked-at room needs no event.
    if (finger && finger->LookingRoomIndex != shownFloor) ShowFloor();
    for (const Card& each : cards) {
        // The reference is tested before use, and health is divided only for a living monster;
        // otherwise the bar is empty and the card faded.
        const bool isAlive = each.monster && each.monster->IsAlive();
        each.health->fill =
            isAlive ? each.monster->baseAbility.Healthpoint() / each.monster->baseAbility.MaxHealthpoint : 0;
        each.object->Get<AlphaGroup>()->alpha = isAlive ? 1 : kFallenAlpha;
    }
}

// The list is cleared together with the children, because its entries refer to objects below them.
void BattleTeam::ShowFloor() {
    Object().DestroyChildren();
    cards.clear();
    const CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance();
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    // Stored before the early return, so that a floor without a room doesn't cause a rebuild on
    // every frame.
    shownFloor = finger ? finger->LookingRoomIndex : 0;
    if (!manager || shownFloor >= static_cast<int>(manager->Rooms().size())) return;
    int place = 0;
    for (const auto& base : manager->Rooms()[static_cast<std::size_t>(shownFloor)]->CharacterStandBases) {
        // Counts occupied stands too: if only the third stand is empty, its card says 3.
        ++place;
        SceneObject& object = base->CharacterCore ? AddCard(*base->CharacterCore)
                                                  : emptyCard.Create(Object(), {{"place", std::to_string(place)}});
        object.GetBelow<Button>()->clicked.Subscribe(*this, [this, standBase = base] { OpenBag(standBase); });
    }
}

// Everything is checked at the click and not when the card is made, since the stand, the bag and
// the permission can change in between.
void BattleTeam::OpenBag(const Ref<CharacterStandBase>& standBase) {
    FloatingBagManager* bag = FloatingBagManager::Instance();
    if (bag && standBase && PlayState::Allows(Play::Place)) bag->Open(*standBase);
}

SceneObject& BattleTeam::AddCard(CharacterCore& monster) {
    const BaseData& kind = *monster.baseAbility.baseData;
    SceneObject& object =
        card.Create(Object(), {{"portrait", kind.SpriteAddress},
                               {"type", std::string(EnumNames<CharacterType>::Of(kind.CharacterType))},
                               {"stars", std::to_string(kind.Rarity)},
                               {"level", std::to_string(monster.MonsterItem->Level)}});
    cards.push_back({&monster, &object, object.FindBelow("Health")->Get<Image>()});
    return object;
}
