/*
 * Keeps pictures in the atlas at the density they are drawn with. Use and its relatives queue
 * jobs, workers draw and pack them, and TakeOver puts the results into the atlas on the thread
 * that calls Frame, Use or one of the waiting methods. The mutex guards the two queues and
 * `ending`; an entry's state, size and place are changed outside the workers, which read just what
 * tells them how to draw it. Frame comes before a frame's drawing, since it sets the density and
 * renews the patience.
 */
#include "platform/draw/PictureStore.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "platform/Log.h"

namespace {

constexpr unsigned kMostWorkers = 4;
constexpr int kSteadyFrames = 15;  // while a window is being resized, pictures keep their old density
constexpr auto kPatience = std::chrono::milliseconds(8);  // a frame may take that much longer when a picture is late
constexpr float kLowestDensity = 0.2f;
constexpr float kHighestDensity = 2;
constexpr int kMostEnlarged = 4;
constexpr float kLargestSide = 1200;  // of an enlarged picture, in pixels
constexpr float kUnnoticed = 0.75f;   // enlargement that needs no more pixels
constexpr float kSideOfLarge = 800;   // in natural pixels

PictureStore* current = nullptr;

// An exception that left a worker's function would end the program. The picture of one pixel
// counts as loaded and not as missing, so the error isn't followed by a second message.
DrawnPicture DrawSafely(const PictureEntry& original, float density) {
    try {
        return DrawPicture(original, density);
    } catch (const std::exception& error) {
        Log::Error("The picture \"{}\" can't be drawn: {}", original.address, error.what());
        return {Pixels(1, 1), {1, 1}};
    }
}

}  // namespace

PictureStore* PictureStore::Current() {
    return current;
}

PictureStore::PictureStore(Atlas& newAtlas, bool newLoadsAhead) : atlas(newAtlas), loadsAhead(newLoadsAhead) {
    current = this;
    // Leaves one core for the calling thread: 8 cores give 4 workers, 3 give 2, and an unknown
    // number, reported as 0, gives 1.
    const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, kMostWorkers + 1) - 1;
    for (unsigned i = 0; i < count; ++i)
        workers.emplace_back([this] {
            Work();
            SDL_TLSCleanup();  // the library keeps its last error for each thread
        });
}

// Entries outlive the store, so none may stay Loading, or a later store would not start it again.
// Workers still deliver what they have begun, which is why the results are reset after joining; by
// then no lock is needed.
PictureStore::~PictureStore() {
    current = nullptr;
    {
        const std::lock_guard lock(mutex);
        ending = true;
        for (const Job& job : jobs) job.entry->state = PictureEntry::State::Unasked;
        jobs.clear();
    }
    jobsChanged.notify_all();
    for (std::thread& worker : workers) worker.join();
    for (const Result& result : results) result.job.entry->state = PictureEntry::State::Unasked;
}

bool PictureStore::Use(PictureEntry& entry) {
    // The exchange lets an entry into the list at its first use in a scene and keeps later uses
    // out.
    if (std::exchange(entry.lastScene, scene) != scene) usedInScene.push_back(&entry);
    const bool there = atlas.Use(entry.place);
    const float wanted = DensityFor(entry);
    // Differences up to 2 percent are ignored. An outdated picture that is there is still drawn
    // until its successor arrives.
    const bool outdated = std::abs(entry.density - wanted) > wanted * 0.02f && steadyFrames >= kSteadyFrames;
    if (entry.state != PictureEntry::State::Loading && (!there || outdated)) {
        Start(entry);
        if (!there && !entry.source) WaitFor(entry);
    }
    // All late pictures of a frame share one patience: after a wait of 5 ms the next has 3 ms
    // left. When it is used up, the picture just moves to the front of the queue.
    if (!there && entry.state == PictureEntry::State::Loading && patience > Duration::zero()) {
        const auto begin = Clock::now();
        WaitFor(entry, begin + patience);
        patience -= Clock::now() - begin;
    } else if (!there) {
        Hurry(entry);
    }
    // Asked again, because waiting may have given the entry a new place.
    if (there || atlas.Use(entry.place)) return true;
    ++missing;
    return false;
}

// The number only grows, up to 4. From 1, 1.75 times changes nothing, while 1.8 gives 2, and so
// does 2.5.
void PictureStore::Enlarge(PictureEntry& entry, float times) {
    if (times <= static_cast<float>(entry.enlarged) + kUnnoticed) return;
    entry.enlarged = std::min(static_cast<int>(std::ceil(times - kUnnoticed)), kMostEnlarged);
}

// The limit for large sides holds back enlargement, not the plain density. At density 1 and 4
// times, a side of 500 gets 1200 / 500 = 2.4, and one of 2000 gets 1 instead of 0.6. An unknown
// size counts as 1.
float PictureStore::DensityFor(const PictureEntry& entry) const {
    const float side = std::max({entry.size.x, entry.size.y, 1.0f});
    return std::max(density, std::min(density * static_cast<float>(entry.enlarged), kLargestSide / side));
}

bool PictureStore::IsThere(PictureEntry& entry) {
    if (atlas.Use(entry.place)) return true;
    if (entry.state != PictureEntry::State::Loading) Start(entry);
    return false;
}

void PictureStore::BeginScene() {
    ++scene;
    usedInScene.clear();
    atlas.BeginScene();
}

void PictureStore::Ask(PictureEntry& entry) {
    if (entry.state == PictureEntry::State::Unasked) Start(entry);
}

// The entry must not be Loading already, or it would be queued and counted in `waiting` twice. The
// density is fixed here, even if it changes before a worker takes the job.
void PictureStore::Start(PictureEntry& entry) {
    entry.state = PictureEntry::State::Loading;
    ++waiting;
    {
        const std::lock_guard lock(mutex);
        jobs.push_back({&entry, DensityFor(entry)});
    }
    jobsChanged.notify_one();
}

void PictureStore::Hurry(const PictureEntry& entry) {
    const std::lock_guard lock(mutex);
    const auto job = std::ranges::find(jobs, &entry, &Job::entry);
    // The others keep their order: A B C becomes C A B. A job that a worker has already taken is
    // no longer found.
    if (job != jobs.end()) std::rotate(jobs.begin(), job, job + 1);
}

// Other pictures that arrive meanwhile are taken over too, so the loop goes on until this one has
// come or the time is up.
void PictureStore::WaitFor(PictureEntry& entry, Clock::time_point end) {
    Ask(entry);
    Hurry(entry);
    while (entry.state == PictureEntry::State::Loading && TakeOverArrived(end)) {
    }
}

void PictureStore::WaitForAll() {
    while (waiting > 0) TakeOverArrived();
}

void PictureStore::Frame(float newDensity, bool forGood) {
    newDensity = std::clamp(newDensity, kLowestDensity, kHighestDensity);
    // Any change of density starts the count anew, unless it is for good.
    steadyFrames = forGood ? kSteadyFrames : newDensity == density ? steadyFrames + 1 : 0;
    density = newDensity;
    patience = kPatience;
    TakeOverArrived(Clock::now());
}

bool PictureStore::TakeOverArrived(Clock::time_point end) {
    std::vector<Result> arrived;
    {
        std::unique_lock lock(mutex);
        resultsChanged.wait_until(lock, end, [this] { return !results.empty(); });
        // Swapped out under the lock and taken over after it, so workers can deliver while the
        // atlas is filled.
        arrived.swap(results);
    }
    for (Result& result : arrived) TakeOver(result);
    return !arrived.empty();
}

void PictureStore::TakeOver(Result& result) {
    PictureEntry& entry = *result.job.entry;
    --waiting;
    ++arrived;
    entry.state = PictureEntry::State::Ready;
    entry.size = result.picture.size;
    entry.filled = result.picture.filled;
    entry.density = result.job.density;
    const Pixels& pixels = result.picture.pixels;
    const auto side = static_cast<float>(std::max(pixels.width, pixels.height));
    // Compared at the density of the job: at 0.5, a side above 400 pixels counts as large.
    atlas.Expect(waiting);
    entry.place = atlas.AddPacked(pixels, side > kSideOfLarge * entry.density);
    if (result.picture.missing && !entry.reported) Log::Warning("The picture \"{}\" is missing", entry.address);
    entry.reported = entry.reported || result.picture.missing;
}

void PictureStore::Work() {
    std::vector<Job> together;
    while (true) {
        {
            std::unique_lock lock(mutex);
            jobsChanged.wait(lock, [this] { return ending || !jobs.empty(); });
            if (ending) return;
            // A figure and its rim are drawn once.
            const auto isSame = [first = jobs.front()](const Job& job) {
                return &job.entry->Original() == &first.entry->Original() && job.density == first.density;
            };
            together.clear();
            std::ranges::copy_if(jobs, std::back_inserter(together), isSame);
            std::erase_if(jobs, isSame);
        }
        const DrawnPicture drawn = DrawSafely(together.front().entry->Original(), together.front().density);
        for (const Job& job : together) {
            // Each call gets its own copy of the drawing, so one variant's changes don't reach the
            // next.
            LoadedPicture picture = FinishPicture(*job.entry, drawn, job.density);
            picture.pixels = atlas.Pack(picture.pixels);
            {
                const std::lock_guard lock(mutex);
                // Delivered one by one, so a picture that is waited for needn't wait for the rest
                // of its group.
                results.push_back({job, std::move(picture)});
            }
            resultsChanged.notify_one();
        }
    }
}
