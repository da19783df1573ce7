#pragma once

/// The first steps, on which a new player is led by the hand and sees only what the next one needs.
namespace GuidedBeginning {

bool IsOver();
/// The player has fought his first battle.
bool KnowsBattles();

}  // namespace GuidedBeginning
