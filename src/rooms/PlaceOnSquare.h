#pragma once

class CharacterCore;

/// Puts a monster that was dropped, with its stand base, on the nearest square or a free one beside it, which becomes
/// its home. Where all are taken it stays as it was dropped.
void PlaceOnFreeSquare(CharacterCore& monster);
