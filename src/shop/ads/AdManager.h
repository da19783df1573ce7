#pragma once

#include <functional>

#include "core/SingletonTool.h"

/// Keeps a rewarded video loaded and plays it when the player wants a reward for it. Lives as long as the program.
class AdManager : public SingletonTool<AdManager> {
public:
    void OnCreate() override;
    void OnStart() override;

    /// The way to every reward for a video: owners of the premium pass skip the video, and nobody goes without his
    /// reward because none could be loaded. Who closes a video early gets nothing, and neither does an owner who is
    /// gone.
    static void WatchFor(Component& owner, std::function<void()> reward);

    static bool IsPlaying() { return isInitialized() && Instance()->isPlaying; }
    bool IsReadyAdMovie() const;
    void StartAdMovie(std::function<void()> success);

private:
    void Listen();
    void Load();
    void EndVideo();
    void GiveReward();

    std::function<void()> success;
    /// Runs out while a reward may still be told.
    RoutineHandle lateReward;
    bool isPlaying = false;
    bool isRewarded = false;
    int failedLoads = 0;
};
