#pragma once

/// What the player may do a number of times a day.
namespace DataStorageHandler {

/// A new game day: every counter begins anew.
void BeginDay();

}  // namespace DataStorageHandler
