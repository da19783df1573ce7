/*
 * Draws a row of arrows from a monster to the finger, with a sign at the end if the way leads to a
 * place. The arrows are made once in OnCreate and kept; each Draw moves, colours and shows as many
 * as the distance needs, and Clear hides the whole object.
 */
#include "screens/rooms/finger/CommandMovingLine.h"

#include <algorithm>

#include "platform/draw/Sprite.h"
#include "platform/object/Scenes.h"

namespace {

constexpr std::size_t kArrows = 18;  // as far as a floor reaches
constexpr Colour kMove{1, 0.9f, 0.66f, 1};
constexpr Colour kAttack{1, 0.35f, 0.25f, 1};

Sprite& AddSign(SceneObject& parent, const char* name, Picture picture) {
    auto& sign = parent.AddChild(name).Add<Sprite>();
    sign.picture = std::move(picture);
    sign.sortingLayer = "Command";
    return sign;
}

}  // namespace

CommandMovingLine& CommandMovingLine::Create() {
    return Scenes::Root().AddChild("Command").Add<CommandMovingLine>();
}

void CommandMovingLine::OnCreate() {
    // Has to be added before the destination, since Draw finds the line as child 0.
    SceneObject& line = Object().AddChild("Line");
    for (std::size_t i = 0; i < kArrows; i++) ArrowList.emplace_back(&AddSign(line, "Arrow", "ui/command-arrow"));
    Destination = &AddSign(Object(), "Destination", "ui/command-goal").Object();
    Clear();
}

void CommandMovingLine::Draw(Vec2 from, Vec2 to, bool is_attack_command) {
    const Vec2 way = to - from;
    SceneObject& line = Object().Child(0);
    line.SetWorldPosition(from);
    // The line itself is turned, so SetLine can lay the arrows along its x axis.
    line.SetRotation(Degrees(way));
    SetLine(way.Length(), is_attack_command);
    Destination->SetWorldPosition(to);
    Destination->SetShown(!is_attack_command);
    Object().SetShown(true);
}

void CommandMovingLine::SetLine(float distance, bool is_attack_command) {
    const int reached = static_cast<int>((distance - ArrowStartDistance) / ArrowIntervalDistance);
    // A distance of 3.2 gives (3.2 - 0.5) / 0.63 = 4.28, so 4 arrows for an attack and 3 for a
    // move.
    const int shown = std::clamp(reached, 0, static_cast<int>(ArrowList.size())) - (is_attack_command ? 0 : 1);
    // The arrows divide the way evenly: 3.2 / 5 = 0.64 for those 4 arrows, 0.8 for the 3. A very
    // short move gives -1 arrows, and the max keeps the divisor at 1.
    const float step = distance / static_cast<float>(std::max(shown, 0) + 1);
    for (int i = 0; i < static_cast<int>(ArrowList.size()); i++) {
        Sprite& arrow = *ArrowList[static_cast<std::size_t>(i)];
        arrow.Object().SetShown(i < shown);
        arrow.Object().SetPosition({step * static_cast<float>(i + 1), 0});
        arrow.colour = is_attack_command ? kAttack : kMove;
    }
}

void CommandMovingLine::Clear() {
    Object().SetShown(false);
}
