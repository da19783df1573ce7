/*
 * Answers requests for pictures and texts on a later frame. Each load call puts an entry with its
 * owner, frame and handler into one shared queue. Deliver goes through that queue, discards what
 * is no longer wanted, calls the handlers of what is ready and keeps the rest for the next round.
 */
#include "platform/assets/Assets.h"

#include <fstream>
#include <iterator>
#include <optional>
#include <vector>

#include "platform/Folders.h"
#include "platform/Guarded.h"
#include "platform/Log.h"
#include "platform/draw/Pictures.h"
#include "platform/object/Time.h"

class AssetQueue {
public:
    static AssetRequest Add(Component& owner, std::function<void()> handOver, std::function<bool()> isThere = {}) {
        // The queue holds the flag and the request only watches it, so Drop does nothing once the
        // entry is gone.
        const auto isWanted = std::make_shared<bool>(true);
        waiting.push_back({&owner, isWanted, Time::FrameNumber(), std::move(isThere), std::move(handOver)});
        AssetRequest request;
        request.isWanted = isWanted;
        return request;
    }

    static void Deliver() {
        // The list is taken out first, since handlers may ask for more; their entries land in the
        // new list.
        for (Entry& entry : std::exchange(waiting, {})) {
            if (!*entry.isWanted || !entry.owner) continue;
            // Asked for in frame 12, it is handed over in frame 13 at the earliest. Without
            // isThere, as for texts, the frame alone decides.
            if (entry.askedIn < Time::FrameNumber() && (!entry.isThere || entry.isThere()))
                Guarded("The handler of an asset", entry.handOver);
            else
                waiting.push_back(std::move(entry));
        }
    }

    static void Clear() { waiting.clear(); }

private:
    struct Entry {
        Ref<Component> owner;
        std::shared_ptr<bool> isWanted;
        long askedIn;
        std::function<bool()> isThere;
        std::function<void()> handOver;
    };
    static inline std::vector<Entry> waiting;
};

namespace {

// Empty only if the file can't be opened; an empty file gives an empty text.
std::optional<std::string> ReadText(const std::string& address) {
    std::ifstream stream(Folders::Assets() / address, std::ios::binary);
    if (!stream) return {};
    return std::string{std::istreambuf_iterator<char>(stream), {}};
}

void Fail(const std::string& address, const Assets::Failure& failed) {
    Log::Warning("There is no asset \"{}\"", address);
    if (failed) failed();
}

}  // namespace

void AssetRequest::Drop() {
    if (const auto wanted = isWanted.lock()) *wanted = false;
}

AssetRequest Assets::LoadPicture(Component& owner, const std::string& address, std::function<void(Picture)> done) {
    const Picture picture(address);
    Pictures::Prepare(picture);
    return AssetQueue::Add(
        owner, [picture, done = std::move(done)] { done(picture); }, [picture] { return picture.IsLoaded(); });
}

AssetRequest Assets::LoadText(Component& owner, const std::string& address,
                              std::function<void(const std::string&)> done, Failure failed) {
    // The file is read at delivery, so a dropped request costs no reading.
    return AssetQueue::Add(owner, [address, done = std::move(done), failed = std::move(failed)] {
        if (const auto text = ReadText(address))
            done(*text);
        else
            Fail(address, failed);
    });
}

void Assets::Deliver() {
    AssetQueue::Deliver();
}
void Assets::Clear() {
    AssetQueue::Clear();
}
