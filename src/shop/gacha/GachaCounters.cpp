/*
 * Reads the server's draw counters into the shared state and works out the progress within a
 * level. Both Store functions strip the flag with Parts and end in StoreTotals.
 */
#include "shop/gacha/GachaCounters.h"

#include "core/state/Values.h"
#include "missions/records/MainMission.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/DrawRules.h"

using namespace DataStorageHandler;

namespace {

/// From here on the guaranteed draws are counted.
constexpr int kGuaranteeBegins = 500;

void StoreTotals(std::string_view total, std::string_view remaining) {
    SetTotalDiamondGachaCount(Numbers::Int(total));
    if (GetTotalDiamondGachaCount() < kGuaranteeBegins) return;
    // The server sends the draws still to go, the state keeps those made: a remainder equal to
    // kGuaranteeEvery gives 0.
    const int made = DrawRules::kGuaranteeEvery - Numbers::Int(remaining);
    SetGuaranteedGachaCount(made);
    SetGachaCount(made);
}

/// The parts after the flag that says that there are any.
std::vector<std::string_view> Parts(std::string_view counters) {
    const auto parts = Split(counters, ",");
    if (parts.front() == "1") return {parts.begin() + 1, parts.end()};
    if (counters.empty()) Log::Info("the reply holds no draw counters");
    return {};
}

}  // namespace

void GachaCounters::Store(std::string_view counters) {
    if (const auto parts = Parts(counters); !parts.empty()) StoreTotals(parts.at(0), parts.at(1));
}

void GachaCounters::StoreWithLevel(std::string_view counters) {
    const auto parts = Parts(counters);
    if (parts.empty()) return;
    SetGachaLevel(Numbers::Int(parts.at(0)));
    StoreTotals(parts.at(1), parts.at(2));
}

// The goals are totals over all levels. With goals of 20, 60 and 120, a total of 75 at level 3
// gives 75 - 60 = 15 draws of 120 - 60 = 60. Level 1 starts from 0.
GachaCounters::LevelProgress GachaCounters::ProgressOf(const std::vector<MainMission>& bonuses, int level, int total) {
    const auto goalOf = [&](int of) { return of == 0 ? 0 : bonuses.at(static_cast<std::size_t>(of - 1)).BonusValue; };
    const int before = goalOf(level - 1);
    return {total - before, goalOf(level) - before};
}
