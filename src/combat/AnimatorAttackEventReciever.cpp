/*
 * Turns the frame events of a fighter's attack clips into hits. Bind has to come first: it sets
 * the fighter and its projectile, and until then the events return without effect. A melee event
 * deals its damage on the spot, a shooting one launches the projectile. Both then reach
 * OnAttacked, which counts the hit, lowers the attack flag that CharacterAI raised and tells the
 * listeners.
 */
#include "combat/AnimatorAttackEventReciever.h"

#include "combat/CharacterCore.h"
#include "combat/Projectile.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/GreatBlows.h"
#include "core/art/Effect.h"
#include "core/art/FigureTable.h"
#include "platform/object/ClassInfo.h"

SCENE_COMPONENT(AnimatorAttackEventReciever, AnimatorEvent_Attack, AnimatorEvent_ShootProjectile,
                AnimatorEvent_ForceFacing)

void AnimatorAttackEventReciever::Bind(CharacterCore& fighter, std::string_view figureAddress) {
    character = &fighter;
    const ::Figure* figure = FigureTable::Find(figureAddress);
    // An unknown figure gets the "NoParticle" kind, so the pointer is set after Bind in either
    // case.
    projectile = &ProjectileKind::Of(figure ? figure->attackType : "NoParticle");
    for (const std::string_view effect : std::initializer_list<std::string_view>{
             projectile->flight, projectile->explosion, fighter.Figure.Mark(), "blow-light"})
        Effect::Prepare(effect);
}

void AnimatorAttackEventReciever::AnimatorEvent_Attack() {
    if (!character) return;
    NormalAttackHandler& attack = character->AttackHandler;
    if (CharacterCore* target = attack.DesignTargetCharacterCore.Get()) {
        character->Figure.TurnTo(target->Figure);
        GreatBlows::ShowBlow(*character, *target);  // on the side where it now strikes
        attack.DamageCalculate(*target);
        const CharacterFigure& struck = target->Figure;
        if (character->Figure.Crowd.isAmongFew ? !struck.HasDodged() : struck.IsStruckHard())
            character->Figure.Smite(*target);
    }
    // Runs without a target too: while the flag stays up, CharacterAI::TryToAttack returns early
    // and starts no new attack.
    OnAttacked();
}

void AnimatorAttackEventReciever::AnimatorEvent_ShootProjectile() {
    if (!character) return;
    // With nobody to shoot at, the flag still falls, but no hit is counted or told.
    if (!character->TargetCharacterCore) return character->SetTriggeringAttackAnimation(false);
    Projectile::ShootNormalAttack(*character, *projectile);
    OnAttacked();
}

void AnimatorAttackEventReciever::OnAttacked() {
    // Counted before the event is raised, so listeners get 1 for the first hit.
    AttackTimes++;
    character->SetTriggeringAttackAnimation(false);
    AttackedEvent.Raise({AttackTimes});
}

void AnimatorAttackEventReciever::AnimatorEvent_ForceFacing() {
    if (!character || !character->TargetCharacterCore) return;
    const CharacterCore& target = *character->TargetCharacterCore;
    character->Body.IsFacingToLeft = target.Position().x <= character->Position().x;
    character->Figure.LookAt(target.Figure);  // in a crowd the two may be seen on changed sides
}
