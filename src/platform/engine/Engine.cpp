#include "platform/engine/Engine.h"

#include <malloc.h>

#include <chrono>
#include <csignal>
#include <utility>

#include "platform/Clock.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Renderer.h"
#include "platform/engine/SceneLoading.h"
#include "platform/input/Input.h"
#include "platform/object/ObjectLife.h"
#include "platform/object/Routines.h"
#include "platform/object/SceneRoots.h"
#include "platform/object/Time.h"
#include "platform/overlap/Overlaps.h"
#include "platform/sound/Sound.h"
#include "platform/ui/Layout.h"
#include "platform/web/Web.h"

namespace {

using RealClock = std::chrono::steady_clock;

constexpr int kFramesPerSecond = 60;
constexpr auto kPausedFrameTime = std::chrono::milliseconds(100);
constexpr auto kHeldUpFrameTime = std::chrono::milliseconds(2);  // nothing is drawn while a scene's pictures load
/// For what the game has sent last.
constexpr auto kPatienceAtEnd = std::chrono::seconds(2);

/// Between two frames: the computer slept, or somebody has set its clock. Then a pause is over.
constexpr auto kJump = std::chrono::minutes(1);

constexpr int kLargeBlock = 256 * 1024;     // pictures on their way to the textures: their memory is given back at once
constexpr int kHeaps = 2;                   // shared by all threads: most of them hardly need any memory
constexpr int kKeptFree = 4 * 1024 * 1024;  // what a frame gives back, the next one needs again

bool isQuitting = false;
bool isPaused = false;
bool isSceneNew = false;
RealClock::time_point lastFrame;
RealClock::time_point nextFrame;
DateTime lastMoment;

/// As long as one or several frames of the screen: any other would be seen for an uneven time. A little less, since the
/// screen sets the pace.
RealClock::duration FrameTime() {
    const int rate = Renderer::ScreenRate();
    const int screenFrames = std::max(1, (rate + 1) / kFramesPerSecond);  // some say 59, 119 or 143
    return std::chrono::duration_cast<RealClock::duration>(std::chrono::duration<double>(0.99 * screenFrames / rate));
}

RealClock::duration Pace() {
    if (isPaused) return kPausedFrameTime;
    return SceneLoading::IsHeldUp() ? RealClock::duration(kHeldUpFrameTime) : FrameTime();
}

/// Without a screen that holds up the drawing, or behind another window, the game would run as fast as it can.
void RestUntil(RealClock::time_point end) {
    while (Web::WaitForAnswer(std::chrono::duration<float>(end - RealClock::now()).count())) {
        Web::Deliver();
        ObjectLife::RunStarts();
        Routines::RunAnswered();
        if (RealClock::now() > end) return;
    }
}

/// Writing to a connection that the other side has closed is a failed request, not the program's end.
void IgnoreClosedConnections() {
    std::signal(SIGPIPE, SIG_IGN);
}

/// Who closes the terminal that the game was started from closes the game as by its cross.
void HearTerminalClose() {
    const auto previous = std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
    if (previous == SIG_IGN) std::signal(SIGHUP, SIG_IGN);  // nohup
}

/// No window event tells that the computer slept, and its steady clock stands still meanwhile.
void NoticeSleep() {
    const DateTime now = Clock::UtcNow();
    if (std::chrono::abs(now - std::exchange(lastMoment, now)) < kJump) return;
    Web::ForgetConnections();
    if (isPaused) return;
    Engine::SetPaused(true);
    Engine::SetPaused(false);
}

void AwaitLastAnswers() {
    const auto end = RealClock::now() + kPatienceAtEnd;
    while (Web::IsBusy() && RealClock::now() < end) {
        Web::WaitForAnswer(0.1f);
        Engine::Frame(0);
    }
}

}  // namespace

void Engine::Start(const Options& options) {
    mallopt(M_ARENA_MAX, kHeaps);
    mallopt(M_MMAP_THRESHOLD, kLargeBlock);
    mallopt(M_TRIM_THRESHOLD, kKeptFree);
    IgnoreClosedConnections();
    isQuitting = options.window && !Renderer::OpenWindow(options.title);
    if (options.window) HearTerminalClose();
    isPaused = isSceneNew = false;
    lastFrame = nextFrame = RealClock::now();
    lastMoment = Clock::UtcNow();
    Time::SetScale(1);
    SceneRoots::Start();
}

void Engine::Frame(double realSeconds) {
    if (SceneLoading::IsHeldUp()) {
        isSceneNew = SceneLoading::RunPending();
        return;
    }
    NoticeSleep();
    Time::Advance(realSeconds);
    // Touches that came while a scene was loading were meant for the last one.
    const bool isFirstOfScene = std::exchange(isSceneNew, false);
    if (isFirstOfScene)
        Input::Skip();
    else
        Input::Frame();
    Web::Deliver();
    Overlaps::Step();
    ObjectLife::RunStarts();
    ObjectLife::RunFrames();
    Routines::RunDue();
    Tweens::Step();
    Animators::Step();
    Sound::Frame();
    ObjectLife::RunRemovals();
    Layout::Frame();
    // A new scene is seen a frame later: then its labels are filled, and what a near server has answered is there.
    if (!isPaused) Renderer::DrawFrame(!isFirstOfScene);
    Routines::RunEndOfFrame();
    isSceneNew = SceneLoading::RunPending();
}

void Engine::FrameAtPace() {
    const auto begin = RealClock::now();
    const std::chrono::duration<double> passed = begin - std::exchange(lastFrame, begin);
    Frame(isPaused ? 0 : passed.count());
    // A late frame doesn't put off those that follow, and a new scene is seen at once.
    nextFrame = isSceneNew ? RealClock::now() : std::max(nextFrame + Pace(), begin);
    RestUntil(nextFrame);
}

void Engine::Run() {
    while (!isQuitting) FrameAtPace();
    SetPaused(true);
    AwaitLastAnswers();
}

void Engine::Quit() {
    isQuitting = true;
}
bool Engine::IsQuitting() {
    return isQuitting;
}
void Engine::SetPaused(bool paused) {
    if (paused == isPaused) return;  // a window that is minimised also says that it is hidden
    isPaused = paused;
    Sound::SetPaused(paused);
    ObjectLife::Pause(paused);
}
void Engine::Stop() {
    SceneRoots::Stop();
    Input::Reset();
    Tweens::Clear();
    Web::Stop();
    Sound::Stop();
    Renderer::CloseWindow();
}
