/*
 * Works out the x of five buttons so that the chosen one has `offset` of room beside it and the
 * others share what is left.
 */
#include "screens/rooms/bag/SummoningRow.h"

std::array<float, 5> SpreadSummoningRow(const std::array<float, 5>& d, int chosen, float offset) {
    switch (chosen) {
        case 0: {
            const float second = d[0] + offset;
            const float gap = (d[4] - second) / 3;
            return {d[0], second, second + gap, second + 2 * gap, d[4]};
        }
        case 1: {
            const float third = d[1] + offset;
            // With places 0, 100, 200, 300, 400 and an offset of 130 this gives -30, 100, 230,
            // 315, 400.
            return {d[1] - offset, d[1], third, third + (d[4] - third) / 2, d[4]};
        }
        case 2:
            return {d[0], d[2] - offset, d[2], d[2] + offset, d[4]};
        case 3: {
            const float third = d[3] - offset;
            return {d[0], (d[0] + third) / 2, third, d[3], d[3] + offset};
        }
        case 4: {
            const float fourth = d[4] - offset;
            const float gap = (fourth - d[0]) / 3;
            return {d[0], fourth - 2 * gap, fourth - gap, fourth, d[4]};
        }
        default:
            // An index outside 0 to 4 leaves the row at rest.
            return d;
    }
}
