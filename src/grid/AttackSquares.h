#pragma once

#include <limits>

#include "grid/GridSystem.h"

/// How many fighters of one side may share a square.
enum class SquareSharing { Alone, UpToFive };

/// The fighters of `self`'s side on the square, without `self` and its target.
int GetCharacterQuantity(const GridSquare& square, const GridFighter& self, const GridFighter& target);

/// The square to attack `target` from: the present one while it serves, else the nearest new one, else none. New
/// squares that are as far as `nearerThan` or further are not looked at. Nobody fights inside another, but as a last
/// resort a square `amongOpponents` will do.
GridSquare* GetAttackableSquare(GridSystem& grid, GridSquare* present, const GridFighter& self,
                                const GridFighter& target, SquareSharing sharing,
                                float nearerThan = std::numeric_limits<float>::infinity(), bool amongOpponents = false);

/// Whether a search keeps the claimed square without looking for another.
bool IsGridSquareStillValid(GridSystem& grid, const GridSquare& claimed, const GridFighter& self,
                            const GridFighter& target, SquareSharing sharing);

/// Whether a fighter may go on attacking `target` from the claimed square. Gentler than the search about rows, stricter
/// about allies.
bool IsClaimedSquareUsable(GridSystem& grid, const GridSquare& claimed, const GridFighter& self,
                           const GridFighter& target, SquareSharing sharing);
