/*
 * Chooses which half of the reward steps a star bar shows and where its filling ends. Make sets
 * the range, and the two public methods then set the value.
 */
#include "missions/records/StarBar.h"

#include <algorithm>

namespace {

StarBar Make(std::span<const StarBar::Step> steps, int stars, int half) {
    if (steps.empty() || stars < 0) return {};
    const int count = static_cast<int>(steps.size());
    // A single step makes Daily ask for half = 0; raising it to 1 keeps the index below valid.
    half = std::clamp(half, 1, count);
    const int firstGoal = steps[static_cast<std::size_t>(half - 1)].goal;
    const auto firstHalf = steps.first(static_cast<std::size_t>(half));
    const bool isEmptied =
        std::ranges::all_of(firstHalf, [](const StarBar::Step& step) { return step.check == RewardGetCheck::Claimed; });
    // Reaching the goal isn't enough: the first half stays until all its boxes are claimed, and
    // also when there is no second.
    if (stars >= firstGoal && isEmptied && half < count)
        return {half, count, static_cast<float>(firstGoal), static_cast<float>(steps.back().goal)};
    return {0, half, 0, static_cast<float>(firstGoal)};
}

}  // namespace

StarBar StarBar::Daily(std::span<const Step> steps, int stars) {
    StarBar bar = Make(steps, stars, static_cast<int>(steps.size()) / 2);
    bar.value = static_cast<float>(stars);
    return bar;
}

StarBar StarBar::Beginner(std::span<const Step> steps, int stars) {
    constexpr int kWide = 10;
    const int half = (static_cast<int>(steps.size()) + 1) / 2;
    StarBar bar = Make(steps, stars, half);
    // With no steps half is 0, and the index below would fall before the list.
    if (steps.empty() || stars < 0) return bar;
    const int firstGoal = steps[static_cast<std::size_t>(half - 1)].goal;
    const auto value = static_cast<float>(stars);
    // The pieces join without a jump: 10 stars give 16 by both formulas, and at 40 stars the
    // second gives 40, the plain value.
    if (stars <= kWide)
        bar.value = 1.6f * value;
    else if (stars <= firstGoal)
        bar.value = 0.8f * value + 8;
    else
        bar.value = std::min(value, static_cast<float>(steps.back().goal));
    return bar;
}
