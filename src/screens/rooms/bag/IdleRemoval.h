#pragma once

#include <functional>

class CharacterStandBase;
class Component;
struct MonsterItem;

/// A monster that leaves the idle dungeon keeps its wounds and goes to rest.
namespace IdleRemoval {

/// Whoever stands there makes room for another.
void SendToRest(const CharacterStandBase& standBase);

/// Tells the server that the player takes a monster out. `then` also runs when the server refuses: the monster leaves
/// in any case.
void Request(Component& owner, const MonsterItem& monster, std::function<void()> then);

}  // namespace IdleRemoval
