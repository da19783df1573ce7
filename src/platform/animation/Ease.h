#pragma once

/// How a movement spreads over its time. Back overshoots, Elastic swings, Bounce hops.
enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuint,
    OutQuint,
    InOutQuint,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InBounce,
    OutBounce
};

/// The way covered, 0 to 1, after a share of the time, 0 to 1.
float Eased(Ease ease, float share);
