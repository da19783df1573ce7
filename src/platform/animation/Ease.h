#pragma once

/// How a movement spreads over its time. Back overshoots, Elastic swings, Bounce hops.
enum class Ease {
    Linear,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    OutQuint,
    InBack,
    OutBack,
    OutElastic,
    OutBounce
};

/// The way covered, 0 to 1, after a share of the time, 0 to 1.
float Eased(Ease ease, float share);
