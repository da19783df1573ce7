#pragma once

#include <string>

#include "platform/draw/Picture.h"

/// A treasure as the player owns it.
struct OwnedTreasure {
    int number = 0;
    /// Below 0 until its pieces are merged.
    int level = 0;
    int pieces = 0;
    bool isPlaced = false;

    static OwnedTreasure Of(int number);
    /// The item that stands for a treasure's pieces.
    static int ItemOf(int number);
    static Picture Icon(int number);
    /// For the next level; 0 at the highest.
    int PiecesNeeded() const;
    bool CanRise() const { return PiecesNeeded() > 0 && pieces >= PiecesNeeded(); }
    /// "7 / 20"
    std::string PiecesText() const;
};
