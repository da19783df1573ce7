#pragma once

/// How far the level slider goes: up to what the player can pay. Once it was moved back, it stops a level earlier until
/// it is pressed again.
struct LevelChoice {
    int level = 1;
    /// The next break-through.
    int cap = 10;
    int payable = 1;
    bool is_first_time_click = false;

    int Allow(int wish, int now);
};
