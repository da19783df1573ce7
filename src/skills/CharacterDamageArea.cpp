/*
 * Makes a rushing fighter hurt the enemies it touches. Create hangs an area with an overlap shape
 * on the owner's figure, and each reported overlap becomes a direct hit in the owner's name.
 */
#include "skills/CharacterDamageArea.h"

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "platform/object/SceneObject.h"
#include "skills/PlainDamage.h"

namespace {

constexpr float kDamageBySpeed = 0.7f;
constexpr Vec2 kAboveFeet{0, 0.88f};

}  // namespace

Vec2 CharacterDamageArea::MiddleOf(const CharacterCore& owner) {
    return owner.Object().World() * kAboveFeet;
}

CharacterDamageArea& CharacterDamageArea::Create(CharacterCore& owner, std::shared_ptr<const Skill> skill) {
    SceneObject& object = owner.Figure.Object()->AddChild("CharacterDamageArea");
    // The quotient takes the figure's drawn scale out again, so that the shape, sized by the body,
    // matches the body and not the drawing.
    object.SetScale(CharacterBody::kScale / FigureShape::kDrawnScale);
    object.SetWorldPosition(MiddleOf(owner));
    auto& area = object.Add<CharacterDamageArea>();
    area.owner = &owner;
    area.skill = std::move(skill);
    // Copied once: a later change of the owner's base speed doesn't alter this rush's damage.
    area.RunSpeed = owner.baseAbility.RunSpeed;
    object.Add<OverlapShape>().size = owner.Body.Size();
    return area;
}

void CharacterDamageArea::OnOverlap(OverlapShape& other) {
    auto* victim = other.Object().Get<CharacterCore>();
    if (!victim || !owner || victim->CharacterGroup == owner->CharacterGroup || victim->Room != owner->Room) return;
    // HealthPoint is read as a percentage here: 5 with a maximum health of 2000 adds 100 damage. A
    // RunSpeed of 100 gives a Damage value of 70.
    const float share = skill->SkillContent.SelfBoostingParameter.HealthPoint / 100;
    victim->SetDirectDamage(PlainDamage(RunSpeed * kDamageBySpeed), owner->baseAbility.MaxHealthpoint * share,
                            owner.Get(), true);
}
