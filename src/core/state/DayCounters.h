#pragma once

/// What the player may do a number of times a day.
namespace DataStorageHandler {

/// A new game day: every counter begins anew.
void BeginDay();

/// Lives that may be bought with diamonds on a day.
int LifeOffersOfLevel(int rulerLevel);

}  // namespace DataStorageHandler
