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

struct FigureClip {
    float seconds = 1;
    std::vector<ClipCall> calls;
};

/// A monster, hero or ruler as it is seen: its drawing, the beat of its strikes and its measures.
/// All pictures of a figure share one middle; distances are in pixels, 100 to a world unit.
struct Figure {
    std::string address;
    /// Its file in assets/figures: "monster/cellar-rat".
    std::string drawing;
    /// The picture of how it stands.
    std::string standing;
    FigureClip attack;
    FigureClip skill;
    FigureClip secondSkill;
    /// What it throws or casts, as the attack's effects are named; "NoParticle" strikes by hand.
    std::string attackType;
    bool StrikesByHand() const { return attackType == "NoParticle"; }
    bool flies = false;
    /// The room that it takes in a fight.
    Vec2 size;
    /// Its feet are so far below the pictures' middle.
    float foot = 0;
    /// Times its drawing's size it is seen: small ones a little larger than they are and large ones smaller, so that
    /// everybody can be told from the others in a crowd.
    float scale = 1;
};

/// The rows of assets/figures/monsters.tsv, heroes.tsv, ruler.tsv and others.tsv.
namespace FigureTable {

/// By address: "monster/12", "hero/7", "ruler/400". None when there is no such figure.
const Figure* Find(std::string_view address);
const std::vector<Figure>& All();

}  // namespace FigureTable
