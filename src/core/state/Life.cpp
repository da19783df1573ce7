/*
 * Keeps the life timer and the idle dungeon's clocks in the player store. The timer's three parts
 * share one helper that forces a value into its range on both writing and reading. The idle times
 * are stored as given and read as at least zero. Setting the remaining dead time also renews its
 * timestamp and can restart the fight time.
 */
#include "core/state/Life.h"

#include <algorithm>
#include <limits>

#include "core/state/Accessors.h"
#include "core/state/DateKeys.h"
#include "core/state/ServerTime.h"
#include "platform/Log.h"

namespace DataStorageHandler {

namespace {

constexpr int kHighestIdleLevel = 100;

/// A part of the life timer with its range.
struct TimerPart {
    std::string_view key;
    std::string_view name;
    int highest;

    int Mended(int value) const {
        const int mended = std::clamp(value, 0, highest);
        if (mended != value) {
            Log::Warning("LifeTimer 資料內容錯誤 => {0} : {1} 已被修正為 {0} : {2}", name, value, mended);
        }
        return mended;
    }
    void Set(int value) const { Store::Player().SetInt(key, Mended(value)); }
    // Writes the mended value back, so that a damaged entry isn't logged again at each later read.
    // Seconds stored as 75 come back as 59, and the store then holds 59.
    int Get() const {
        const int stored = Store::Player().GetInt(key);
        const int mended = Mended(stored);
        if (mended != stored) Store::Player().SetInt(key, mended);
        return mended;
    }
};

constexpr TimerPart kLifes{"LifeTimer.Lifes", "life", std::numeric_limits<int>::max()};
constexpr TimerPart kMinutes{"LifeTimer.Minutes", "minutes", 19};
constexpr TimerPart kSeconds{"LifeTimer.Seconds", "seconds", 59};

constexpr std::string_view kIdleLevel = "GameProgress.IdleLevel";
constexpr std::string_view kFightTime = "GameProgress.IdleModeFightTime";
constexpr std::string_view kDeadTime = "GameProgress.IdleModeDruvanDeadTime";
constexpr std::string_view kDeadTimeStamp = "LocalPreviousDruvanDeadTimeRemainingDateTime";
constexpr std::string_view kMonsterTimeStamp = "LocalPreviousMonsterTimeRemainingDateTime";

// Begins the clock at the present when the key is missing or its parts form no date.
DateTime GetStamp(std::string_view key) {
    if (const auto moment = Dates::FromParts(DateKeys::Read(key)); moment && DateKeys::Has(key)) return *moment;
    DateKeys::Write(key, ServerTime::Now());
    // The stored parts go no finer than a second, so the first answer drops its fraction too.
    return std::chrono::floor<std::chrono::seconds>(ServerTime::Now());
}

}  // namespace

int GetLifeTimerLifes() {
    return kLifes.Get();
}
void SetLifeTimerLifes(int life) {
    kLifes.Set(life);
}
int GetLifeTimerMinutes() {
    return kMinutes.Get();
}
void SetLifeTimerMinutes(int minutes) {
    kMinutes.Set(minutes);
}
int GetLifeTimerSeconds() {
    return kSeconds.Get();
}
void SetLifeTimerSeconds(int seconds) {
    kSeconds.Set(seconds);
}

int GetIdleLevel() {
    return Store::Player().GetInt(kIdleLevel);
}
void SetIdleLevel(int level) {
    Store::Player().SetInt(kIdleLevel, std::clamp(level, 1, kHighestIdleLevel));
}

int GetIdleModeFightTime() {
    return std::max(Store::Player().GetInt(kFightTime), 0);
}
void SetIdleModeFightTime(int seconds) {
    Store::Player().SetInt(kFightTime, seconds);
}

int GetIdleModeDruvanDeadTime() {
    return std::max(Store::Player().GetInt(kDeadTime), 0);
}
void SetIdleModeDruvanDeadTime(int seconds) {
    const Store::Transaction together(Store::Player());
    // Needs the old value, so it has to run before the new one is stored. With 5 stored, -2 counts
    // as a revival: the fight time and the dead time both become 0. Another -2 after that leaves
    // the fight time alone.
    const bool revived = seconds <= 0 && GetIdleModeDruvanDeadTime() > 0;
    if (revived) SetIdleModeFightTime(0);
    Store::Player().SetInt(kDeadTime, revived ? 0 : seconds);
    SetLocalPreviousDruvanDeadTimeRemainingDateTime(ServerTime::Now());
}

DateTime GetLocalPreviousDruvanDeadTimeRemainingDateTime() {
    return GetStamp(kDeadTimeStamp);
}
void SetLocalPreviousDruvanDeadTimeRemainingDateTime(DateTime moment) {
    DateKeys::Write(kDeadTimeStamp, moment);
}
DateTime GetLocalPreviousMonsterTimeRemainingDateTime() {
    return GetStamp(kMonsterTimeStamp);
}
void SetLocalPreviousMonsterTimeRemainingDateTime(DateTime moment) {
    DateKeys::Write(kMonsterTimeStamp, moment);
}

}  // namespace DataStorageHandler
