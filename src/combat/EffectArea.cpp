/*
 * Puts an area into a room for a set time, standing still or flying as KeepFlyingSpeed decides. A
 * standing area's effect is shown apart from the object and has its own time, while a flying one
 * carries its effect along. Overlaps that pass the group and room checks go to SpellHit with the
 * values stored at creation.
 */
#include "combat/EffectArea.h"

#include "combat/CharacterCore.h"
#include "combat/SpellHit.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"

namespace {

constexpr Vec2 kSizeOfOne{2, 2};  // of an area of size 1
constexpr float kLookScale = 0.7f;
constexpr float kLookSeconds = 3;
constexpr float kOnVictim = 0.6f, kOnVictimSeconds = 0.4f;

}  // namespace

EffectArea& EffectArea::Create(std::string_view effect, Room& room, Vec2 place, const EffectAreaParameter& parameter,
                               AreaHit hit) {
    SceneObject& object = room.Object().AddChild("EffectArea");
    object.SetWorldPosition(place);
    object.SetScale(parameter.AreaSize);
    object.Destroy(parameter.AreaDuration);
    // At AreaSize 2 the standing effect gets scale 2 * 0.7 = 1.4; the attached one gets 0.7 alone,
    // as its parent already has the 2.
    if (hit.KeepFlyingSpeed <= 0)  // its light dies down by itself
        Effects::Show(effect, place + hit.Aside, kLookSeconds, {.scale = parameter.AreaSize * kLookScale});
    else if (SceneObject* look = Effects::Attach(effect, object))
        look->SetScale(kLookScale);
    auto& area = object.Add<EffectArea>();
    area.room = &room;
    if (hit.KeepFlyingSpeed <= 0) area.burst = effect;
    area.hit = std::move(hit);
    object.Add<OverlapShape>().size = kSizeOfOne;
    return area;
}

void EffectArea::OnFrame() {
    if (hit.KeepFlyingSpeed <= 0) return;
    const Vec2 way = Object().World().Direction({1, 0});
    // Dividing by the length leaves the speed alone to set the step: at 6 units a second and 0.02
    // seconds it is 0.12 units, however long the direction is.
    Object().SetWorldPosition(Object().WorldPosition() + way * (hit.KeepFlyingSpeed * Time::Delta() / way.Length()));
}

void EffectArea::OnOverlap(OverlapShape& other) {
    auto* victim = other.Object().Get<CharacterCore>();
    if (!victim || victim->CharacterGroup != hit.Target_group || victim->Room != room) return;
    // Read before the hit, so that the effect on the victim shows only if the hit took health
    // away.
    const float health = victim->baseAbility.Healthpoint();
    SpellHit(*victim, hit.Skill.get(), hit.DirectDamageParameter, hit.CharacterCoreAttack, nullptr);
    if (victim->baseAbility.Healthpoint() < health)  // in a crowd it is seen aside of the area
        Effects::Show(burst, victim->Figure.SeenFeet(), kOnVictimSeconds, {.scale = kOnVictim});
}
