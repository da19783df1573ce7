#pragma once

#include "platform/object/SceneObject.h"
#include "stages/DifficultState.h"

/// The tab of one difficulty; its parent is a DifficultyTabs.
class Difficult : public Component {
public:
    ::DifficultState DifficultState{};
    Ref<SceneObject> SelectMask;
    Ref<SceneObject> UnSelectMask;
    Ref<SceneObject> LockMask;
    Ref<SceneObject> UnlockAnimation;

    void SetIsSelectDifficult(bool selected);
    void SetLocked(bool locked);
    /// Opens the tab before the player's eyes.
    void Unlock();

    void Btn_Selected();
    void Btn_Locked();
};
