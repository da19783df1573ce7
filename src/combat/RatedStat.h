#pragma once

#include <algorithm>
#include <limits>

/// A stat of a fighter: its basic value times a rate that statuses, skills and treasures change during the fight.
class RatedStat {
public:
    struct Limits {
        float maxRate = std::numeric_limits<float>::max();
        float min = std::numeric_limits<float>::lowest();
        float max = std::numeric_limits<float>::max();
    };

    RatedStat() = default;
    explicit RatedStat(Limits newLimits) : limits(newLimits) {}

    operator float() const { return value; }
    float Rate() const { return rate; }

    /// Starts anew at the rate 1.
    void SetBasic(float newBasic) {
        basic = newBasic;
        SetRate(1);
    }
    void SetRate(float newRate) {
        rate = std::min(newRate, limits.maxRate);
        value = std::clamp(basic * rate, limits.min, limits.max);
    }
    void AddRate(float change) { SetRate(rate + change); }

private:
    Limits limits;
    float basic = 0;
    float rate = 1;
    float value = 0;
};
