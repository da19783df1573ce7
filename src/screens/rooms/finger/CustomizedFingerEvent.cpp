/*
 * Turns the first touch into drags, commands, taps and swipes between floors. OnPress puts what
 * lies under the finger into `choosing`; OnFrame and OnRelease move it along, and
 * SetChoosingObjNull settles it and lets go. If nothing was picked up, the release is judged as a
 * swipe instead. Whether a monster is carried or merely shown a way depends on PlayState allowing
 * Play::Drag.
 */
#include "screens/rooms/finger/CustomizedFingerEvent.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "flow/PlayMode.h"
#include "flow/PlayState.h"
#include "home/IdleModeTreasureBox.h"
#include "home/RoomManager.h"
#include "platform/animation/Tween.h"
#include "platform/input/Input.h"
#include "platform/object/Time.h"
#include "platform/ui/PointerRouting.h"
#include "protocol/Floors.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/PlaceOnSquare.h"
#include "rooms/Room.h"
#include "rooms/RoomBoundary.h"
#include "rooms/traps/Trap.h"
#include "screens/rooms/bag/FloatingBagManager.h"
#include "screens/rooms/finger/CommandMovingLine.h"
#include "screens/rooms/traps/TrapBagHandler.h"

SCENE_COMPONENT(CustomizedFingerEvent, main_camera, Btn_Floor)

namespace {

constexpr float kSwipeDistance = 50;  // layout units
constexpr float kLongestTapDrag = 50;
constexpr float kCameraHeight = -4.35f;
constexpr float kGlideSeconds = 0.6f;
constexpr float kSwipesBlockedSeconds = 0.6f;
constexpr float kTrapReturnDepth = 7;  // below a floor's upper edge

GameState State() {
    const PlayState* game = PlayState::Instance();
    return game ? game->State() : GameState::None;
}

void RestartAttackRhythm(CharacterCore& monster) {
    // A monster already in "attack_idle" needs no trigger to get there.
    if (!monster.Body.IsAnimatorObjectPlayingSpecificAnimation("attack_idle")) monster.Body.SetTrigger("FingerAction");
    monster.SetTriggeringAttackAnimation(false);
    monster.AttackableTimer = 0;
}

}  // namespace

void CustomizedFingerEvent::OnStart() {
    if (RoomManager* home = RoomManager::Instance()) home->RulerFallen.Subscribe(*this, [this] { ShowRoom(0); });
}

void CustomizedFingerEvent::OnFrame() {
    // Runs down before the early return, since swipes are made with nothing held.
    if (SwitchRoomAvailableTimer > 0) SwitchRoomAvailableTimer -= Time::Delta();
    if (choosing.IsEmpty()) return;
    HandleMouseButtonStay();
    // The press of a trap that came out of the bag was the bag's, and so is its release.
    if (!Input::IsDown()) SetChoosingObjNull();
}

void CustomizedFingerEvent::OnPress(const PointerEvent& pointer) {
    if (pointer.touch != 0) return;
    // Settles whatever is still held, so that a new press can't leave it without a place.
    SetChoosingObjNull();
    TotalDragDistance = 0;
    // If this is skipped, `choosing` stays empty and the release can still switch floors.
    if (PlayState::isInitialized() && !OnlySwitchesFloors && !PlayMode::Now().leadsHeroes)
        choosing = FingerSelection::At(Input::PointerWorld(), State());
}

void CustomizedFingerEvent::OnRelease(const PointerEvent& pointer) {
    if (pointer.touch != 0) return;
    HandleMouseButtonStay();  // where it has moved since the last frame
    // Over the interface there is no tap, command or swipe, but what is held is still settled on
    // the next line.
    if (!IsOverInterface(pointer.position)) HandleMouseButtonUp(pointer);
    SetChoosingObjNull();
    RoomManager* home = RoomManager::Instance();
    // Comes after SetChoosingObjNull, when everything held has found its final place.
    if (home && !OnlySwitchesFloors && State() == GameState::IdleMode_Edit) home->SetIdleRoomInfo();
}

bool CustomizedFingerEvent::IsOverInterface(Vec2 position) const {
    // The area that catches the finger is itself a hit and doesn't count as interface.
    const SceneObject* hit = PointerRouting::HitAt(position);
    return hit && hit != &Object();
}

Vec2 CustomizedFingerEvent::WithinFloor(Vec2 place) const {
    const Room* room = choosing.Floor();
    return room ? room->Inside(place) : place;
}

void CustomizedFingerEvent::HandleMouseButtonStay() {
    const Vec2 finger = Input::PointerWorld();
    if (choosing.Monster) DragMonster(finger);
    if (choosing.Trap) DragTrap(finger);
    if (choosing.StandBase) DragStandBase(finger);
}

void CustomizedFingerEvent::DragMonster(Vec2 finger) {
    CharacterCore& monster = *choosing.Monster;
    monster.AttackableTimer = 0;
    const Vec2 place = WithinFloor(finger - choosing.Offset);
    // Measured before the monster is moved, so a drag adds up its steps. When commanding, the
    // monster isn't set to the finger here, and holding the finger away from it adds the gap again
    // each time.
    TotalDragDistance += Distance(place, monster.Position());
    monster.ForgetTarget();
    monster.PatrolGridSquare = nullptr;
    // Gives up its square while it is held; ReleaseMonster or SetChoosingObjNull finds it one
    // again.
    if (monster.Room) monster.Room->GridSystem.RemoveCharacter(monster.Object().Id());
    // Where dragging isn't allowed, the monster isn't carried: the finger draws a command and the
    // rest is skipped.
    if (!PlayState::Allows(Play::Drag)) return HandleCommandMovementFingerStay(WithinFloor(finger));
    monster.SetPosition(place);
    // The stand base travels with its monster.
    if (monster.CharacterStandBase) monster.CharacterStandBase->Object().SetWorldPosition(place);
}

void CustomizedFingerEvent::DragTrap(Vec2 finger) {
    choosing.Trap->Object().SetWorldPosition(WithinFloor(finger - choosing.Offset));
    if (TrapBagHandler* bag = TrapBagHandler::Instance()) bag->ShowWhereItGoes(*choosing.Trap, IsTrapGoingBack());
}

void CustomizedFingerEvent::DragStandBase(Vec2 finger) {
    CharacterStandBase& standBase = *choosing.StandBase;
    const Vec2 place = WithinFloor(finger - choosing.Offset);
    TotalDragDistance += Distance(place, standBase.Object().WorldPosition());
    standBase.Object().SetWorldPosition(place);
}

void CustomizedFingerEvent::HandleCommandMovementFingerStay(Vec2 finger) {
    CharacterCore& monster = *choosing.Monster;
    if (!monster.AI.TakesCommands()) return;
    // Heroes still preparing for battle can't be targets; a finger on one counts as pointing at
    // the place.
    CharacterCore* target =
        FighterAt(finger, CharacterGroup::ENEMY, [](const CharacterCore& hero) { return !hero.PreparingBattle; });
    Highlight(target);
    if (!CommandMovingLine) CommandMovingLine = &CommandMovingLine::Create();
    CommandMovingLine->Draw(monster.Position() + monster.Figure.Aside(), finger, target != nullptr);
    // Pointing at a hero leaves the monster's centre as it was; pointing at a place moves it
    // there.
    if (!target) monster.CharacterCenterPosition = finger;
}

void CustomizedFingerEvent::Highlight(CharacterCore* hero) {
    // Called with each movement of the finger, so an unchanged target is left alone. Null takes
    // the mark off the last hero.
    if (ChoosingEnemyCharacterCore == hero) return;
    if (ChoosingEnemyCharacterCore) ChoosingEnemyCharacterCore->Figure.SetSelected(false);
    ChoosingEnemyCharacterCore = hero;
    if (hero) hero->Figure.SetSelected(true);
}

void CustomizedFingerEvent::HandleMouseButtonUp(const PointerEvent& pointer) {
    if (choosing.TreasureBox) return choosing.TreasureBox->GainIdleModeTreasureBoxContent();
    const float way = Distance(pointer.position, pointer.pressPosition);
    if (choosing.IsEmpty()) {
        if (way > kSwipeDistance) SwitchRoom(GetDirection(pointer.position, pointer.pressPosition));
        return;
    }
    if (choosing.Monster) ReleaseMonster(WithinFloor(Input::PointerWorld()));
    // A tap must pass both tests: a finger that wanders off and returns has a short way from press
    // to release but a long TotalDragDistance.
    if (choosing.Base() && way < kSwipeDistance && TotalDragDistance < kLongestTapDrag) OpenBag();
}

void CustomizedFingerEvent::ReleaseMonster(Vec2 finger) {
    CharacterCore& monster = *choosing.Monster;
    monster.SetFingerChoosing(false);
    // A monster that has died or lost its room while held gets no square and no order.
    if (!monster.Room || !monster.IsAlive()) return;
    // Must run before the target is set below, since after a drag the target is the
    // PatrolGridSquare found here.
    PlaceOnFreeSquare(monster);
    RestartAttackRhythm(monster);
    monster.FingerCommandMoving = true;
    monster.CharacterMovementHandler.ForgetPath();
    // After a drag the monster is already where it belongs, so its target is its own square. After
    // a command it is a free square looked for from the finger's place.
    monster.CurrentTargetSquare =
        PlayState::Allows(Play::Drag)
            ? monster.PatrolGridSquare
            : FindFreeSquare(*monster.Room, finger, monster.CharacterStandBase.Get(), &monster);
    monster.CharacterMovementHandler.IsPathCalcAvailable = true;
    monster.Body.ForceFacingDetermine = true;
}

void CustomizedFingerEvent::OpenBag() {
    FloatingBagManager* bag = FloatingBagManager::Instance();
    if (bag && PlayState::Allows(Play::Bag)) bag->Open(*choosing.Base());
}

void CustomizedFingerEvent::Hold(Trap& trap) {
    // Whatever was held before is settled first, as `choosing` is about to be filled anew.
    SetChoosingObjNull();
    choosing.Take(trap);
}

bool CustomizedFingerEvent::IsTrapGoingBack() const {
    const TrapBagHandler* bag = TrapBagHandler::Instance();
    // Floors lie below each other, so the limit sinks with the index: 7 below zero for floor 0,
    // and one kHeight deeper for each further floor.
    const float lowest = -Floors::kHeight * static_cast<float>(LookingRoomIndex) - kTrapReturnDepth;
    return bag && bag->IsOpen() && Input::PointerWorld().y - choosing.Offset.y < lowest;
}

// Ends each hold, whether by release, a new press or a lost touch, and does no harm with nothing
// held. LetGo comes last because the steps before it still read `choosing`.
void CustomizedFingerEvent::SetChoosingObjNull() {
    Highlight(nullptr);
    if (CommandMovingLine) CommandMovingLine->Clear();
    // IsTrapGoingBack is true only if the bag exists and is open, so its instance can be used here
    // unchecked.
    if (choosing.Trap && IsTrapGoingBack()) TrapBagHandler::Instance()->TakeBack(*choosing.Trap);
    if (Room* room = choosing.Floor(); room && choosing.StandBase) PlaceOnFreeGround(*room, *choosing.StandBase);
    // Let go of above the cards, it has no square yet.
    if (choosing.Monster && choosing.Monster->Room && !choosing.Monster->PatrolGridSquare)
        PlaceOnFreeSquare(*choosing.Monster);
    choosing.LetGo();
}

CustomizedFingerEvent::Direction CustomizedFingerEvent::GetDirection(Vec2 release, Vec2 press) {
    using enum Direction;
    const Vec2 way = release - press;
    const float x = std::abs(way.x), y = std::abs(way.y);
    // The longer axis decides: a way of (30, 80) is Up, (-80, 30) is Left. An exact diagonal, or a
    // way of 50 or less, is None.
    if (x > y && x > kSwipeDistance) return way.x > 0 ? Right : Left;
    if (y > x && y > kSwipeDistance) return way.y > 0 ? Up : Down;
    return None;
}

void CustomizedFingerEvent::SwitchRoom(Direction direction) {
    if (SwitchRoomAvailableTimer > 0) return;
    // Swiping up leads to the next higher index, which lies further down. Left, Right and None
    // give 0 and show the same floor again.
    const int step = direction == Direction::Up ? 1 : direction == Direction::Down ? -1 : 0;
    ShowRoom(LookingRoomIndex + step);
}

void CustomizedFingerEvent::Btn_Floor(int index) {
    // Keeps a swipe from moving on from the floor just picked while the camera glides there.
    SwitchRoomAvailableTimer = kSwipesBlockedSeconds;
    ShowRoom(index);
}

void CustomizedFingerEvent::ShowRoom(int index) {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    // The check for empty rooms also guards the clamp below, whose upper bound would otherwise be
    // -1, under its lower one.
    if (!manager || manager->Rooms().empty() || !PlayMode::Now().switchesFloors) return;
    // A swipe beyond the first or last floor stays there: with 3 rooms, index 3 becomes 2 and -1
    // becomes 0.
    LookingRoomIndex = std::clamp(index, 0, static_cast<int>(manager->Rooms().size()) - 1);
    // Raised even if the floor is the same, so listeners must bear repeats. LookingRoomIndex is
    // already up to date by then.
    FloorShown.Raise(LookingRoomIndex);
    const float y = -Floors::kHeight * static_cast<float>(LookingRoomIndex) + kCameraHeight;
    if (main_camera) Tween::PositionY(*main_camera, y, kGlideSeconds).Ease(Ease::OutQuint);
}
