/*
 * Keeps a text file of picture addresses for each scene, so that the next start knows what to wait
 * for. Prepare is asked repeatedly until it returns true, which names the current scene and starts
 * a countdown of frames. Note runs that countdown down, and at its end merges what was used with
 * the earlier list and writes it.
 */
#include "platform/draw/ScenePictures.h"

#include <filesystem>
#include <fstream>

#include "platform/Folders.h"

namespace {

constexpr auto kLongestWait = std::chrono::milliseconds(250);
constexpr int kNotedFrames = 150;  // from the scene's first one

std::filesystem::path FileOf(const std::string& scene) {
    return Folders::Cache() / "scene-pictures" / (scene + ".txt");
}

}  // namespace

ScenePictures::Entries& ScenePictures::Known(const std::string& scene) {
    const auto [found, isNew] = known.try_emplace(scene);
    if (!isNew) return found->second;
    std::ifstream file(FileOf(scene));
    for (std::string address; std::getline(file, address);)
        if (Pictures::Exists(address)) found->second.push_back(EntryOf(Picture(address)));
    return found->second;
}

bool ScenePictures::Prepare(const std::string& scene) {
    const auto now = std::chrono::steady_clock::now();
    if (!patience) {
        patience = now + kLongestWait;
        store.BeginScene();
    }
    bool areThere = true;
    // The store is asked first, so that each entry is asked for even after one was found missing.
    for (PictureEntry* entry : Known(scene)) areThere = store.IsThere(*entry) && areThere;
    if (!areThere && now < *patience) return false;
    patience.reset();
    current = scene;
    framesToNote = kNotedFrames;
    return true;
}

void ScenePictures::Note() {
    // Zero means that nothing is left to note; otherwise only the frame that brings the count to
    // zero goes on.
    if (framesToNote == 0 || --framesToNote > 0) return;
    Entries shown = store.UsedInScene();
    std::erase_if(shown, [](const PictureEntry* entry) { return entry->made != nullptr; });
    Entries& before = Known(current);
    // A scene doesn't show the same each time: what it showed earlier is kept as well, until others take its place.
    const std::size_t most = shown.size() + shown.size() / 2;
    // With 10 pictures shown, up to 5 earlier ones are added.
    for (PictureEntry* entry : before)
        if (shown.size() < most && std::ranges::find(shown, entry) == shown.end()) shown.push_back(entry);
    if (shown == before) return;
    before = std::move(shown);
    std::error_code ignored;
    std::filesystem::create_directories(FileOf(current).parent_path(), ignored);
    std::ofstream file(FileOf(current));
    for (const PictureEntry* entry : before) file << entry->address << '\n';
}
