/*
 * Answers how much total experience a level of the ruler takes, reads the server's report on the
 * ruler's progress and raises the count of life offers once certain levels are passed. Both
 * lookups of experience go through one table. The stored level and experience supply the level for
 * the next threshold and stand in for unreadable parts of a report. A report that was read is only
 * handed back, not stored here.
 */
#include "core/state/RulerLevels.h"

#include <iterator>

#include "core/state/Values.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace DataStorageHandler {

namespace {

constexpr int kFirstLevel = 2;
// Entry 0 belongs to level 2, so level 5 is entry 3, which is 640. The 99 entries also fix the
// last level, 2 + 99 - 1 = 100, and a further entry at the end would raise it without another
// change.
constexpr int kTotalExperience[] = {
    40,        160,       360,       640,       992,       1424,      1936,      2528,      3268,     4648,
    6224,      7984,      9942,      12096,     14448,     16996,     19742,     22670,     26080,    31688,
    37628,     43900,     50530,     57492,     64786,     72412,     80372,     88688,     98084,    111266,
    125260,    140098,    155748,    172242,    189548,    207698,    226660,    246466,    268670,   306940,
    349262,    395580,    445894,    500204,    558454,    620700,    686942,    757180,    836776,   958652,
    1103478,   1271178,   1461828,   1689588,   1941828,   2218468,   2519588,   2845108,   3216984,  3650442,
    4094812,   4550188,   5016572,   5521944,   6038972,   6567552,   7107788,   7659680,   8285730,  9196818,
    10225410,  11371650,  12635394,  14154766,  15803394,  17581276,  19488412,  21524960,  23887654, 27801852,
    32414124,  37724704,  43733358,  50999234,  59021358,  67799982,  77334852,  87626224,  99523660, 112825720,
    126488046, 140510934, 154894386, 170691226, 186874386, 203443544, 220399020, 237740814, 255468608};

constexpr int kLastLevel = kFirstLevel + static_cast<int>(std::size(kTotalExperience)) - 1;

}  // namespace

int GetDruvanEachLevelTotalExp(int level) {
    return level >= kFirstLevel && level <= kLastLevel ? kTotalExperience[level - kFirstLevel] : 0;
}

int GetNextLevelTotalExp() {
    const int level = GetDruvanLevel();
    return level < kLastLevel ? GetDruvanEachLevelTotalExp(level + 1) : 0;
}

std::optional<RulerProgress> ReadRulerProgress(std::string_view field) {
    const auto values = Split(field, ",");
    if (values.size() < 5) return {};
    // The parts come in another order than the fields, so the indices matter: "5,992,700,0,640"
    // means level 5 with 700 experience, between its start at 640 and the next level at 992. Parts
    // after the fifth are ignored.
    return RulerProgress{.level = Numbers::IntOr(values[0], GetDruvanLevel()),
                         .experience = Numbers::IntOr(values[2], GetDruvanExp()),
                         .levelStart = Numbers::Int(values[4]),
                         .nextLevel = Numbers::Int(values[1]),
                         .hasLevelledUp = values[3] == "1"};
}

void AddLifeOfferForLevel(int level) {
    struct Band {
        int above;
        bool (*isCounted)();
        void (*setCounted)();
    };
    // The highest band has to come first, because the loop ends at the first one that the level
    // exceeds. Level 45 ends at the band of 40, while level 40 itself falls through to the band of
    // 30.
    constexpr Band bands[] = {{40, GetLevel40HasAddViewCount, SetLevel40HasAddViewCount},
                              {30, GetLevel30HasAddViewCount, SetLevel30HasAddViewCount},
                              {20, GetLevel20HasAddViewCount, SetLevel20HasAddViewCount}};
    for (const auto& band : bands) {
        if (level <= band.above) continue;
        if (!band.isCounted()) {
            band.setCounted();
            SetLifeDiamondQuantity(GetLifeDiamondQuantity() + 1);
        }
        // This also ends the search when the band was counted before. A second call at level 45
        // therefore adds nothing and doesn't go on to the lower bands.
        return;
    }
}

}  // namespace DataStorageHandler
