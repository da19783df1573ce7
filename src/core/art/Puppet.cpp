#include "core/art/Puppet.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <numbers>
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <vector>

#include "platform/Folders.h"
#include "platform/Geometry.h"
#include "platform/animation/Clip.h"
#include "platform/draw/PixelTools.h"
#include "platform/draw/Pixels.h"
#include "platform/text/Split.h"
#include "platform/text/Table.h"

namespace {

constexpr float kPictureSeconds = 0.05f;
constexpr float kPicturesPerPose = 3;
constexpr float kWindUp = 0.65f;  // of the time before a blow
constexpr float kMostOfWindUp = 0.7f;
constexpr float kShortWindUp = 1.4f;                // between two blows the weapon doesn't come all the way back
constexpr float kSwing = 0.1f, kStillness = 0.08f;  // seconds before and after a blow

/// How a part has moved from where it is drawn: turned forward by so many degrees, shifted right and down, stretched in
/// width and height.
using Stance = std::array<float, 5>;
constexpr Stance kAsDrawn = {0, 0, 0, 1, 1};

/// "-48,8,-24" and the like, one after the other.
std::vector<Stance> ReadStances(const Table::Row& row, std::string_view movement) {
    std::vector<Stance> stances;
    for (const std::string& word : row.Words(movement)) {
        Stance& stance = stances.emplace_back(kAsDrawn);
        std::size_t i = 0;
        for (const std::string_view number : Split(std::string_view(word), ",")) stance.at(i++) = DecimalNumber(number);
    }
    return stances;
}

/// Of a part in a movement. After the last stance comes the first again.
Stance FindStance(std::string_view part, std::string_view movement, float moment) {
    static const auto parts = [] {
        std::map<std::string, std::vector<Stance>> read;
        for (const Table::Row& row : Table(Folders::Assets() / "figures/poses.tsv"))
            for (const char* each : {"idle", "move", "attack", "cast", "die", "held"})
                read[fmt::format("{} {}", row.Text("Part"), each)] = ReadStances(row, each);
        return read;
    }();
    const auto found = parts.find(fmt::format("{} {}", part, movement));
    if (found == parts.end() || found->second.empty()) return kAsDrawn;
    const auto before = static_cast<std::size_t>(moment);
    Stance stance = found->second[before % found->second.size()];
    const Stance& next = found->second[(before + 1) % found->second.size()];
    if (stance[3] == 0 || next[3] == 0) return stance;  // what flies off doesn't shrink
    for (std::size_t i = 0; i < stance.size(); ++i)
        stance[i] += (next[i] - stance[i]) * (moment - static_cast<float>(before));
    return stance;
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
ClipCurve Course(const Clip& clip, std::string_view movement) {
    ClipCurve course;
    if (movement == "idle") {  // two breaths, then a blink
        for (const auto& [share, pose] :
             {std::pair(0.0f, 0.0f), {0.2f, 1}, {0.4f, 0}, {0.6f, 1}, {0.8f, 2}, {0.85f, 2}, {1, 3}})
            course.keys.push_back({share * clip.seconds, pose});
        course.ease = Ease::InOutSine;
        return course;
    }
    course.keys = {{0, 0}};
    float last = 0;
    const auto stayDown = [&](float until) {
        const float still = std::clamp((until - last) / 4, 0.6f * kPictureSeconds, kStillness);
        if (last > 0) course.keys.push_back({last + still, 2});
    };
    for (const float blow : clip.loops ? std::vector<float>{} : Blows(clip)) {
        if (blow < last + kPictureSeconds) continue;
        stayDown(blow);
        const float back = last > 0 ? kShortWindUp : 1, up = last + kWindUp * (blow - last);
        // Who waits long for its blow draws back further meanwhile.
        course.keys.push_back({up, up < blow - kSwing ? back * kMostOfWindUp : back});
        if (up < blow - kSwing) course.keys.push_back({blow - kSwing, back});
        course.keys.push_back({blow - 0.6f * kPictureSeconds, 2});
        last = blow;
    }
    stayDown(clip.seconds);
    if (last > 0) course.keys.push_back({(last + clip.seconds) / 2, 3});
    course.keys.push_back({clip.seconds, movement == "held" ? 2.0f : 4.0f});
    return course;
}

Vec2 JointOf(pugi::xml_node part) {
    const auto joint = Split(part.attribute("transform-origin").value(), " ");
    return {DecimalNumber(joint.at(0)), DecimalNumber(joint.at(1))};
}

/// The tip of the weapon that a part holds: what is farthest from its joint.
Vec2 FindTip(pugi::xml_node part, Vec2 joint) {
    constexpr int kSide = 100, kStep = 8;  // lengths of the drawing to a pixel
    const Vec2 corner = joint - Vec2{kSide, kSide} * (kStep * 0.5f);
    std::ostringstream text;
    text << fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="{} {} {} {}"><g stroke="#000000">)",
                        corner.x, corner.y, kSide * kStep, kSide * kStep);
    part.print(text, "", pugi::format_raw);
    const Pixels drawn = DrawSvg(text.str() + "</g></svg>", kSide, kSide);
    Vec2 tip = joint;
    for (int y = 0; y < drawn.height; ++y)
        for (int x = 0; x < drawn.width; ++x)
            if (const Vec2 point = corner + Vec2{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f} * kStep;
                PixelTools::Alpha(drawn.At(x, y)) > 100 && SquaredDistance(point, joint) > SquaredDistance(tip, joint))
                tip = point;
    return tip;
}

/// What swings down leaves a light behind its weapon's tip.
void AddTrail(pugi::xml_node part, const Stance& from, const Stance& to) {
    const Vec2 joint = JointOf(part), way = FindTip(part, joint) - joint;
    const float length = way.Length(), start = std::atan2(way.y, way.x);
    const auto point = [&](const Stance& stance, float share) {
        const float angle = start + stance[0] * std::numbers::pi_v<float> / 180;
        return joint + Vec2{stance[1], stance[2]} + Vec2{std::cos(angle), std::sin(angle)} * (length * share);
    };
    const Vec2 tail = point(from, 0.97f), tip = point(to, 0.97f), inner = point(to, 0.6f);
    pugi::xml_node trail = part.parent().insert_child_before("path", part);
    trail.append_attribute("d") =
        fmt::format("M{} {}A{} {} 0 0 1 {} {}L{} {}A{} {} 0 0 0 {} {}Z", tail.x, tail.y, length, length, tip.x, tip.y,
                    inner.x, inner.y, length * 0.8f, length * 0.8f, tail.x, tail.y)
            .c_str();
    trail.append_attribute("fill") = "#ffffff";
    trail.append_attribute("fill-opacity") = 0.75f;
    trail.append_attribute("stroke") = "none";
}

void Turn(pugi::xml_node part, const Stance& stance) {
    const auto [x, y] = JointOf(part);
    part.append_attribute("transform") =
        fmt::format("translate({} {}) rotate({}) scale({} {}) translate({} {})", x + stance[1], y + stance[2],
                    stance[0], stance[3], stance[4], -x, -y)
            .c_str();
}

}  // namespace

void Puppet::Play(Clip& clip, std::string_view name, const std::string& standing) {
    if (const auto blows = Blows(clip); !blows.empty()) clip.moveAt = blows.front() / clip.seconds;
    const std::string_view movement = clip.move == FigureMove::Cast ? "cast" : name;
    const ClipCurve course = Course(clip, movement);
    const int count = static_cast<int>(std::ceil(clip.seconds / kPictureSeconds));
    clip.frames.clear();
    for (int i = 0; i < count; ++i) {
        const float at = clip.seconds * (static_cast<float>(i) + 0.5f) / static_cast<float>(count);
        const float moment = std::round(course.At(at) * kPicturesPerPose) / kPicturesPerPose;
        clip.frames.push_back(fmt::format("{}@{}-{:.2f}", standing, movement,
                                          clip.loops ? std::fmod(moment, course.keys.back().value) : moment));
    }
}

std::string Puppet::Posed(const std::string& drawing, std::string_view picture) {
    const std::size_t at = picture.find('@'), dash = picture.rfind('-');
    if (at == std::string_view::npos) return drawing;
    const std::string_view movement = picture.substr(at + 1, dash - at - 1);
    const float moment = DecimalNumber(picture.substr(dash + 1));

    pugi::xml_document puppet;
    puppet.load_string(drawing.c_str());
    for (const pugi::xpath_node& found : puppet.select_nodes("//g[@transform-origin]")) {
        pugi::xml_node part = found.node();
        const std::string_view name = part.attribute("class").value();
        const Stance stance = FindStance(name, movement, moment);
        if (movement == "attack" && moment > 1 && moment <= 2 && (name == "arm" || name == "claw"))
            AddTrail(part, FindStance(name, movement, 1), stance);
        Turn(part, stance);
    }
    std::ostringstream text;
    puppet.print(text, "", pugi::format_raw);
    return text.str();
}
