/*
 * Owns the one device that everything is drawn with: the window, SDL's renderer and the atlas,
 * store, batch and painter built on it. It opens either visibly or, for the first picture asked
 * for, hidden, and stays until it is closed. DrawFrame and TakePicture share DrawEverything; the
 * one presents the result in the window, the other sends it into a texture, reads it back and then
 * restores the window's size. Statistics are kept outside the device and describe the last
 * drawing.
 */
#include "platform/draw/Renderer.h"

#include <SDL.h>

#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/draw/Batch.h"
#include "platform/draw/Camera.h"
#include "platform/draw/DrawList.h"
#include "platform/draw/DriverTime.h"
#include "platform/draw/Fonts.h"
#include "platform/draw/Painter.h"
#include "platform/draw/PictureStore.h"
#include "platform/draw/ScenePictures.h"
#include "platform/draw/Screen.h"
#include "platform/draw/View.h"
#include "platform/draw/WholeWindow.h"
#include "platform/object/Scenes.h"

namespace {

constexpr float kShareOfDesktop = 0.94f;  // leaves room for the window's title
constexpr int kMostRounds = 8;            // pictures may ask for more pictures

struct Device {
    // False for a device that was opened just to take pictures; DrawFrame and CloseWindow leave
    // such a one alone.
    bool visible = false;
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    // Kept for the next picture of the same size; SDL frees it together with the renderer.
    SDL_Texture* picture = nullptr;  // what pictures of the screen are drawn into
    std::unique_ptr<Atlas> atlas;
    std::unique_ptr<PictureStore> store;
    std::unique_ptr<ScenePictures> scenes;
    std::unique_ptr<Batch> batch;
    std::unique_ptr<Painter> painter;
};
std::optional<Device> device;
Renderer::Statistics statistics;

/// A portrait window as high as the desktop allows.
SDL_Rect WindowPlace() {
    // These numbers stand if SDL can't tell the desktop's size.
    SDL_Rect desktop{0, 0, 540, 1140};
    SDL_GetDisplayUsableBounds(0, &desktop);
    const float height = std::min(static_cast<float>(desktop.h) * kShareOfDesktop, View::kLayout.y);
    // Keeps the layout's proportions unless the desktop is narrower than that.
    const float width = std::min(height * View::kLayout.x / View::kLayout.y, static_cast<float>(desktop.w));
    return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(width), static_cast<int>(height)};
}

void ShowIcon(SDL_Window* window) {
    Pixels icon = LoadPixels(Folders::Assets() / "ui/window-icon.svg");
    // The surface borrows the icon's pixels, so `icon` has to outlive it. SDL_SetWindowIcon makes
    // its own copy, so both can go afterwards.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.data.data(), icon.width, icon.height, 32,
                                                              icon.width * 4, SDL_PIXELFORMAT_ABGR8888);
    if (surface) SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

/// Loads the graphics driver, which stays while windows come and go.
bool LoadDriver(const char* isNewWay) {
    // Set first, because SDL reads the hint while it loads the driver.
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, isNewWay);
    return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && SDL_GL_LoadLibrary(nullptr) == 0;
}

/// The new way to the driver shows noise on a screen of 16-bit colours.
bool HasFewColours() {
    SDL_DisplayMode screen;
    return SDL_GetDesktopDisplayMode(0, &screen) == 0 && SDL_BITSPERPIXEL(screen.format) < 24;
}

bool Open(const std::string& title, bool visible) {
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");  // starts sooner than "opengl" and takes less memory
    if (!visible) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    // The new way is tried first. If it fails or doesn't suit the screen, the video part is shut
    // down, so that the second try starts afresh with the other hint.
    if (!LoadDriver("1") || HasFewColours()) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        // Going on is possible when just the graphics library failed to load but video runs;
        // whether a renderer can be made is then decided below.
        if (!LoadDriver("0") && !SDL_WasInit(SDL_INIT_VIDEO)) return false;
    }
    // SDL can fall back to drawing without a screen by itself. That is accepted for a window only
    // when a hint asked for it.
    if (visible && !SDL_GetHint(SDL_HINT_VIDEODRIVER) && SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) {
        SDL_SetError("there is no screen");
        return false;
    }
    // Filled apart from `device`, which stays empty when something below fails.
    Device made;
    made.visible = visible;
    const SDL_Rect place = visible ? WindowPlace() : SDL_Rect{0, 0, 540, 1140};
    made.window = SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h,
                                   visible ? SDL_WINDOW_RESIZABLE : SDL_WINDOW_HIDDEN);
    SDL_StopTextInput();  // it begins by itself, and an input method would keep what is typed beside the fields
    if (visible) ShowIcon(made.window);
    // A window keeps pace with the screen; hidden pictures needn't wait for it.
    const unsigned pace = visible ? SDL_RENDERER_PRESENTVSYNC : 0;
    made.renderer = SDL_CreateRenderer(made.window, -1, SDL_RENDERER_TARGETTEXTURE | pace);
    if (!made.renderer) return false;
    SDL_RendererInfo info;
    SDL_GetRendererInfo(made.renderer, &info);
    // The order matters: each of these takes a reference to one made before it. They lie on the
    // heap, so the references stay good when `made` is moved into `device`.
    made.atlas = std::make_unique<Atlas>(*made.renderer, BlendsPremultiplied(*made.renderer));
    made.store = std::make_unique<PictureStore>(*made.atlas, visible);
    made.scenes = std::make_unique<ScenePictures>(*made.store);
    made.batch = std::make_unique<Batch>(*made.renderer, *made.atlas);
    made.painter = std::make_unique<Painter>(*made.batch);
    device = std::move(made);
    Log::Debug("Drawing with {}", info.name);
    return true;
}

bool OpenOrReport(const std::string& title, bool visible) {
    // An open device is kept whatever its kind, so a hidden one has to be closed before a window
    // can open.
    if (device || Open(title, visible)) return true;
    Log::Error("Nothing can be drawn: {}", SDL_GetError());
    return false;
}

void DrawEverything(bool forGood) {
    // Both clocks are read at the start and again at the end; the driver's part is taken off the
    // total. Of 5 ms in all with 2 in the driver, 3 are our own.
    const double begin = ThreadMilliseconds();
    const double driver = InDriver::Milliseconds();
    Batch& batch = *device->batch;
    batch.submissions = batch.cornerCount = 0;
    device->atlas->NextFrame();
    device->store->Frame(View::Scale(), forGood);

    const Colour background = Camera::Main() ? Camera::Main()->background : Colour{0, 0, 0, 1};
    // Clamped first, since a float outside the byte's range has no defined result when cast.
    const auto byte = [](float share) { return static_cast<Uint8>(std::clamp(share, 0.0f, 1.0f) * 255); };
    SDL_SetRenderDrawColor(device->renderer, byte(background.r), byte(background.g), byte(background.b), 255);
    {
        const InDriver inDriver;
        SDL_RenderClear(device->renderer);
    }
    statistics.drawables = DrawList::Draw(*device->painter);
    // Sends off what is still in the batch, before the counters and clocks are read.
    batch.Flush();

    statistics.missing = device->store->TakeMissing();
    statistics.submissions = batch.submissions;
    statistics.corners = batch.cornerCount;
    statistics.driverMilliseconds = InDriver::Milliseconds() - driver;
    statistics.ownMilliseconds = ThreadMilliseconds() - begin - statistics.driverMilliseconds;
}

// Lets what depends on the window's size follow View::SetWindow at once instead of on the next
// frame.
void FitScreens() {
    for (Screen* screen : Scenes::FindShown<Screen>()) screen->OnFrame();
    for (WholeWindow* cover : Scenes::FindShown<WholeWindow>()) cover->OnFrame();
}

void DrawIntoPicture(int width, int height) {
    int oldWidth = 0;
    int oldHeight = 0;
    // Without a texture the old size stays 0 x 0, so the first call makes one.
    if (device->picture) SDL_QueryTexture(device->picture, nullptr, nullptr, &oldWidth, &oldHeight);
    if (oldWidth != width || oldHeight != height) {
        if (device->picture) SDL_DestroyTexture(device->picture);
        device->picture =
            SDL_CreateTexture(device->renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_TARGET, width, height);
    }
    SDL_SetRenderTarget(device->renderer, device->picture);
}

Pixels ReadPixels(int width, int height) {
    Pixels pixels(width, height);
    SDL_RenderReadPixels(device->renderer, nullptr, SDL_PIXELFORMAT_ABGR8888, pixels.data.data(), width * 4);
    // Blending can leave any alpha in the target; the picture is to be opaque.
    for (std::uint32_t& pixel : pixels.data) pixel |= 0xFF000000;
    return pixels;
}

}  // namespace

bool Renderer::OpenWindow(const std::string& title) {
    return OpenOrReport(title, true);
}

void Renderer::CloseWindow() {
    if (device && device->visible) Close();
}

void Renderer::Close() {
    if (!device) return;
    // Glyphs, store and atlas go while the renderer still exists; the store goes before the atlas
    // it was built on.
    Fonts::ForgetGlyphs();
    device->store.reset();
    device->atlas.reset();
    SDL_DestroyRenderer(device->renderer);
    SDL_DestroyWindow(device->window);
    SDL_FlushEvent(SDL_WINDOWEVENT);  // what it still had to say is for no other window
    device.reset();
}

SDL_Window* Renderer::Window() {
    return device ? device->window : nullptr;
}
int Renderer::ScreenRate() {
    SDL_DisplayMode screen;
    const int display = Window() ? SDL_GetWindowDisplayIndex(Window()) : -1;
    const bool isKnown = display >= 0 && SDL_GetCurrentDisplayMode(display, &screen) == 0 && screen.refresh_rate > 0;
    // A screen that reports 24 counts as 30.
    return isKnown ? std::max(screen.refresh_rate, 30) : 60;
}

bool Renderer::IsReadyFor(const std::string& scene) {
    // Without a window no scene has to wait: TakePicture waits for its pictures itself.
    if (!device || !device->visible) return true;
    device->store->Frame(View::Scale());
    return device->scenes->Prepare(scene);
}

void Renderer::DrawFrame(bool isSeen) {
    if (!device || !device->visible) return;
    int width = 0;
    int height = 0;
    // Asked on each frame, so a resized window is followed without handling its events here.
    SDL_GetRendererOutputSize(device->renderer, &width, &height);
    View::SetWindow(width, height);
    DrawEverything(false);
    device->scenes->Note();
    if (!isSeen) return;
    const double driver = InDriver::Milliseconds();
    {
        const InDriver inDriver;
        SDL_RenderPresent(device->renderer);
    }
    // DrawEverything has already closed its sums, so presenting is added here.
    statistics.driverMilliseconds += InDriver::Milliseconds() - driver;
}

Pixels Renderer::TakePicture(int width, int height) {
    if (!OpenOrReport("", false)) return {};
    // Kept to be put back at the end, as taking a picture changes the size for the whole View.
    const Vec2 window = View::WindowSize();
    DrawIntoPicture(width, height);
    View::SetWindow(width, height);
    FitScreens();
    // Pictures may also arrive while others are drawn, too late for what came before them.
    long seen = 0;
    // If Arrived goes from 5 to 8 during the first round, a second one draws with all 8; if it
    // then stays at 8, that drawing was complete and the loop ends. The limit stops pictures that
    // keep asking for more.
    for (int round = 0; round < kMostRounds && (round == 0 || seen != device->store->Arrived()); ++round) {
        seen = device->store->Arrived();
        DrawEverything(true);
        device->store->WaitForAll();
    }
    // Has to come before the target is set back, because it reads from whatever is the current
    // target.
    Pixels picture = ReadPixels(width, height);
    SDL_SetRenderTarget(device->renderer, nullptr);
    View::SetWindow(static_cast<int>(window.x), static_cast<int>(window.y));
    FitScreens();
    return picture;
}

bool Renderer::SavePicture(const std::filesystem::path& file, int width, int height) {
    return SavePng(TakePicture(width, height), file);
}

const Renderer::Statistics& Renderer::LastStatistics() {
    return statistics;
}
