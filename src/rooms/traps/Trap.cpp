/*
 * Builds a trap with its touch shape and its picture, and runs it from the first step to its
 * removal. OnOverlap marks the trap as sprung and starts Spring, which shows the strike, applies
 * the effect after a short wait and then destroys the trap. Used up or not, it leaves through
 * Remove, which takes it off the room's list before the object is destroyed.
 */
#include "rooms/traps/Trap.h"

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "combat/look/Effects.h"
#include "flow/PlayState.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/overlap/Layers.h"
#include "rooms/Room.h"
#include "rooms/traps/TrapEffect.h"
#include "rooms/traps/TrapKind.h"

namespace {

constexpr int kTrapdoor = 7;
constexpr Vec2 kSize{1.1f, 0.7f};
constexpr float kStrikeSeconds = 0.25f;
constexpr float kEndSeconds = 0.9f;  // after the strike
constexpr const char* kLyingLayer = "Trap";
constexpr const char* kHeldLayer = "UI_EffectParticle";
constexpr Colour kFaded{0.45f, 0.45f, 0.5f, 0.6f};

}  // namespace

Trap& Trap::Create(int no, ::Room& room, Vec2 place) {
    SceneObject& object = room.Object().AddChild(fmt::format("Trap-{}", no));
    object.name += fmt::format("({})", object.Id());
    object.tag = "Trap";
    object.layer = Layers::Number("Trap");
    object.SetWorldPosition(place);
    object.Add<OverlapShape>().size = kSize;
    auto& trap = object.Add<Trap>();
    trap.No = no;
    trap.Room = &room;
    room.Traps.emplace_back(&trap);

    SceneObject& drawn = object.AddChild("Figure");
    drawn.SetScale(TrapKind::Of(no).size);
    drawn.Add<Sprite>().picture = fmt::format("trap/{}", no);
    // Comes after the figure is added, because SetHeld looks for its sprite.
    trap.SetHeld(false);
    return trap;
}

void Trap::SetHeld(bool held) {
    isHeld = held;
    auto& sprite = *Object().GetBelow<Sprite>();
    sprite.sortingLayer = held ? kHeldLayer : kLyingLayer;
    sprite.glow = held ? 0.5f : 0;
}

void Trap::SetFaded(bool faded) {
    Object().GetBelow<Sprite>()->colour = faded ? kFaded : Colour();
}

void Trap::OnOverlap(OverlapShape& other) {
    CharacterCore* hero = other.Get<CharacterCore>();
    if (!hero || !IsSprungBy(*hero)) return;
    TargetCharacterCore = hero;
    // Set before the routine starts, so that a second hero can't spring the same trap during the
    // strike.
    Triggering = true;
    Run(Spring());
}

bool Trap::IsSprungBy(const CharacterCore& hero) const {
    // A hero with TrapDestroy does spring the trap; TrapEffect spares him afterwards.
    return !Triggering && !isHeld && !hero.IsMonster() && !hero.FindSkill(SkillContentType::TrapNullify) &&
           PlayState::Allows(Play::Traps);
}

Routine Trap::Spring() {
    const Vec2 place = Object().WorldPosition();
    SceneObject* strike = Effects::Show(fmt::format("trap-{}", No), place, kStrikeSeconds + kEndSeconds);
    if (strike && No == kTrapdoor) strike->GetBelow<Sprite>()->sortingLayer = kLyingLayer;
    // Hides the picture alone, since the effect still needs the trap and its place.
    Object().GetBelow<Sprite>()->Object().SetShown(false);
    co_await Seconds(kStrikeSeconds);
    // The hero may be gone after the wait; the trap is used up all the same.
    if (TargetCharacterCore) TrapEffect::Apply(*this, *TargetCharacterCore);
    co_await Seconds(kEndSeconds);
    DestroyTrap();
}

void Trap::DestroyTrap() {
    // Recorded here and not in Remove, so a trap that is merely taken away doesn't count as used.
    if (BattleRoster* battle = BattleRoster::Current()) battle->RecordTrap(No);
    Remove();
}

void Trap::OnHide() {
    if (Triggering) Remove();
}

void Trap::Remove() {
    if (Room) std::erase(Room->Traps, this);
    Object().Destroy();
}
