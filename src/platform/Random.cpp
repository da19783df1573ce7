#include "platform/Random.h"

#include <algorithm>

Random& Random::Rules() {
    static Random rules(std::random_device{}());
    return rules;
}

Random& Random::Looks() {
    static Random looks(std::random_device{}());
    return looks;
}

int Random::Int(int low, int high) {
    if (high <= low) return low;
    const auto count = static_cast<std::uint64_t>(static_cast<std::int64_t>(high) - low);
    // Scaling 32 random bits: the bias is below one in a million for the ranges a game draws from.
    return static_cast<int>(low + static_cast<std::int64_t>((engine() * count) >> 32));
}

float Random::Float(float low, float high) {
    const double share = engine() / static_cast<double>(std::mt19937::max());
    return std::clamp(static_cast<float>(low + (static_cast<double>(high) - low) * share), std::min(low, high),
                      std::max(low, high));
}
