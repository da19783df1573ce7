#pragma once

#include <filesystem>
#include <string>

#include "platform/draw/Pixels.h"

struct SDL_Window;

/// The window and the way to the graphics driver. Without a window the first picture that is asked for opens it unseen.
namespace Renderer {

/// False when there is no screen.
bool OpenWindow(const std::string& title);
void CloseWindow();
/// Also what has drawn pictures without a window: it stays open for the next one.
void Close();
SDL_Window* Window();

/// Frames a second of the screen with the window; 60 where none says so.
int ScreenRate();

/// Asked once a frame before a scene opens: true when its pictures are there, or have taken too long.
bool IsReadyFor(const std::string& scene);

/// Draws everything that is shown into the window, if there is one. What isn't to be seen only asks for its pictures.
void DrawFrame(bool isSeen);

/// The same as a picture, when everything in it has loaded.
Pixels TakePicture(int width = 540, int height = 1140);
/// As PNG; false when it could not be written.
bool SavePicture(const std::filesystem::path& file, int width = 540, int height = 1140);

struct Statistics {
    int submissions = 0;
    int corners = 0;
    int drawables = 0;
    int missing = 0;  // pictures that were still loading
    // Working time of the main thread.
    double ownMilliseconds = 0;     // collecting, sorting, laying out text, filling the batches
    double driverMilliseconds = 0;  // inside the graphics library
};
const Statistics& LastStatistics();

}  // namespace Renderer
