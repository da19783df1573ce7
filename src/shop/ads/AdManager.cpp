/*
 * Plays one rewarded video at a time and pays through a callback. Once the service is initialised,
 * Listen subscribes to its events and Load fetches the first video. WatchFor either pays at once
 * or gives StartAdMovie a callback that checks its owner; the events then set isRewarded and lead
 * to EndVideo, and GiveReward uses the callback up. When a video ends, the next one is loaded.
 */
#include "shop/ads/AdManager.h"

#include <algorithm>
#include <utility>

#include "core/state/Values.h"
#include "platform/Log.h"
#include "platform/object/ClassInfo.h"
#include "platform/services/Advertisements.h"

SCENE_COMPONENT(AdManager)

namespace {

const std::string kRewardedUnit = "rewarded-video";
/// The reward may be told a little after the video was closed.
constexpr float kLateRewardSeconds = 1;
constexpr int kLongestPauseSteps = 6;  // 64 seconds between two tries to load

}  // namespace

void AdManager::OnCreate() {
    SingletonTool::OnCreate();
    if (IsInstance()) Object().Persist();
}

void AdManager::OnStart() {
    auto& events = Advertisements::On();
    events.initialised.Subscribe(*this, [this] {
        Listen();
        Load();
    });
    Advertisements::Initialise("");
}

void AdManager::Listen() {
    auto& events = Advertisements::On();
    events.loaded.Subscribe(*this, [this](Advertisements::Unit) { failedLoads = 0; });
    events.loadFailed.Subscribe(*this, [this](Advertisements::Unit, const std::string& reason) {
        Log::Info("no video could be loaded: {}", reason);
        failedLoads = std::min(failedLoads + 1, kLongestPauseSteps);
        // The first failure in a row waits 1 << 1 = 2 seconds, the second 4, the sixth and later
        // ones 64. A successful load starts the count again.
        AfterReal(static_cast<float>(1 << failedLoads), [this] { Load(); });
    });
    events.rewardReceived.Subscribe(*this, [this](Advertisements::Unit) { isRewarded = true; });
    events.hidden.Subscribe(*this, [this](Advertisements::Unit) { EndVideo(); });
    events.displayFailed.Subscribe(*this, [this](Advertisements::Unit, const std::string&) {
        isRewarded = false;
        EndVideo();
    });
}

void AdManager::Load() {
    Advertisements::Load(kRewardedUnit);
}

void AdManager::WatchFor(Component& owner, std::function<void()> reward) {
    auto* manager = Instance();
    if (!manager || DataStorageHandler::GetPremiumPass() || !manager->IsReadyAdMovie()) return reward();
    manager->StartAdMovie([present = Ref<Component>(&owner), reward = std::move(reward)] {
        if (present) reward();
    });
}

bool AdManager::IsReadyAdMovie() const {
    return Advertisements::IsReady(kRewardedUnit);
}

void AdManager::StartAdMovie(std::function<void()> newSuccess) {
    if (!IsReadyAdMovie()) return;
    // A timer left over from the video before would run GiveReward during this one, find
    // isRewarded false and throw the new callback away.
    lateReward.Stop();
    success = std::move(newSuccess);
    isPlaying = true;
    isRewarded = false;
    Advertisements::Show(kRewardedUnit);
}

void AdManager::EndVideo() {
    if (std::exchange(isPlaying, false)) {
        if (isRewarded)
            GiveReward();
        else
            lateReward = AfterReal(kLateRewardSeconds, [this] { GiveReward(); });
    }
    Load();
}

void AdManager::GiveReward() {
    // Taken out before the call, so that a reward which starts another video can store its own
    // callback in success.
    const auto reward = std::exchange(success, {});
    if (isRewarded && reward) reward();
}
