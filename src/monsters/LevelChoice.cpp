/*
 * Limits a wished level by payable level and cap.
 */
#include "monsters/LevelChoice.h"

#include <algorithm>

int LevelChoice::Allow(int wish, int now) {
    if (wish <= level) return level;
    if (payable >= cap) return std::min(wish, cap);
    // With payable 7 the last level is 7 right after a press, otherwise 6, but not below level.
    const int last = is_first_time_click ? payable : std::max(payable - 1, level);
    if (wish < last && wish < now) is_first_time_click = false;
    return std::min(wish, last);
}
