#pragma once

/// The curves along which a `ScrollViewPro` can move.
enum class ScrollEasing {
    LINEAR,
    EASE_IN,
    EASE_OUT,
    EASE_IN_OUT,
    EASE_OUT_IN,
    EASE_IN_BACK,
    EASE_OUT_BACK,
    EASE_IN_OUT_BACK,
    EASE_OUT_IN_BACK,
    EASE_IN_ELASTIC,
    EASE_OUT_ELASTIC,
    EASE_IN_OUT_ELASTIC,
    EASE_IN_BOUNCE,
    EASE_OUT_BOUNCE,
    EASE_IN_OUT_BOUNCE,
    EASE_OUT_IN_BOUNCE,
    EASE_IN_TO_OUT_ELASTIC,
};

/// The share of the way at a share of the time. Every curve runs from 0 to 1; some overshoot in between.
float Eased(ScrollEasing method, float progress);
