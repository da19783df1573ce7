#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/Geometry.h"

/// A method that a clip calls by name on the components of its animator's object.
struct ClipCall {
    float seconds = 0;
    std::string method;
    std::string argument;
};

/// One movement of a figure. Without pictures of its own it shows the standing figure, and code moves it as a whole.
struct FigureClip {
    std::vector<std::string> pictures;
    float seconds = 1;
    std::vector<ClipCall> calls;
};

/// A monster, hero or ruler as it is seen: the pictures of its clips, the beat of its strikes and its measures.
/// All pictures of a figure share one middle; distances are in pixels, 100 to a world unit.
struct Figure {
    std::string address;
    std::string standing;
    FigureClip idle;
    FigureClip move;
    FigureClip attack;
    FigureClip skill;
    FigureClip secondSkill;
    FigureClip die;
    /// The painted likeness, by its name in the art packages; empty when there is only the figure itself.
    std::string portrait;
    /// What it throws or casts, as the attack's effects are named; "NoParticle" strikes by hand.
    std::string attackType;
    bool flies = false;
    /// Of the visible figure; its feet are `foot` below the pictures' middle.
    Vec2 size;
    float foot = 0;
};

/// The rows of assets/figures/monsters.tsv, heroes.tsv and ruler.tsv.
namespace FigureTable {

/// By address: "monster/12", "hero/7", "ruler/400". None when there is no such figure.
const Figure* Find(std::string_view address);
const std::vector<Figure>& All();

/// Whether the art packages have every picture of its clips.
bool IsInstalled(const Figure& figure);

/// The name in the art packages of a picture that a figure shows: "units/orcs/warrior" for
/// "figure/monster/units/orcs/warrior".
std::string_view FileOf(std::string_view picture);

/// "wolf wolf-attack[1~3,2]" as single names: wolf, wolf-attack1, wolf-attack2, wolf-attack3, wolf-attack2.
std::vector<std::string> ExpandFrames(std::string_view pattern);

}  // namespace FigureTable
