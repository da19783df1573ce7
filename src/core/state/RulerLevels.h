#pragma once

namespace DataStorageHandler {

/// The total experience at which the ruler reaches a level from 2 to 100; 0 for any other.
int GetDruvanEachLevelTotalExp(int level);

}  // namespace DataStorageHandler
