/*
 * Draws one difficulty tab as selected, locked or just unlocked, and passes a tap to its parent.
 * The parent decides on both selection and locks and calls back into the setters.
 */
#include "screens/stages/choice/Difficult.h"

#include "core/popups/Message.h"
#include "platform/animation/Tween.h"
#include "platform/text/Terms.h"
#include "platform/ui/Button.h"
#include "screens/stages/choice/DifficultyTabs.h"

SCENE_COMPONENT(Difficult, DifficultState, SelectMask, UnSelectMask, LockMask, UnlockAnimation, Btn_Selected,
                Btn_Locked)

namespace {

constexpr float kOtherScale = 0.9f;
constexpr float kScaleSeconds = 0.1f;
constexpr float kUnlockSeconds = 0.8f;

}  // namespace

void Difficult::SetIsSelectDifficult(bool selected) {
    SelectMask->SetShown(selected);
    UnSelectMask->SetShown(!selected);
    Tween::Scale(Object(), selected ? 1 : kOtherScale, kScaleSeconds);
}

void Difficult::SetLocked(bool locked) {
    LockMask->SetShown(locked);
    // The mask and the button change together, so a locked tab can't be chosen through this
    // button.
    Object().Get<Button>()->interactable = !locked;
}

void Difficult::Unlock() {
    SetLocked(false);
    UnlockAnimation->SetShown(true);
    // The previous run left the scale at 0, so it is reset before shrinking again.
    UnlockAnimation->SetScale(1.0f);
    // Runs on real time, so a slowed or stopped game clock doesn't hold it up.
    Tween::Scale(*UnlockAnimation, 0, kUnlockSeconds).Ease(Ease::InBack).OnRealTime().Then([this] {
        UnlockAnimation->SetShown(false);
    });
}

void Difficult::Btn_Selected() {
    Object().GetInParents<DifficultyTabs>()->Select(DifficultState);
}

void Difficult::Btn_Locked() {
    Message::Show(Terms::Find("Difficulty/Locked"));
}
