#pragma once

#include "platform/text/Dates.h"

class CharacterCore;
struct MonsterItem;

/// A monster that falls in the home dungeon needs rest before it can stand there again.
namespace IdleFall {

/// An hour for each star, less for what health is left.
DateTime CalcMonsterItemRevivalDateTime(DateTime now, const MonsterItem& monster, int rarity);

/// Takes the monster off its stand base and stores its rest, by this device's clock until the server has told the time.
void Record(CharacterCore& monster);

}  // namespace IdleFall
