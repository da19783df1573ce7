/*
 * Counts down each frame and, when the time is up, sends all animators below its object to the
 * same next clip, round and round. The first change comes after one second, the later ones after
 * the set seconds.
 */
#include "devtools/FigureShow.h"

#include "platform/animation/Animator.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

SCENE_COMPONENT(FigureShow, seconds)

void FigureShow::OnFrame() {
    left -= Time::Delta();
    if (left > 0) return;
    left = seconds;
    Next();
}

void FigureShow::Next() {
    enum { Walk, Attack, Cast, Die, Rise, Count };
    for (Animator* animator : Object().GetAllBelow<Animator>()) {
        // Set on every change, so that walking ends when the next clip's turn comes.
        animator->SetBool("is_moving", clip == Walk);
        if (clip == Attack) animator->SetTrigger("attack");
        if (clip == Cast) animator->SetTrigger("skill");
        if (clip == Die) animator->Play("die");
        // Leaves the "die" clip by playing another one directly, before the round starts again
        // with walking.
        if (clip == Rise) animator->Play("attack_idle");
    }
    clip = (clip + 1) % Count;
}
