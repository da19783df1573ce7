#include "stages/ChallengeLocks.h"

std::array<ChallengeLocks::Series, 3> ChallengeLocks::After(const std::array<Series, 3>& won) {
    std::array<Series, 3> locked;
    for (std::size_t difficulty = 0; difficulty < won.size(); difficulty++) {
        const Series& series = won[difficulty];
        for (std::size_t i = 0; i < series.size(); i++) {
            const bool follows = i == 0 || series[i - 1];
            if (difficulty == 0) {
                locked[0].push_back(!series[i] && !follows);
            } else {
                const Series& easier = won[difficulty - 1];
                locked[difficulty].push_back(!follows || i >= easier.size() || !easier[i]);
            }
        }
    }
    return locked;
}
