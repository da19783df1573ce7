#pragma once

class CharacterCore;

/// A monster that falls in the home dungeon needs rest before it can stand there again.
namespace IdleFall {

/// Takes the monster off its stand base and stores its rest, by this device's clock until the server has told the time.
void Record(CharacterCore& monster);

}  // namespace IdleFall
