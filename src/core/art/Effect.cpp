/*
 * Plays effects described by rows of a table. Play picks a row, gives the object a child with a
 * sprite and sets what stays the same; from then on OnFrame adds up the time, and Show works out
 * picture, place, angle, size and opacity from that time alone. Nothing but the seconds carries
 * over from frame to frame, so a jump in time is enough to shift an effect. The table is read
 * once, at its first use, and playing effects point into it.
 */
#include "core/art/Effect.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <numbers>

#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "platform/text/Table.h"

/// How the pictures move while they play. Foot: they stand on their lower edge.
enum class EffectMotion { Still, Turning, Rising, Sinking, Pulsing, Fading, Falling, Foot, Bursting };

struct EffectKind {
    std::vector<Picture> pictures;
    float pictureSeconds = 0.1f;
    bool loops = false;
    bool additive = false;
    Colour colour;
    float size = 1;
    EffectMotion motion = EffectMotion::Still;
    bool liesOnFloor = false;

    float Seconds() const { return pictureSeconds * static_cast<float>(pictures.size()); }
};

namespace {

// The index of a word here is cast to EffectMotion, so both lists must keep the same order.
constexpr std::array<std::string_view, 9> kMotions = {"still",  "turning", "rising", "sinking", "pulsing",
                                                      "fading", "falling", "foot",   "bursting"};
constexpr float kDegreesPerSecond = 540;
constexpr float kRise = 0.6f;  // world units
constexpr float kFall = 2;
constexpr float kFallSeconds = 0.2f;
constexpr float kBurst = 0.3f;  // of the size, most of it at once
constexpr int kOnFloor = 5;     // above the ground, below everybody

/// Red, green and blue, such as "0.5 1 1.2".
Colour ReadColour(const Table::Row& row, std::string_view column) {
    const auto parts = row.Words(column);
    if (parts.size() != 3) row.Refuse(column, "needs red, green and blue");
    return {DecimalNumber(parts[0]), DecimalNumber(parts[1]), DecimalNumber(parts[2]), 1};
}

EffectKind ReadKind(const Table::Row& row) {
    EffectKind kind;
    for (const std::string& name : row.Words("Frames")) kind.pictures.emplace_back(name);
    kind.pictureSeconds = row.Decimal("FrameSeconds", 0.01f, 5);
    kind.loops = row.YesNo("Loops");
    kind.additive = row.YesNo("Additive");
    kind.colour = ReadColour(row, "Colour");
    kind.size = row.Decimal("Size", 0.1f, 10);
    kind.motion = static_cast<EffectMotion>(row.OneOf("Motion", kMotions));
    kind.liesOnFloor = row.YesNo("Floor");
    return kind;
}

using Kinds = std::map<std::string, EffectKind, std::less<>>;

const Kinds& AllKinds() {
    static const Kinds kinds = [] {
        Kinds read;
        // If a name comes twice, its first row stays, as emplace doesn't replace.
        for (const Table::Row& row : Table(Folders::Assets() / "effect/effects.tsv"))
            read.emplace(row.Text("Name"), ReadKind(row));
        return read;
    }();
    return kinds;
}

}  // namespace

bool Effect::Exists(std::string_view name) {
    return AllKinds().contains(name);
}

void Effect::Prepare(std::string_view name) {
    if (const auto found = AllKinds().find(name); found != AllKinds().end())
        for (const Picture& picture : found->second.pictures) Pictures::Prepare(picture);
}

void Effect::Play(std::string_view name) {
    const auto found = AllKinds().find(name);
    // An unknown name only leaves a warning: what was playing before goes on.
    if (found == AllKinds().end()) {
        Log::Warning("There is no effect {}", name);
        return;
    }
    // Points into the table, which doesn't change after it is read, so the address stays valid.
    kind = &found->second;
    // Play starts the time anew, so a Skip counts only after it.
    seconds = 0;
    // Made once and used again by later calls. Motions move this child and leave the object's own
    // place alone.
    if (!sprite) {
        body = &Object().AddChild("Picture");
        sprite = &body->Add<Sprite>();
    }
    sprite->sortingLayer = kind->liesOnFloor ? "Background" : sortingLayer;
    sprite->order = kind->liesOnFloor ? kOnFloor : order;
    sprite->additive = kind->additive;
    sprite->pivot = {0.5f, kind->motion == EffectMotion::Foot ? 0.1f : 0.5f};
    Show();
}

// Also false as long as nothing was played, while kind is null.
bool Effect::HasEnded() const {
    return kind && !kind->loops && seconds >= kind->Seconds();
}

void Effect::OnFrame() {
    if (!kind || !sprite) return;
    seconds += Time::Delta();
    Show();
}

void Effect::Show() {
    // Goes from 0 to 1 during one pass of the pictures and stays at 1, also when they loop.
    const auto share = static_cast<float>(std::min(1.0, seconds / kind->Seconds()));
    // With three pictures of 0.1 seconds, shown is 3 after 0.35 seconds: a loop is back at picture
    // 0, others stay at 2, their last.
    const auto shown = static_cast<std::size_t>(seconds / kind->pictureSeconds);
    const std::size_t count = kind->pictures.size();
    sprite->Show(kind->pictures[kind->loops ? shown % count : std::min(shown, count - 1)]);

    float alpha = HasEnded() ? 0.0f : 1.0f;
    float size = kind->size;
    float degrees = 0;
    Vec2 place;
    if (kind->motion == EffectMotion::Turning) degrees -= kDegreesPerSecond * seconds;
    // Fades only in the last quarter: at share 0.9 it is 0.54 up and alpha is 0.4.
    if (kind->motion == EffectMotion::Rising) {
        place.y = kRise * share;
        alpha *= std::min(1.0f, (1 - share) * 4);
    }
    // From 0.3 above its place to 0.3 below it.
    if (kind->motion == EffectMotion::Sinking) place.y = kRise * (0.5f - share);
    if (kind->motion == EffectMotion::Fading) alpha *= 1 - share * share;
    // Starts at 0.7 of its size, has 0.96 of it halfway, and fades in the last fifth.
    if (kind->motion == EffectMotion::Bursting) {
        const float left = 1 - share;
        size *= 1 - kBurst * left * left * left;
        alpha *= std::min(1.0f, left * 5);
    }
    // Falls from 2 above: after 0.1 seconds it is still 0.5 up, after 0.2 it has landed. From then
    // on left is 0, and it rocks by less than 4 degrees, ever weaker.
    if (kind->motion == EffectMotion::Falling) {
        const auto left = static_cast<float>(std::max(0.0, 1 - seconds / kFallSeconds));
        place.y = kFall * left * left;
        alpha *= std::min(1.0f, (1 - share) * 5);
        if (left == 0) degrees += 4 * std::exp(-6 * seconds) * std::sin(40 * seconds);
    }
    // One beat a second: the size changes by 5 percent, alpha goes between 0.6 and 1.
    if (kind->motion == EffectMotion::Pulsing) {
        const float wave = std::sin(seconds * 2 * std::numbers::pi_v<float>);
        size *= 1 + 0.05f * wave;
        alpha *= 0.8f + 0.2f * wave;
    }
    sprite->colour = (kind->colour * tint).WithAlpha(alpha);
    body->SetPosition(place);
    body->SetRotation(degrees);
    // What flies to the left doesn't stand on its head.
    const bool isOver = Object().World().Direction({0, 1}).y < 0;
    body->SetScale(Vec2{size, isOver ? -size : size});
}
