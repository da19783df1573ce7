/*
 * Works out a curve's value at a time, and finds figures' clips by asking the added sources and
 * keeping the answers.
 */
#include "platform/animation/Clip.h"

#include <map>

#include "platform/Log.h"

// Holds the first value before the first key and the last one after the last. With "0:0 0.3:1" and
// linear ease, 0.15 gives 0.5.
float ClipCurve::At(float time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().at) return keys.front().value;
    for (std::size_t i = 1; i < keys.size(); ++i) {
        const Key &from = keys[i - 1], &to = keys[i];
        if (time < to.at)
            return from.value + (to.value - from.value) * Eased(ease, (time - from.at) / (to.at - from.at));
    }
    return keys.back().value;
}

namespace {

std::vector<Clips::Source>& Sources() {
    static std::vector<Clips::Source> sources;
    return sources;
}

// The first source with an answer wins. One that throws ends the search, and the clip is empty.
Clip Make(std::string_view figure, std::string_view name) {
    try {
        for (const Clips::Source& source : Sources())
            if (auto clip = source(figure, name)) return std::move(*clip);
        Log::Warning("The figure \"{}\" has no clip \"{}\"", figure, name);
    } catch (const std::exception& fault) {
        Log::Error("The clip \"{}\" of the figure \"{}\" can't be read: {}", name, figure, fault.what());
    }
    return {};
}

}  // namespace

void Clips::AddSource(Source source) {
    Sources().push_back(std::move(source));
}

const Clip& Clips::Find(std::string_view figure, std::string_view clip) {
    static std::map<std::pair<std::string, std::string>, Clip> known;
    const auto [entry, isNew] = known.try_emplace({std::string(figure), std::string(clip)});
    // An empty clip is kept too, so a failure is logged once and sources added later aren't asked
    // about it.
    if (isNew) entry->second = Make(figure, clip);
    return entry->second;
}
