#pragma once

/// The two clocks that the frame advances: game time follows the time scale, real time does not.
namespace Time {

/// Seconds of game time in this frame: capped at 1/30 s, then multiplied by the time scale.
float Delta();
float RealDelta();
double Now();
double RealNow();
long FrameNumber();

float Scale();
/// 0 pauses the game; screens, requests and everything on real time go on. Every scene load sets it back to 1.
void SetScale(float scale);

/// Begins a frame; called by the engine.
void Advance(double realSeconds);

}  // namespace Time
