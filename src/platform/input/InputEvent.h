#pragma once

#include "platform/input/Input.h"

/// One thing that happened to the window's pointer or keys, on its way to the frame.
struct InputEvent {
    enum class Kind { Press, Move, Release, Wheel, Key, Text };

    Kind kind = Kind::Move;
    int touch = 0;
    Vec2 position;  // layout units
    float notches = 0;
    Key key = Key::None;
    std::string text;
    std::optional<int> caret;  // as in a KeyStroke
};

/// What the window reports since the last call. Closing and minimising it go to the engine.
std::vector<InputEvent> ReadWindowEvents();
