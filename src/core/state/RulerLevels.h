#pragma once

#include <optional>
#include <string_view>

/// The ruler's way through the levels.
namespace DataStorageHandler {

/// The total experience at which the ruler reaches a level from 2 to 100; 0 for any other.
int GetDruvanEachLevelTotalExp(int level);
/// The same for the level that comes next for the ruler; 0 after the last one.
int GetNextLevelTotalExp();

/// What the server tells about the ruler: totals of experience, now and at both ends of the level.
struct RulerProgress {
    int level = 0;
    int experience = 0;
    int levelStart = 0;
    int nextLevel = 0;
    bool hasLevelledUp = false;
};

/// From "level,next level,experience,1 after a level-up,level start"; a shorter text gives none. Where level or
/// experience can't be read, the stored one holds.
std::optional<RulerProgress> ReadRulerProgress(std::string_view field);

/// With the first level above 20, 30 and 40 the player may buy lives once more a day.
void AddLifeOfferForLevel(int level);

}  // namespace DataStorageHandler
