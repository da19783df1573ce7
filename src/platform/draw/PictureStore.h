#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "platform/draw/Atlas.h"
#include "platform/draw/PictureEntry.h"

/// Loads pictures on worker threads and puts them into the atlas. Lives as long as the renderer.
class PictureStore {
    using Clock = std::chrono::steady_clock;
    using Duration = Clock::duration;

public:
    /// Without a window nothing is loaded before a picture of the screen is taken.
    PictureStore(Atlas& newAtlas, bool newLoadsAhead);
    ~PictureStore();
    PictureStore(const PictureStore&) = delete;
    PictureStore& operator=(const PictureStore&) = delete;

    /// None while nothing can be drawn.
    static PictureStore* Current();

    bool LoadsAhead() const { return loadsAhead; }

    /// True when it can be drawn now; asks for it otherwise. The program's own drawings are waited for.
    bool Use(PictureEntry& entry);
    /// It is drawn that many times its natural size, and may need more pixels.
    static void Enlarge(PictureEntry& entry, float times);
    void Ask(PictureEntry& entry);
    /// True when it can be drawn at once; asks for it otherwise, and never waits.
    bool IsThere(PictureEntry& entry);
    void WaitFor(PictureEntry& entry, Clock::time_point end = Clock::time_point::max());

    /// Takes over what has arrived; once a frame. Pictures are loaded for this many window pixels a layout unit, and
    /// loaded again when it has changed for good.
    void Frame(float newDensity, bool forGood = false);
    bool IsLoading() const { return waiting > 0; }
    /// How many pictures have come in so far.
    long Arrived() const { return arrived; }
    void WaitForAll();

    /// How often one was not there since the last time it was asked.
    int TakeMissing() { return std::exchange(missing, 0); }

    void BeginScene();
    /// What was drawn since then, each once.
    const std::vector<PictureEntry*>& UsedInScene() const { return usedInScene; }

private:
    struct Job {
        PictureEntry* entry;
        float density;
    };
    struct Result {
        Job job;
        LoadedPicture picture;
    };

    float DensityFor(const PictureEntry& entry) const;
    void Work();
    void Start(PictureEntry& entry);
    /// What is seen comes before what was only asked for.
    void Hurry(const PictureEntry& entry);
    void TakeOver(Result& result);
    /// False when none has come until then.
    bool TakeOverArrived(Clock::time_point end = Clock::time_point::max());

    Atlas& atlas;
    bool loadsAhead;
    float density = 1;
    int steadyFrames = 0;
    Duration patience{};  // left in this frame for pictures that are late
    int waiting = 0;
    long arrived = 0;
    int missing = 0;
    int scene = 0;
    std::vector<PictureEntry*> usedInScene;

    std::mutex mutex;
    std::condition_variable jobsChanged;
    std::condition_variable resultsChanged;
    std::deque<Job> jobs;
    std::vector<Result> results;
    bool ending = false;
    std::vector<std::thread> workers;
};
