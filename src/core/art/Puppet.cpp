#include "core/art/Puppet.h"

#include <fmt/format.h>

#include <array>
#include <cmath>
#include <map>
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <vector>

#include "platform/Folders.h"
#include "platform/animation/Clip.h"
#include "platform/text/Split.h"
#include "platform/text/Table.h"

namespace {

constexpr float kPictureSeconds = 0.05f;
constexpr float kPicturesPerPose = 3;
constexpr float kWindUp = 0.6f;       // of the time before a blow
constexpr float kShortWindUp = 1.4f;  // between two blows the weapon doesn't come all the way back

/// How a part has moved from where it is drawn: turned forward by so many degrees, shifted right and down, stretched in
/// width and height.
using Stance = std::array<float, 5>;
constexpr Stance kAsDrawn = {0, 0, 0, 1, 1};

using Pose = std::map<std::string, Stance, std::less<>>;

/// Empty when the table has no such pose: then all is as it is drawn.
const Pose& FindPose(const std::string& name) {
    static const std::map<std::string, Pose> poses = [] {
        std::map<std::string, Pose> read;
        for (const Table::Row& row : Table(Folders::Assets() / "figures/poses.tsv"))
            for (const std::string& word : row.Words("Parts")) {
                const std::size_t equals = word.find('=');
                if (equals == std::string::npos) row.Refuse("Parts", fmt::format("\"{}\" moves nothing", word));
                Stance stance = kAsDrawn;
                std::size_t i = 0;
                for (const std::string_view number : Split(std::string_view(word).substr(equals + 1), ","))
                    stance.at(i++) = DecimalNumber(number);
                read[row.Text("Pose")].emplace(word.substr(0, equals), stance);
            }
        return read;
    }();
    static const Pose none;
    const auto found = poses.find(name);
    return found == poses.end() ? none : found->second;
}

Stance StanceOf(const Pose& pose, std::string_view part) {
    const auto found = pose.find(part);
    return found == pose.end() ? kAsDrawn : found->second;
}

std::vector<float> Blows(const Clip& clip) {
    static const std::set<std::string_view> kOthers = {"AnimatorEvent_PlaySound", "AnimatorEvent_ForceFacing",
                                                       "AnimatorEvent_SetGlowUpShader",
                                                       "AnimatorEvent_SetOriginShader"};
    std::vector<float> blows;
    for (const ClipEvent& event : clip.events)
        if (!kOthers.contains(event.method)) blows.push_back(event.at);
    return blows;
}

/// Which pose is seen when: 1.5 lies between the first and the second.
ClipCurve Course(const Clip& clip) {
    ClipCurve course;
    if (clip.loops) {
        course.keys = {{0, 0}, {clip.seconds / 2, 2}, {clip.seconds, 0}};
        return course;
    }
    course.keys = {{0, 0}};
    float last = 0;
    for (const float blow : Blows(clip)) {
        if (blow < last + kPictureSeconds) continue;
        course.keys.push_back({last + kWindUp * (blow - last), last > 0 ? kShortWindUp : 1});
        course.keys.push_back({blow - 0.6f * kPictureSeconds, 2});
        course.keys.push_back({blow + 0.6f * kPictureSeconds, 2});
        last = blow;
    }
    if (last > 0) course.keys.push_back({(last + clip.seconds) / 2, 3});
    course.keys.push_back({clip.seconds, 4});
    return course;
}

}  // namespace

void Puppet::Play(Clip& clip, std::string_view name, const std::string& standing) {
    if (const auto blows = Blows(clip); !blows.empty()) clip.moveAt = blows.front() / clip.seconds;
    const ClipCurve course = Course(clip);
    const std::string_view movement = clip.move == FigureMove::Cast ? "cast" : name;
    const int count = static_cast<int>(std::ceil(clip.seconds / kPictureSeconds));
    clip.frames.clear();
    for (int i = 0; i < count; ++i) {
        const float at = clip.seconds * (static_cast<float>(i) + 0.5f) / static_cast<float>(count);
        const float moment = std::round(course.At(at) * kPicturesPerPose) / kPicturesPerPose;
        clip.frames.push_back(fmt::format("{}@{}-{:.2f}", standing, movement, moment));
    }
}

std::string Puppet::Posed(const std::string& drawing, std::string_view picture) {
    const std::size_t at = picture.find('@'), dash = picture.rfind('-');
    if (at == std::string_view::npos) return drawing;
    const std::string movement(picture.substr(at + 1, dash - at));
    const float moment = DecimalNumber(picture.substr(dash + 1));
    const int before = static_cast<int>(moment);
    const Pose& from = FindPose(fmt::format("{}{}", movement, before));
    const Pose& to = FindPose(fmt::format("{}{}", movement, before + 1));

    pugi::xml_document puppet;
    puppet.load_string(drawing.c_str());
    for (const pugi::xpath_node& found : puppet.select_nodes("//g[@transform-origin]")) {
        pugi::xml_node part = found.node();
        const std::string_view name = part.attribute("class").value();
        Stance stance = StanceOf(from, name);
        const Stance next = StanceOf(to, name);
        for (std::size_t i = 0; i < stance.size(); ++i)
            stance[i] += (next[i] - stance[i]) * (moment - static_cast<float>(before));
        const auto joint = Split(part.attribute("transform-origin").value(), " ");
        const float x = DecimalNumber(joint.at(0)), y = DecimalNumber(joint.at(1));
        part.append_attribute("transform") =
            fmt::format("translate({} {}) rotate({}) scale({} {}) translate({} {})", x + stance[1], y + stance[2],
                        stance[0], stance[3], stance[4], -x, -y)
                .c_str();
    }
    std::ostringstream text;
    puppet.print(text, "", pugi::format_raw);
    return text.str();
}
