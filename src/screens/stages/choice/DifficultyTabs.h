#pragma once

#include <functional>
#include <vector>

#include "platform/object/Event.h"
#include "stages/DifficultState.h"

class Difficult;

/// The three difficulties of a battle: each opens when the one before it was won.
class DifficultyTabs : public Component {
public:
    /// What the player has reached in the stage that is shown.
    struct Progress {
        std::function<bool(DifficultState)> hasCleared;
        std::function<bool(DifficultState)> hasUnlocked;
        std::function<void(DifficultState)> setUnlocked;
    };

    /// In the order of DifficultState.
    std::vector<Ref<Difficult>> Difficults;

    /// A tab was chosen, by the player or from code.
    Event<DifficultState> Chosen;

    /// Locks what isn't open yet, shows what has just opened, and returns the hardest that is open.
    DifficultState SetLocks(const Progress& progress);
    void Select(DifficultState difficulty);
};
