#pragma once

#include <vector>

#include "grid/AttackSquares.h"
#include "protocol/CharacterType.h"

class CharacterCore;

/// Whom a fighter fights and from where, and who is around it. It only answers; the fighter stores the answers.
class NormalSearchHandler {
public:
    explicit NormalSearchHandler(CharacterCore& owner) : self(owner) {}

    struct Choice {
        CharacterCore* target = nullptr;
        GridSquare* square = nullptr;
    };

    /// The present target and square while they serve, else the opponent with the nearest free square, else nothing.
    Choice SearchTarget() const;
    /// For a fighter that can't walk: the first opponent in reach.
    CharacterCore* SearchTargetInReach() const;

    // For attacks and skills. In room order unless told otherwise.
    std::vector<CharacterCore*> GetRoomCharacterCoreList(CharacterGroup group, float distance, bool removeSelf) const;
    /// Everyone in the search box, friend or foe, itself included, nearest first; one entry for each of their shapes.
    std::vector<CharacterCore*> GetSearchRangeCharacterCoreList() const;
    /// Everyone in reach, friend or foe, itself included.
    std::vector<CharacterCore*> GetAttackRangeCharacterCoreList() const;
    CharacterCore* GetFarthestEnemyInRoom() const;

    /// Several heroes or monsters may share a square in a head-hunting battle.
    static SquareSharing Sharing();

private:
    std::vector<CharacterCore*> GetTargetCharacterCoresInRoom() const;
    std::vector<CharacterCore*> InSearchBox() const;
    bool IsQuiet() const;

    CharacterCore& self;
};
