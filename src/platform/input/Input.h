#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Geometry.h"

enum class Key { None, Enter, Escape, Backspace, Delete, Left, Right, Home, End, H };

/// A key, or else what was typed or pasted, UTF-8.
struct KeyStroke {
    Key key = Key::None;
    std::string text;
    /// Only while an input method for Chinese puts the text together, each time anew: letters of it before the caret.
    std::optional<int> caret;
};

/// A finger on the screen. The mouse is touch 0, also in the frame in which it lets go.
struct Touch {
    int id = 0;
    Vec2 position;  // layout units, as Input::PointerPosition
    Vec2 pressPosition;
    Vec2 moved;            // since the last frame
    double pressTime = 0;  // real time
    bool wentDown = false;
    bool released = false;
};

/// What the player's hands do, to be asked in any frame. Points are in the layout of 1080 x 2280 with the origin in the
/// middle and y upward, whatever the size of the window.
namespace Input {

/// All fingers that are down, and those that were lifted in this frame.
const std::vector<Touch>& Touches();

/// The primary pointer: touch 0.
bool WentDown();
bool IsDown();
bool WasReleased();
Vec2 PointerPosition();
/// Where the pointer is in the dungeon.
Vec2 PointerWorld();
Vec2 PointerMoved();

bool WentDown(Key key);
/// All of this frame, in their order.
const std::vector<KeyStroke>& KeyStrokes();

/// Text comes only in between. The system puts its window for Chinese and Japanese signs beside the place.
void BeginTyping(Vec2 lowerLeft, Vec2 upperRight);
void EndTyping();

/// Reads what happened since the last frame and hands it to the screens; called by the engine.
void Frame();
/// Forgets what happened since the last frame and lifts all fingers.
void Skip();

// The same events from code, for tests and demonstrations: they take effect in the next frame.
void InjectPress(Vec2 position, int touch = 0);
void InjectMove(Vec2 position, int touch = 0);
void InjectRelease(Vec2 position, int touch = 0);
void InjectWheel(Vec2 position, float notches);
void InjectKey(Key key);
void InjectText(std::string_view text, std::optional<int> caret = {});

/// Forgets all touches and waiting events.
void Reset();

}  // namespace Input
