#pragma once

#include <chrono>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "platform/draw/PictureStore.h"

/// Which pictures each scene shows in its first seconds, remembered from one start to the next. So they are there with
/// the scene's first frame.
class ScenePictures {
public:
    explicit ScenePictures(PictureStore& newStore) : store(newStore) {}

    /// Asked until a scene may open: true when its pictures are there or have taken too long. From then on what is
    /// drawn belongs to it.
    bool Prepare(const std::string& scene);
    /// After each frame of the scene.
    void Note();

private:
    using Entries = std::vector<PictureEntry*>;

    Entries& Known(const std::string& scene);

    PictureStore& store;
    std::map<std::string, Entries> known;
    std::string current;
    std::optional<std::chrono::steady_clock::time_point> patience;  // none: nobody waits
    int framesToNote = 0;
};
