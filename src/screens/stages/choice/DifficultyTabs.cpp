/*
 * Opens the tabs in a chain, each depending on the victory before it, and announces the chosen
 * one. SetLocks only returns the hardest open difficulty; selecting it is left to the caller.
 */
#include "screens/stages/choice/DifficultyTabs.h"

#include "screens/stages/choice/Difficult.h"

SCENE_COMPONENT(DifficultyTabs, Difficults)

DifficultState DifficultyTabs::SetLocks(const Progress& progress) {
    auto hardest = DifficultState::Normal;
    bool isOpen = true;
    // With Normal won and Hard not, Hard opens, Extreme stays locked and Hard is returned.
    for (const auto& tab : Difficults) {
        const DifficultState difficulty = tab->DifficultState;
        if (difficulty != DifficultState::Normal) {
            const bool isNew = isOpen && !progress.hasUnlocked(difficulty);
            tab->SetLocked(!isOpen);
            if (isNew) {
                tab->Unlock();
                // Remembered at once, so the unlocking is shown a single time.
                progress.setUnlocked(difficulty);
            }
        }
        if (isOpen) hardest = difficulty;
        isOpen = isOpen && progress.hasCleared(difficulty);
    }
    return hardest;
}

void DifficultyTabs::Select(DifficultState difficulty) {
    for (const auto& tab : Difficults) tab->SetIsSelectDifficult(tab->DifficultState == difficulty);
    Chosen.Raise(difficulty);
}
