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
#include <tuple>
#include <vector>

#include "core/art/FigureDrawing.h"
#include "platform/Folders.h"
#include "platform/Geometry.h"
#include "platform/animation/Clip.h"
#include "platform/draw/PixelTools.h"
#include "platform/draw/Pixels.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "platform/text/Table.h"

namespace {

constexpr float kPictureSeconds = 1 / 60.0f;  // or weapons would be down before their blows count
constexpr float kLead = kPictureSeconds / 2;  // so much before a blow counts the weapon is down
constexpr float kPicturesPerPose = 3;
constexpr float kTrail = 0.85f;                     // of the way from the pose before a blow
constexpr float kTrailInside = 0.6f;                // of the weapon's reach: so broad it ends
constexpr float kStreak = 1.8f, kStreakWidth = 34;  // of the way of a thrust; of the drawing
constexpr int kLightLayers = 5;
constexpr float kLightOfLayer = 0.17f;                  // together they stay half transparent
constexpr float kWindUp = 0.65f;                        // of the time before a blow, at least
constexpr float kDrawnBack = 0.4f;                      // of that
constexpr float kHeaved = 0.6f, kHeaveSeconds = 0.13f;  // who has to wait heaves, back to there
constexpr float kShortWindUp = 1.4f;                    // between two blows the weapon doesn't come all the way back
constexpr float kTrailSeconds = 0.03f;
constexpr float kStruck = 2 + 1 / kPicturesPerPose;     // the first pose without the light
constexpr float kSwing = 0.08f, kStillness = 0.15f;     // seconds before and after a blow
constexpr float kStill = 0.55f, kStillBetween = 0.33f;  // at most of the time that is left, or until the next blow
constexpr float kShortest = 0.05f;                      // seconds between two that are seen
constexpr float kLowestHip = 290;                       // in a drawing, whose ground is at 360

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

/// Of a part in a movement. After the last stance comes the first again. What a strike up or down doesn't move
/// otherwise moves as in any strike.
Stance FindStance(std::string_view part, std::string_view movement, float moment) {
    static const auto parts = [] {
        std::map<std::string, std::vector<Stance>> read;
        for (const Table::Row& row : Table(Folders::Assets() / "figures/poses.tsv"))
            for (const char* each : {"idle", "move", "attack", "attack-up", "attack-down", "cast", "cast-up",
                                     "cast-down", "conjure", "die", "held", "hurt", "rise", "turn", "hop"})
                read[fmt::format("{} {}", row.Text("Part"), each)] = ReadStances(row, each);
        return read;
    }();
    const auto found = parts.find(fmt::format("{} {}", part, movement));
    if (found == parts.end()) return kAsDrawn;
    if (found->second.empty()) {
        const std::size_t slope = movement.find('-');
        return slope == movement.npos ? kAsDrawn : FindStance(part, movement.substr(0, slope), moment);
    }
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
    if (movement == "die") {  // it staggers, hits the ground, bounces and lies
        for (const auto& [share, pose] :
             {std::pair(0.0f, 0.0f), {0.1f, 1}, {0.35f, 1.2f}, {0.62f, 3}, {0.76f, 2.6f}, {0.88f, 3}, {1, 4}})
            course.keys.push_back({share * clip.seconds, pose});
        return course;
    }
    course.keys = {{0, 0}};
    float last = 0;
    const auto stayDown = [&](float until, float share) {
        const float still = std::clamp((until - last) * share, kTrailSeconds, kStillness);
        if (last <= 0) return;
        // The light behind the weapon is gone before it comes up again.
        course.keys.push_back({last + kTrailSeconds, 2});
        course.keys.push_back({last + kTrailSeconds, kStruck});
        course.keys.push_back({last + still, kStruck});
    };
    for (const float blow : clip.loops ? std::vector<float>{} : Blows(clip)) {
        if (blow < last + kShortest) continue;
        stayDown(blow, kStillBetween);
        const float back = last > 0 ? kShortWindUp : 1, from = course.keys.back().at;
        if (last > 0 && movement == "attack") course.keys.push_back({from, back});  // or it would be lit on its way up
        const float stroke = std::max(blow - kSwing, last + kWindUp * (blow - last));
        float drawn = std::lerp(from, stroke, kDrawnBack);
        course.keys.push_back({drawn, back});
        for (; drawn + 2 * kHeaveSeconds < stroke; drawn += 2 * kHeaveSeconds) {
            course.keys.push_back({drawn + kHeaveSeconds, back * kHeaved});
            course.keys.push_back({drawn + 2 * kHeaveSeconds, back});
        }
        course.keys.push_back({stroke, back});
        course.keys.push_back({blow - kLead, 2});
        last = blow;
    }
    stayDown(clip.seconds, kStill);
    if (last > 0) course.keys.push_back({(last + clip.seconds) / 2, 3});
    course.keys.push_back({clip.seconds, movement == "held" || movement == "rise" ? 2.0f : 4.0f});
    return course;
}

Vec2 JointOf(pugi::xml_node part) {
    const auto joint = Split(part.attribute("transform-origin").value(), " ");
    return {DecimalNumber(joint.at(0)), DecimalNumber(joint.at(1))};
}

/// The tip of the weapon that a part holds: what is farthest from its joint, but not what hangs from the hand.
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
                PixelTools::Alpha(drawn.At(x, y)) > 100 && point.y - joint.y < point.x - joint.x &&
                SquaredDistance(point, joint) > SquaredDistance(tip, joint))
                tip = point;
    return tip;
}

bool IsLeg(pugi::xml_node part) {
    return std::string_view(part.attribute("class").value()).ends_with("leg");
}

/// Of a part in its drawing. Feet that look out from under a robe are set as far as others, and who walks is seen from
/// the side, with one hip behind the other.
Stance StanceOf(pugi::xml_node part, std::string_view movement, float moment) {
    Stance stance = FindStance(part.attribute("class").value(), movement, moment);
    if (!IsLeg(part)) return stance;
    const Vec2 hip = JointOf(part);
    stance[1] -= std::max(hip.y - kLowestHip, 0.0f) * std::tan(stance[0] * std::numbers::pi_v<float> / 180);
    if (movement != "move") return stance;
    for (const pugi::xml_node other : {part.previous_sibling("g"), part.next_sibling("g")})
        if (IsLeg(other)) stance[1] += (JointOf(other).x - hip.x) / 2;
    return stance;
}

Transform Turned(pugi::xml_node part, const Stance& stance) {
    const Vec2 joint = JointOf(part);
    return Transform::From(joint + Vec2{stance[1], stance[2]}, stance[0], {stance[3], stance[4]}) *
           Transform::From(-joint, 0, {1, 1});
}

/// What a picture's name ends with: "attack-1.33", "attack-up-1.33".
struct Pose {
    std::string_view movement;
    float moment;

    explicit Pose(std::string_view name)
        : movement(name.substr(0, name.rfind('-'))),
          moment(movement == name ? 0 : DecimalNumber(name.substr(movement.size() + 1))) {}
};

/// Where a point of a part is at a moment of a movement.
Vec2 Moved(pugi::xml_node part, Vec2 point, std::string_view movement, float moment) {
    for (pugi::xml_node outer = part; outer; outer = outer.parent())
        if (outer.attribute("transform-origin")) point = Turned(outer, StanceOf(outer, movement, moment)) * point;
    return point;
}

/// Of a moving weapon: it grows from nothing to where the weapon is now. Figures have no rim around it, for it lets
/// through what lies behind it.
void AddLight(pugi::xml_node part, const auto& outlineFrom) {
    for (int i = 0; i < kLightLayers; ++i) {
        pugi::xml_node light = part.parent().insert_child_before("path", part);
        light.append_attribute("d") = outlineFrom(static_cast<float>(i) / kLightLayers).c_str();
        light.append_attribute("fill") = "#ffffff";
        light.append_attribute("fill-opacity") = Numbers::Text(kLightOfLayer).c_str();
        light.append_attribute("stroke") = "none";
    }
}

/// Behind the tip of what swings down.
void AddTrail(pugi::xml_node part, const Stance& from, const Stance& to) {
    const Vec2 joint = JointOf(part), way = FindTip(part, joint) - joint;
    const float length = way.Length(), start = std::atan2(way.y, way.x);
    const auto point = [&](float moment, float share) {
        const auto mixed = [&](std::size_t i) { return std::lerp(from[i], to[i], moment); };
        const float angle = start + mixed(0) * std::numbers::pi_v<float> / 180;
        return joint + Vec2{mixed(1), mixed(2)} + Vec2{std::cos(angle), std::sin(angle)} * (length * share);
    };
    if (point(1, 1).x <= joint.x) return;  // what hangs from a hand swings back
    AddLight(part, [&](float moment) {
        const Vec2 tail = point(moment, 1), tip = point(1, 1), end = point(1, kTrailInside);
        const float inside = length * (1 + kTrailInside) / 2;
        return fmt::format("M{} {}A{} {} 0 0 1 {} {}L{} {}A{} {} 0 0 0 {} {}Z", tail.x, tail.y, length, length, tip.x,
                           tip.y, end.x, end.y, inside, inside, tail.x, tail.y);
    });
}

/// Behind the tip of what thrusts.
void AddStreak(pugi::xml_node part, const Stance& from, const Stance& to) {
    const Vec2 weapon = FindTip(part, JointOf(part)), tip = Turned(part, to) * weapon;
    const Vec2 way = (tip - Turned(part, from) * weapon) * kStreak;
    if (way.Length() < 1) return;
    const Vec2 aside = Vec2{-way.y, way.x} * (kStreakWidth / 2 / way.Length());
    AddLight(part, [&](float moment) {
        const Vec2 tail = tip - way * (1 - moment), left = tip + aside, right = tip - aside;
        return fmt::format("M{} {}L{} {}L{} {}Z", tail.x, tail.y, left.x, left.y, right.x, right.y);
    });
}

void Turn(pugi::xml_node part, const Stance& stance) {
    const Transform turned = Turned(part, stance);
    part.append_attribute("transform") = fmt::format("matrix({} {} {} {} {} {})", turned.right.x, turned.right.y,
                                                     turned.up.x, turned.up.y, turned.origin.x, turned.origin.y)
                                             .c_str();
}

/// Leaves only the shadow on the ground, or all but that: it lies still while its owner moves.
void PartShadow(pugi::xml_document& puppet, bool isAlone) {
    pugi::xml_node shadow = puppet.select_node("//ellipse[@fill='url(#shadow)']").node();
    if (!isAlone) {
        shadow.parent().remove_child(shadow);
        return;
    }
    if (!shadow) puppet.remove_child("g");
    while (const pugi::xml_node owner = shadow.next_sibling()) shadow.parent().remove_child(owner);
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
    const std::size_t at = picture.find('@');
    if (at == std::string_view::npos) return drawing;
    const auto [movement, moment] = Pose(picture.substr(at + 1));

    pugi::xml_document puppet;
    puppet.load_string(drawing.c_str());
    PartShadow(puppet, movement == "shadow");
    for (const pugi::xpath_node& found : puppet.select_nodes("//g[@transform-origin]")) {
        pugi::xml_node part = found.node();
        const std::string_view name = part.attribute("class").value();
        const Stance stance = StanceOf(part, movement, moment);
        if (movement.starts_with("attack") && moment > 1.5f && moment <= 2) {  // not while it is drawn back
            const Stance before = FindStance(name, movement, std::max(moment - kTrail, 1.0f));
            if (name == "arm" || name == "staff" || name == "claw") AddTrail(part, before, stance);
            if (name == "spear" || name == "lance") AddStreak(part, before, stance);
        }
        Turn(part, stance);
    }
    std::ostringstream text;
    puppet.print(text, "", pugi::format_raw);
    return text.str();
}

float Puppet::Stride(const std::string& drawing) {
    pugi::xml_document puppet;
    puppet.load_string(drawing.c_str());
    for (const std::string_view name : {"leg", "paw"}) {
        const pugi::xml_node part = puppet.select_node(fmt::format("//g[@class='{}']", name).c_str()).node();
        if (!part) continue;
        const Vec2 sole{JointOf(part).x, FigureDrawing::kBox / 2 + FigureDrawing::kFoot};
        return 2 * std::abs(Moved(part, sole, "move", 2).x - Moved(part, sole, "move", 0).x);
    }
    return 0;
}

Vec2 Puppet::Muzzle(const std::string& drawing, std::string_view movement) {
    pugi::xml_document puppet;
    puppet.load_string(drawing.c_str());
    for (const std::string_view name : {"breath", "arrow", "gun", "staff", "lance", "spear", "jaw", "claw", "arm"}) {
        const pugi::xml_node part = puppet.select_node(fmt::format("//g[@class='{}']", name).c_str()).node();
        if (!part) continue;
        const Vec2 joint = JointOf(part);
        return Moved(part, name == "breath" || name == "arrow" ? joint : FindTip(part, joint), movement, 2);
    }
    return {FigureDrawing::kBox / 2, FigureDrawing::kBox / 2};
}

float Puppet::Sinking(const std::string& drawing, float top, std::string_view picture) {
    pugi::xml_document puppet;
    puppet.load_string(drawing.c_str());
    const pugi::xml_node eyes = puppet.select_node("(//g[@class='eyes'])[last()]").node();
    const auto [movement, moment] = Pose(picture.substr(picture.find('@') + 1));
    return Moved(eyes.parent(), {FigureDrawing::kBox / 2, top}, movement, moment).y - top;
}

Vec2 Puppet::Eyes(const std::string& drawing) {
    pugi::xml_document puppet;
    puppet.load_string(drawing.c_str());
    return JointOf(puppet.select_node("(//g[@class='eyes'])[last()]").node());
}

std::string Puppet::Head(const std::string& drawing) {
    pugi::xml_document puppet;
    puppet.load_string(drawing.c_str(), pugi::parse_default | pugi::parse_fragment);
    pugi::xml_node head = puppet.select_node("(//g[@class='eyes'])[last()]/ancestor::g[@class='head'][1]").node();
    while (const pugi::xml_node loose = head.select_node(".//g[@class='hair' or @class='breath']").node())
        loose.parent().remove_child(loose);
    std::ostringstream text;
    puppet.child("defs").print(text, "", pugi::format_raw);
    text << R"(<g stroke="#000000" stroke-width="9">)";
    head.print(text, "", pugi::format_raw);
    return text.str() + "</g>";
}
