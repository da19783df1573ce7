#pragma once

/// The percentage that the title shows. It climbs by one step after another and never passes what the start has
/// reached.
struct LoadingCounter {
    /// Seconds that it stays at 100 before the way is open.
    static constexpr float TimerProgressCompleteDelay = 0.06f;

    float Timer = 0;
    float TimeInterval = 0.012f;
    float TimerProgressComplete = 0;
    int LoadingProgress = 0;
    int LoadingProgressMax = 0;

    /// One frame; true when the player may go on.
    bool Advance(float seconds) {
        Timer += seconds;
        if (Timer > TimeInterval) {
            Timer = 0;
            if (LoadingProgress < LoadingProgressMax) ++LoadingProgress;
            if (LoadingProgress >= 100) TimerProgressComplete += seconds;
        }
        return TimerProgressComplete > TimerProgressCompleteDelay;
    }
};
