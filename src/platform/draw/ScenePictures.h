#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/draw/PictureStore.h"

/// Which pictures each scene shows in its first seconds, remembered from one start to the next. So they are there with
/// the scene's first frame.
class ScenePictures {
public:
    explicit ScenePictures(PictureStore& newStore) : store(newStore) {}

    /// Asked once a frame before a scene opens; true when its pictures are there or have taken too long. From then on
    /// what is drawn belongs to it.
    bool Prepare(const std::string& scene);
    /// After each frame of the scene.
    void Note();

private:
    using Entries = std::vector<PictureEntry*>;

    Entries& Known(const std::string& scene);

    PictureStore& store;
    std::map<std::string, Entries> known;
    std::string current;
    int framesWaited = 0;
    int framesToNote = 0;
};
