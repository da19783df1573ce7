#pragma once

#include <functional>

class SceneObject;

/// How every box of the game comes and goes, also while the game is paused.
namespace PopupMotion {

inline constexpr float kOpenSeconds = 0.3f;
inline constexpr float kCloseSeconds = 0.5f;  // until a closed box is gone

/// Grows it from nothing, a little beyond its size and back.
void Open(SceneObject& panel, std::function<void()> then = {});
/// Shrinks it to nothing. From now on nothing on it can be tapped.
void Close(SceneObject& panel, std::function<void()> then = {});

}  // namespace PopupMotion
