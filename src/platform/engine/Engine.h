#pragma once

#include <string>

/// The program's frame and its window. Everything else of the platform is reached through its own header.
namespace Engine {

struct Options {
    std::string title = "Druvan";
    /// Without a window only rules and screens run, and nothing is drawn unless a picture is asked for.
    bool window = true;
};

void Start(const Options& options);
/// One frame, in the fixed order that the whole game relies on. Real seconds since the last one.
void Frame(double realSeconds);
/// A frame after the time that has really passed, then rest until the next one is due. What the server answers
/// meanwhile is worked on at once, so that no frame is lost between the requests of a chain.
void FrameAtPace();
/// Frames at the screen's pace until Quit is called or the window is closed. The program ends with a pause, and with
/// the answers to what was sent in it.
void Run();
void Quit();
bool IsQuitting();
/// The window was hidden or minimised, or is back. No time passes in a pause; requests still come in.
void SetPaused(bool paused);
/// Ends everything; tests start anew after it.
void Stop();

}  // namespace Engine
