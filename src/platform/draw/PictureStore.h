#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "platform/draw/Atlas.h"
#include "platform/draw/PictureEntry.h"

/// Loads pictures on worker threads and puts them into the atlas. Lives as long as the renderer.
class PictureStore {
public:
    explicit PictureStore(Atlas& newAtlas);
    ~PictureStore();
    PictureStore(const PictureStore&) = delete;
    PictureStore& operator=(const PictureStore&) = delete;

    /// None while nothing can be drawn.
    static PictureStore* Current();

    /// True when it can be drawn now; asks for it otherwise. The program's own drawings are waited for.
    bool Use(PictureEntry& entry);
    void Ask(PictureEntry& entry);
    void WaitFor(PictureEntry& entry);

    /// Takes over what has arrived; once a frame. Pictures are loaded for this many window pixels a layout unit, and
    /// loaded again when it has changed for good.
    void Frame(float newDensity, bool forGood = false);
    bool IsLoading() const { return waiting > 0; }
    /// How many pictures have come in so far.
    long Arrived() const { return arrived; }
    void WaitForAll();

private:
    struct Job {
        PictureEntry* entry;
        float density;
    };
    struct Result {
        Job job;
        LoadedPicture picture;
    };

    void Work();
    void Start(PictureEntry& entry);
    void TakeOver(Result& result);
    bool TakeOverArrived(bool wait);

    Atlas& atlas;
    float density = 1;
    int steadyFrames = 0;
    int waiting = 0;
    long arrived = 0;

    std::mutex mutex;
    std::condition_variable jobsChanged;
    std::condition_variable resultsChanged;
    std::deque<Job> jobs;
    std::vector<Result> results;
    bool ending = false;
    std::vector<std::thread> workers;
};
