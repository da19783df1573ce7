#pragma once

#include <functional>

class Component;
struct MonsterItem;

/// A monster that leaves the idle dungeon keeps its wounds and goes to rest.
namespace IdleRemoval {

/// It has lost its place: another monster has taken it, or the room has become smaller.
void SendToRest(const MonsterItem& leaving);

/// Tells the server that the player takes a monster out. `then` also runs when the server refuses: the monster leaves
/// in any case.
void Request(Component& owner, const MonsterItem& monster, std::function<void()> then);

}  // namespace IdleRemoval
